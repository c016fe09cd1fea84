using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

public enum FramePosition { BottomRight, BottomLeft, BottomMiddle }

/// <summary>
/// Somebody at the lower edge of the screen who says one thing after another. A tap completes what is being said, the next one
/// goes on. In the end it lets the player use the screen, and stays until the tutorial takes it away.
/// </summary>
public sealed partial class QVMultipleMessagePopup : QVPopup
{
    const float Width = 325, Height = 100, TextSize = 14;

    /// <summary>From the panel's top to a text of none, one, two lines and so on. Longer ones begin as high as the last.</summary>
    static readonly float[] tops = [0, 38, 24, 24, 16, 10];

    /// <summary>The control to use after the last message, on the safe area; an empty frame for none.</summary>
    public Rect highlightFrame;

    /// <summary>After the last message.</summary>
    public Action? completionBlock;
    public FramePosition framePosition;

    MultipleMessages speech = null!;
    Label hint = null!;

    public bool HasSaidAll => speech.HasSaidAll;

    protected override bool WantsBlur => false;

    /// <summary>Takes the place of what the tutorial said before.</summary>
    public void tutorialMultiStepWithTitleAndMessageAndHighlightFrame(
        string title, IEnumerable<string> entries, Rect highlightFrame, FramePosition framePosition)
    {
        Input.MultiTouch = true;
        (this.highlightFrame, this.framePosition) = (highlightFrame, framePosition);
        initWithFrame(PlaceOfPanel(highlightFrame), false, "Canvas");
        setTitle(QVLocalization.stringForKey(title).InCapitals());
        setImage(Assets.Get<Sprite>(QVGame.Current.factionCharacter(true)));
        UIKit.setLabelSize(summaryLabel, TextSize);

        setDismissable(false);
        backgroundView!.Get<Image>()!.Color = Color.Clear;
        var beside = backgroundView.Add<Button>();
        beside.Transition = Transition.None;
        beside.Tapped += messageTapped;
        showAnimated(true, 0.5f);
        if (AppDelegate.tutorialPopup.Exists()) AppDelegate.tutorialPopup.DestroyNow();
        AppDelegate.tutorialPopup = Node;
        // Whatever was asked or told before is answered first: she could cover its buttons.
        if (Scenes.FindComponent<QVPermissionPopup>() is { } earlier && earlier.Node.Parent == Node.Parent) Node.SiblingIndex = earlier.Node.SiblingIndex;

        titleBar.Destroy(); // the face says who speaks
        UIKit.setToRect(new(5, 5, 95, 95), imageView.Node);
        var left = imageView.Node.right() + 5;
        UIKit.setToRect(new(left, 10, Width - imageView.Node.width() - 15, 80), Body);
        hint = UIKit.addLabel(left, 90, Body.width(), 10, popupView);
        (hint.Text, hint.Color) = (QVLocalization.stringForKey("(Tap to Continue)"), new(0.5f, 0.5f, 0.5f));
        UIKit.setLabelSize(hint, TextSize);
        UIKit.setLabelFont(hint, "Montserrat-Regular"); // thin strokes of grey could not be read
        popupView.Get<RKButton>()!.SetListener(messageTapped);
        speech = Node.Add<MultipleMessages>();
        speech.Begin(summaryLabel, entries.Select(static entry => QVLocalization.stringForKey(entry)), LayOutMessage, End);
    }

    /// <summary>Slides in from the side of its corner.</summary>
    public override void showAnimated(bool animated, float duration)
    {
        shown = Time.Now;
        if (!animated) return;
        UIKit.setOpacity(Node, 1);
        foreach (var view in new[] { popupView, glowView })
            StartCoroutine(framePosition switch
            {
                FramePosition.BottomLeft => UIKit.animateInFromLeft(duration, view, hasDelay: false),
                FramePosition.BottomMiddle => UIKit.animateInFromBottom(duration, view, hasDelay: false),
                _ => UIKit.animateInFromRight(duration, view, hasDelay: false),
            });
    }

    /// <summary>Says the last message again, though this popup may be gone.</summary>
    public void Repeat() => new Node(Node.Name).Add<QVMultipleMessagePopup>()
        .tutorialMultiStepWithTitleAndMessageAndHighlightFrame("", speech.messages[^1..], highlightFrame, framePosition);

    /// <summary>The player has read this far. Help that has been read goes then; what the tutorial asks for stays.</summary>
    public void messageTapped()
    {
        if (HasSaidAll && QVGame.Current.HasCompletedTutorial) dismissPopupAnimated(animated: true);
        else speech.messageTapped();
    }

    /// <summary>At the lower edge or, if what it speaks of is there, just above that.</summary>
    Rect PlaceOfPanel(Rect subject)
    {
        var (right, bottom) = (QVConstants.ScreenWidth("SafeArea") - Width - 1, QVConstants.ScreenHeight("SafeArea") - Height - 1);
        var x = framePosition switch { FramePosition.BottomLeft => 1, FramePosition.BottomMiddle => right / 2, _ => right };
        var top = MathF.Abs(subject.Y);
        var isInTheWay = subject.X < x + Width && subject.X + subject.Width > x && top + subject.Height / 2 > bottom;
        return new(x, isInTheWay ? top - Height - 1 : bottom, Width, Height);
    }

    /// <summary>When the tutorial has said all, it's the screen's turn.</summary>
    public override bool GoOn()
    {
        var isForPopup = !HasSaidAll || QVGame.Current.HasCompletedTutorial;
        if (isForPopup) messageTapped();
        return isForPopup;
    }

    public override bool GoBack() => QVGame.Current.HasCompletedTutorial && GoOn();

    void LayOutMessage()
    {
        const float Room = 80;
        if (messageAreas.Length > 0) HighlightMessageArea();
        hint.Node.Active = speech.currentMessage < speech.messages.Length; // after the last one, a tap belongs to the screen
        Body.setHeight(Room);
        summaryLabel.Alignment = Alignment.UpperLeft;
        UIKit.setLabelSize(summaryLabel, TextSize);
        if (summaryLabel.BestFit) summaryLabel.BestFitMax = summaryLabel.FittedSize;
        else while (summaryLabel.Size > 10 && summaryLabel.PreferredHeight > Room) summaryLabel.Size--; // better small than scrolled
        var top = tops[Math.Min(summaryLabel.LineCount, tops.Length - 1)];
        Body.setTop(-top);
        Body.setHeight(Room + 10 - top);
    }

    void End()
    {
        backgroundView!.Destroy();
        darkness?.Destroy(); // the screen can be used again
        completionBlock?.Invoke(); // it may put the next popup in the place of this one
        StartCoroutine(AppDelegate.tutorialHighlightAtFrame(highlightFrame));
        if (highlightFrame is { Width: > 0, Height: > 0 }) popupView.Get<RKButton>()?.Destroy(); // now another place wants the tap
        else if (this.Exists() && !QVGame.Current.HasCompletedTutorial) MoveAsideOnHover();
    }

    /// <summary>
    /// The player may use all of the screen: where the mouse lingers on her, she steps aside. Whoever taps her wants her, and not
    /// what is behind.
    /// </summary>
    void MoveAsideOnHover()
    {
        var isReading = popupView.Box.Contains(popupView.Box.FromScreen(Input.MousePosition)); // it rests where it has tapped
        Coroutine? leaving = null;
        popupView.Add<HoverButton>().AddHoverListener(() =>
        {
            if (!isReading) leaving = StartCoroutine(StepAside());
        }, () =>
        {
            isReading = false;
            leaving?.Stop();
        });
        popupView.Get<RKButton>()!.SetListener(() => leaving?.Stop());
    }

    IEnumerator StepAside()
    {
        yield return Wait.Seconds(0.5f);
        var place = GetAsidePosition();
        StartCoroutine(BlockTapsBriefly(popupView.frame())); // a tap that was meant for her does nothing to what she has covered
        StartCoroutine(UIKit.animateToPosition(place.X, place.Y, 0.2f, popupView));
        StartCoroutine(UIKit.animateToPosition(place.X - 1, place.Y - 1, 0.2f, glowView));
    }

    /// <summary>In the other corner below, or at the other edge where the screen is too narrow for that.</summary>
    Vector2 GetAsidePosition()
    {
        var (left, bottom) = (popupView.left(), PlaceOfPanel(default).Y);
        var right = QVConstants.ScreenWidth("SafeArea") - Width - 1;
        var other = left < right / 2 ? right : 1;
        return MathF.Abs(other - left) >= Width ? new(other, bottom) : new(left, popupView.top() < -bottom / 2 ? 1 : bottom);
    }

    IEnumerator BlockTapsBriefly(Rect frame)
    {
        var place = UIKit.addImage(frame.X, MathF.Abs(frame.Y), frame.Width, frame.Height, Node);
        place.Color = Color.Clear;
        yield return Wait.Seconds(0.5f);
        place.Node.Destroy();
    }
}
