using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

public enum FramePosition { BottomRight, BottomLeft, BottomMiddle }

/// <summary>
/// The tutorial's guide: a character at the lower edge of the screen, with one or more messages. A tap completes the message that
/// is being typed, and the next tap starts another. After the last message, the player can use the screen again, but the guide
/// stays until the tutorial removes the popup.
/// </summary>
public sealed partial class QVMultipleMessagePopup : QVPopup
{
    const float Width = 325, Height = 100, TextSize = 14, MaxTextHeight = 80;

    /// <summary>
    /// The distance from the top of the panel to the text, by the number of lines. Longer texts use the last value.
    /// </summary>
    static readonly float[] textTops = [0, 38, 24, 24, 16, 10];

    /// <summary>The frame of the control to highlight after the last message, within the safe area. Empty for none.</summary>
    public Rect highlightFrame;

    /// <summary>Called after the last message.</summary>
    public Action? completionBlock;
    public FramePosition framePosition;

    MultipleMessages speech = null!;
    Label hint = null!;

    public bool HasSaidAll => speech.HasShownAll;

    protected override bool WantsBlur => false;

    /// <summary>Builds the popup and starts the first message. The tutorial's previous popup is removed.</summary>
    public void tutorialMultiStepWithTitleAndMessageAndHighlightFrame(
        string title, IEnumerable<string> entries, Rect highlightFrame, FramePosition framePosition)
    {
        Input.MultiTouch = true;
        this.highlightFrame = highlightFrame;
        this.framePosition = framePosition;
        initWithFrame(GetPanelFrame(highlightFrame), blur: false, "Canvas");
        setTitle(QVLocalization.stringForKey(title).InCapitals());
        setImage(Assets.Get<Sprite>(QVGame.Current.factionCharacter(cropped: true)));
        UIKit.setLabelSize(summaryLabel, TextSize);

        setDismissable(false);
        MakeScreenTappable();
        showAnimated(true, 0.5f);
        ReplacePreviousPopup();
        LayOutPanel();

        popupView.Get<RKButton>()!.SetListener(messageTapped);
        speech = Node.Add<MultipleMessages>();
        speech.Begin(summaryLabel, entries.Select(static entry => QVLocalization.stringForKey(entry)), LayOutMessage, End);
    }

    /// <summary>Makes a tap anywhere on the screen continue with the next message.</summary>
    void MakeScreenTappable()
    {
        backgroundView!.Get<Image>()!.Color = Color.Clear;
        var button = backgroundView.Add<Button>();
        button.Transition = Transition.None;
        button.Tapped += messageTapped;
    }

    /// <summary>
    /// Removes the tutorial's previous popup. Any other popup that was open before stays in front, because the guide could cover
    /// its buttons.
    /// </summary>
    void ReplacePreviousPopup()
    {
        if (AppDelegate.tutorialPopup.Exists())
            AppDelegate.tutorialPopup.DestroyNow();
        AppDelegate.tutorialPopup = Node;

        var earlier = Scenes.FindComponent<QVPermissionPopup>();
        if (earlier != null && earlier.Node.Parent == Node.Parent)
            Node.SiblingIndex = earlier.Node.SiblingIndex;
    }

    /// <summary>Places the picture on the left, and the text with a hint below it on the right.</summary>
    void LayOutPanel()
    {
        const float Margin = 5, PictureSize = 95, TextLeft = Margin + PictureSize + Margin, HintTop = 90;
        titleBar.Destroy(); // the picture shows who is speaking
        UIKit.setToRect(new(Margin, Margin, PictureSize, PictureSize), imageView.Node);
        UIKit.setToRect(new(TextLeft, 10, Width - PictureSize - 3 * Margin, MaxTextHeight), Body);

        hint = UIKit.addLabel(TextLeft, HintTop, Body.width(), 10, popupView);
        hint.Text = QVLocalization.stringForKey("(Tap to Continue)");
        hint.Color = new(0.5f, 0.5f, 0.5f);
        UIKit.setLabelSize(hint, TextSize);
        UIKit.setLabelFont(hint, "Montserrat-Regular"); // thin gray strokes would be unreadable
    }

    /// <summary>Slides the popup in from the nearest edge of the screen.</summary>
    public override void showAnimated(bool animated, float duration)
    {
        shown = Time.Now;
        if (!animated) return;

        UIKit.setOpacity(Node, 1);
        foreach (var view in new[] { popupView, glowView })
        {
            StartCoroutine(framePosition switch
            {
                FramePosition.BottomLeft => UIKit.animateInFromLeft(duration, view, hasDelay: false),
                FramePosition.BottomMiddle => UIKit.animateInFromBottom(duration, view, hasDelay: false),
                _ => UIKit.animateInFromRight(duration, view, hasDelay: false),
            });
        }
    }

    /// <summary>Shows the last message again, in a new popup, because this one may already be gone.</summary>
    public void Repeat()
    {
        var popup = new Node(Node.Name).Add<QVMultipleMessagePopup>();
        var lastMessage = speech.messages[^1..];
        popup.tutorialMultiStepWithTitleAndMessageAndHighlightFrame("", lastMessage, highlightFrame, framePosition);
    }

    /// <summary>
    /// Completes the message that is being typed, or starts the next one. After the last message, a tap closes the popup, but not
    /// during the tutorial, so that the player can still read what to do.
    /// </summary>
    public void messageTapped()
    {
        if (HasSaidAll && QVGame.Current.HasCompletedTutorial)
            dismissPopupAnimated(animated: true);
        else
            speech.messageTapped();
    }

    /// <summary>
    /// Returns the frame of the panel: at the lower edge of the screen or, if it would cover what the message is
    /// about, directly above that.
    /// </summary>
    Rect GetPanelFrame(Rect subject)
    {
        var right = QVConstants.ScreenWidth("SafeArea") - Width - 1;
        var bottom = QVConstants.ScreenHeight("SafeArea") - Height - 1;
        var x = framePosition switch
        {
            FramePosition.BottomLeft => 1,
            FramePosition.BottomMiddle => right / 2,
            _ => right,
        };

        var subjectTop = MathF.Abs(subject.Y);
        var overlapsHorizontally = subject.X < x + Width && subject.X + subject.Width > x;
        var wouldCoverSubject = overlapsHorizontally && subjectTop + subject.Height / 2 > bottom;
        var y = wouldCoverSubject ? subjectTop - Height - 1 : bottom;
        return new(x, y, Width, Height);
    }

    /// <summary>
    /// Continues with the next message. During the tutorial, returns false after the last message, so that
    /// the screen gets the key.
    /// </summary>
    public override bool Confirm()
    {
        var isForPopup = !HasSaidAll || QVGame.Current.HasCompletedTutorial;
        if (isForPopup)
            messageTapped();
        return isForPopup;
    }

    public override bool GoBack() => QVGame.Current.HasCompletedTutorial && Confirm();

    /// <summary>Places and sizes the text of a new message, depending on its length.</summary>
    void LayOutMessage()
    {
        if (messageAreas.Length > 0)
            HighlightMessageArea();
        var isLast = speech.currentMessage >= speech.messages.Length;
        hint.Node.Active = !isLast; // after the last message, taps are for the screen

        Body.setHeight(MaxTextHeight);
        summaryLabel.Alignment = Alignment.UpperLeft;
        UIKit.setLabelSize(summaryLabel, TextSize);
        if (summaryLabel.BestFit)
        {
            summaryLabel.BestFitMax = summaryLabel.FittedSize;
        }
        else
        {
            while (summaryLabel.Size > 10 && summaryLabel.PreferredHeight > MaxTextHeight)
                summaryLabel.Size--; // better than scrolling
        }

        var top = textTops[Math.Min(summaryLabel.LineCount, textTops.Length - 1)];
        Body.setTop(-top);
        Body.setHeight(MaxTextHeight + 10 - top);
    }

    /// <summary>Lets the player use the screen again after the last message, and highlights the control to use.</summary>
    void End()
    {
        backgroundView!.Destroy();
        darkness?.Destroy(); // the player can use the screen again
        completionBlock?.Invoke(); // may replace this popup with the next one
        StartCoroutine(AppDelegate.tutorialHighlightAtFrame(highlightFrame));
        // If a control is highlighted, the popup ignores taps, because they should go to the control.
        if (highlightFrame is { Width: > 0, Height: > 0 })
            popupView.Get<RKButton>()?.Destroy();
        else if (this.Exists() && !QVGame.Current.HasCompletedTutorial)
            MoveAsideOnHover();
    }

    /// <summary>
    /// Lets the popup move aside when the mouse rests on it, so that the player can use what it covers. A tap on the
    /// popup keeps it where it is.
    /// </summary>
    void MoveAsideOnHover()
    {
        // After a tap on the popup, the mouse is still over it. That alone shouldn't make the popup move.
        var isReading = popupView.Box.Contains(popupView.Box.FromScreen(Input.MousePosition));
        Coroutine? movement = null;
        popupView.Add<HoverButton>().AddHoverListener(OnMouseEntered, OnMouseLeft);
        popupView.Get<RKButton>()!.SetListener(() => movement?.Stop());

        void OnMouseEntered()
        {
            if (!isReading)
                movement = StartCoroutine(StepAside());
        }

        void OnMouseLeft()
        {
            isReading = false;
            movement?.Stop();
        }
    }

    IEnumerator StepAside()
    {
        yield return Wait.Seconds(0.5f);
        var position = GetAsidePosition();
        // A tap that was meant for the popup must not reach what the popup has covered.
        StartCoroutine(BlockTapsBriefly(popupView.frame()));
        StartCoroutine(UIKit.animateToPosition(position.X, position.Y, 0.2f, popupView));
        StartCoroutine(UIKit.animateToPosition(position.X - 1, position.Y - 1, 0.2f, glowView));
    }

    /// <summary>
    /// Returns where the popup moves to: the other lower corner or, if the screen is too narrow, the
    /// opposite edge (upper or lower).
    /// </summary>
    Vector2 GetAsidePosition()
    {
        var left = popupView.left();
        var lowerEdge = GetPanelFrame(subject: default).Y;
        var rightCorner = QVConstants.ScreenWidth("SafeArea") - Width - 1;
        var oppositeCorner = left < rightCorner / 2 ? rightCorner : 1;
        var hasRoomBeside = MathF.Abs(oppositeCorner - left) >= Width;
        if (hasRoomBeside) return new(oppositeCorner, lowerEdge);

        var isAtLowerEdge = popupView.top() < -lowerEdge / 2;
        return new(left, isAtLowerEdge ? 1 : lowerEdge);
    }

    IEnumerator BlockTapsBriefly(Rect frame)
    {
        var blocker = UIKit.addImage(frame.X, MathF.Abs(frame.Y), frame.Width, frame.Height, Node);
        blocker.Color = Color.Clear;
        yield return Wait.Seconds(0.5f);
        blocker.Node.Destroy();
    }
}
