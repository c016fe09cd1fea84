namespace Verdanova.Game;

/// <summary>
/// A popup that asks a question with up to three answers. Each button runs its action once and closes the popup.
/// </summary>
public partial class QVPermissionPopup : TitledPopup
{
    public RKButton yesButton = null!, noButton = null!;
    public RKButton? cancelButton;
    public Action? yesBlock, noBlock, cancelBlock;

    /// <summary>Whether the popup has no default answer. If so, Enter only works while the "no" button is hidden.</summary>
    public bool isChoice;

    bool isNoHidden;

    protected override float Margins => 90;
    protected override float ScrolledSize => 14;

    public override void init() => initWithSize(new(600, 225));

    public override void initWithFrame(Rect frame, bool blur, string canvas)
    {
        base.initWithFrame(frame, blur, canvas);
        var y = popupView.height() - 40;
        mainButton = yesButton = AddButton("yesButton", "Yes");
        noButton = AddButton("noButton", "No");
        ArrangeButtons();
        // During the tutorial, "yes" is the only answer.
        if (!QVGame.Current.HasCompletedTutorial)
        {
            hideNoButton();
            setDismissable(false);
        }
        hasBeenInitialized = true;

        RKButton AddButton(string name, string title)
        {
            var view = UIKit.addQVButton(0, y, 0, 30, popupView);
            view.Name = name;
            var button = view.Get<RKButton>()!;
            SetTitle(button, title);
            button.Tapped += dismissPopup;
            return button;
        }
    }

    public override void showAnimated(bool animated, float duration)
    {
        UIKit.AlignSizes([.. Row.Select(button => button.Node.GetInChildren<Label>()!)]);
        base.showAnimated(animated, duration);
    }

    public override bool GoOn() => isChoice && !isNoHidden || base.GoOn();

    /// <summary>Closes the popup if any visible answer has no action, even if a tap beside the popup wouldn't close it.</summary>
    public override bool GoBack()
    {
        if (yesBlock == null || noBlock == null && !isNoHidden || cancelBlock == null && cancelButton.Exists()) dismissPopup();
        return base.GoBack();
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

    public void performYesBlock() => Perform(yesBlock);
    public void performNoBlock() => Perform(noBlock);
    public void performCancelBlock() => Perform(cancelBlock);

    public void hideNoButton() => ShowNoButton(false);
    public void showNoButton() => ShowNoButton(true);

    /// <summary>Adds a cancel button between the other two buttons, unless it already exists.</summary>
    public void addCancelButton(Action? action = null)
    {
        if (cancelButton.Exists()) return;
        var view = Assets.Instantiate("QVButtonPrefab", popupView);
        view.Name = "cancelButton";
        UIKit.setToRect(new(0, yesButton.Node.top(), 0, 30), view);
        cancelButton = view.Get<RKButton>()!;
        SetTitle(cancelButton, QVLocalization.stringForKey("Cancel"));
        cancelBlock = action;
        cancelButton.Tapped += performCancelBlock;
        ArrangeButtons();
    }

    static void SetTitle(RKButton button, string title)
    {
        var label = button.Node.GetInChildren<Label>()!;
        (label.Text, label.Color) = (title, Color.White);
    }

    void Perform(Action? action)
    {
        if (!MayDismiss) return;
        try
        {
            action?.Invoke();
        }
        finally
        {
            dismissPopup(); // even after an error, so that the action can't run twice
        }
    }

    void ShowNoButton(bool yes)
    {
        isNoHidden = !yes;
        UIKit.setOpacity(noButton.Node, yes ? 1 : 0);
        ArrangeButtons();
    }

    /// <summary>The visible buttons, from left to right.</summary>
    List<RKButton> Row => [.. new[] { isNoHidden ? null : noButton, cancelButton, yesButton }.OfType<RKButton>()];

    void ArrangeButtons()
    {
        var row = Row;
        var width = (popupView.width() - 10) / row.Count - 10;
        for (var i = 0; i < row.Count; i++)
        {
            row[i].Node.setLeft(10 + i * (width + 10));
            row[i].Node.setWidth(width);
        }
    }
}
