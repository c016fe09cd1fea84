namespace Verdanova.Game;

/// <summary>
/// A popup that asks a question with up to three answers. Each button runs its action once and closes the popup.
/// </summary>
public partial class QVPermissionPopup : TitledPopup
{
    /// <summary>The height of the buttons, and the space around them.</summary>
    const float ButtonHeight = 30, ButtonMargin = 10;

    /// <summary>
    /// The time without a tap before the player can make a decision that they haven't asked for, in seconds. Players who are
    /// closing news quickly would otherwise decide by accident, because "yes" is where "OK" was.
    /// </summary>
    const float DecisionDelay = 2;

    public RKButton yesButton = null!;
    public RKButton noButton = null!;
    public RKButton? cancelButton;

    /// <summary>The actions of the buttons. A button without an action only closes the popup.</summary>
    public Action? yesBlock, noBlock, cancelBlock;

    /// <summary>Whether neither answer is the default. Enter then does nothing, unless the "no" button is hidden.</summary>
    public bool hasNoDefaultAnswer;

    bool isNoButtonHidden;

    protected override float VerticalMargins => 90;
    protected override float ScrollingFontSize => 14;

    protected override float CurrentDismissDelay => IsUnpromptedDecision ? DecisionDelay : base.CurrentDismissDelay;

    /// <summary>Whether the player has to choose one of several answers, and none of them is the default.</summary>
    bool MustChoose => hasNoDefaultAnswer && !isNoButtonHidden;

    bool IsUnpromptedDecision => isUnprompted && MustChoose;

    /// <summary>The visible buttons, from left to right.</summary>
    List<RKButton> VisibleButtons
    {
        get
        {
            var buttons = new List<RKButton>();
            if (!isNoButtonHidden)
                buttons.Add(noButton);
            if (cancelButton != null)
                buttons.Add(cancelButton);
            buttons.Add(yesButton);
            return buttons;
        }
    }

    public override void init() => initWithSize(new(600, 225));

    public override void initWithFrame(Rect frame, bool blur, string canvas)
    {
        base.initWithFrame(frame, blur, canvas);
        yesButton = AddButton("yesButton", "Yes");
        noButton = AddButton("noButton", "No");
        mainButton = yesButton;
        ArrangeButtons();

        // In the tutorial, "yes" is the only answer.
        if (!QVGame.Current.HasCompletedTutorial)
        {
            hideNoButton();
            setDismissable(false);
        }
        hasBeenInitialized = true;
    }

    public override void showAnimated(bool animated, float duration)
    {
        UIKit.MatchFontSizes([.. VisibleButtons.Select(static button => button.Node.GetInChildren<Label>()!)]);
        base.showAnimated(animated, duration);
    }

    public override bool Confirm() => MustChoose || base.Confirm();

    /// <summary>Closes the popup if any visible answer has no action, even if a tap beside the popup wouldn't close it.</summary>
    public override bool GoBack()
    {
        var onlyClosesWithYes = yesBlock == null;
        var onlyClosesWithNo = noBlock == null && !isNoButtonHidden;
        var onlyClosesWithCancel = cancelBlock == null && cancelButton.Exists();
        if (onlyClosesWithYes || onlyClosesWithNo || onlyClosesWithCancel)
            dismissPopup();
        return base.GoBack();
    }

    /// <summary>
    /// Selects the next button to the left (-1) or right (1). If none is selected yet, selects the outermost one on that side.
    /// </summary>
    public override bool SelectButton(int step)
    {
        var buttons = VisibleButtons.FindAll(static button => button.CanInteract);
        if (buttons.Count == 0) return true;

        var last = buttons.Count - 1;
        var current = buttons.FindIndex(static button => button.HasFocus);
        var outermost = step < 0 ? 0 : last;
        var next = current < 0 ? outermost : Math.Clamp(current + step, 0, last);
        Keyboard.Select(buttons[next]);
        return true;
    }

    public void setYesTitle(string title) => SetTitle(yesButton, title);
    public void setNoTitle(string title) => SetTitle(noButton, title);

    public void setCancelTitle(string title)
    {
        addCancelButton();
        SetTitle(cancelButton!, title);
    }

    public void setYesBlock(Action? action)
    {
        yesBlock = action;
        yesButton.SetListener(performYesBlock);
    }

    public void setNoBlock(Action? action)
    {
        noBlock = action;
        noButton.SetListener(performNoBlock);
    }

    public void setCancelBlock(Action? action)
    {
        addCancelButton();
        cancelBlock = action;
        cancelButton!.SetListener(performCancelBlock);
    }

    public void performYesBlock() => CloseWith(yesBlock);
    public void performNoBlock() => CloseWith(noBlock);
    public void performCancelBlock() => CloseWith(cancelBlock);

    public void hideNoButton() => SetNoButtonVisible(false);
    public void showNoButton() => SetNoButtonVisible(true);

    /// <summary>Adds a cancel button between the other two buttons, unless it already exists.</summary>
    public void addCancelButton(Action? action = null)
    {
        if (cancelButton.Exists()) return;

        var view = Assets.Instantiate("QVButtonPrefab", popupView);
        view.Name = "cancelButton";
        UIKit.setToRect(new(0, yesButton.Node.top(), 0, ButtonHeight), view);
        cancelButton = view.Get<RKButton>()!;
        SetTitle(cancelButton, QVLocalization.stringForKey("Cancel"));
        cancelBlock = action;
        cancelButton.Tapped += performCancelBlock;
        ArrangeButtons();
    }

    protected override void OnFrame()
    {
        if (IsUnpromptedDecision && !CanDismiss)
            RestartDelayAfterTap();
        base.OnFrame();
    }

    void RestartDelayAfterTap()
    {
        var isTapping = Input.WasPressed(MouseButton.Left) || !Input.Touches.IsEmpty;
        if (isTapping)
            shown = Time.Now;
    }

    /// <summary>Adds a button that closes the popup. <see cref="ArrangeButtons"/> sets its final position and width.</summary>
    RKButton AddButton(string name, string title)
    {
        var top = popupView.height() - ButtonMargin - ButtonHeight;
        var view = UIKit.addQVButton(0, top, 0, ButtonHeight, popupView);
        view.Name = name;
        var button = view.Get<RKButton>()!;
        SetTitle(button, title);
        button.Tapped += dismissPopup;
        return button;
    }

    static void SetTitle(RKButton button, string title)
    {
        var label = button.Node.GetInChildren<Label>()!;
        label.Text = title;
        label.Color = Color.White;
    }

    /// <summary>
    /// Runs the action of an answer and closes the popup, unless the popup has only just opened or is already closing.
    /// </summary>
    void CloseWith(Action? action)
    {
        if (!CanDismiss) return;

        try
        {
            action?.Invoke();
        }
        finally
        {
            dismissPopup(); // even after an error, so that the action can't run twice
        }
    }

    void SetNoButtonVisible(bool isVisible)
    {
        isNoButtonHidden = !isVisible;
        UIKit.setOpacity(noButton.Node, isVisible ? 1 : 0);
        ArrangeButtons();
    }

    /// <summary>Divides the width of the panel among the visible buttons.</summary>
    void ArrangeButtons()
    {
        var buttons = VisibleButtons;
        var distance = (popupView.width() - ButtonMargin) / buttons.Count;
        var width = distance - ButtonMargin;
        for (var i = 0; i < buttons.Count; i++)
        {
            buttons[i].Node.setLeft(ButtonMargin + i * (width + ButtonMargin));
            buttons[i].Node.setWidth(width);
        }
    }
}
