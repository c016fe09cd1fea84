namespace Verdanova.Game;

/// <summary>
/// A popup with a governor's portrait and details. The player can assign and upgrade the governor, activate the governor's power,
/// or go to the previous or next governor.
/// </summary>
sealed class GovernorPopup : PagePopup, IKeyHandler
{
    const float Margin = 14;

    /// <summary>The distance from the middle of the title bar to the middle of each arrow.</summary>
    const float ArrowOffset = 190;

    QVGovernor governor = null!;

    /// <summary>The area beside the portrait, which contains the texts and buttons.</summary>
    Rect area;

    /// <summary>All governors, in the order of the cards behind the popup. Empty if there are no cards.</summary>
    static List<QVGovernor> Governors => Scenes.FindComponent<GovernorsSectionViewController>()?.governors ?? [];

    public static void Open(QVGovernor governor)
    {
        var popup = new Node(nameof(GovernorPopup)).Add<GovernorPopup>();
        popup.governor = governor;
        popup.ShowPage(new(690, 375));
        GovernorChangeListener.Add(popup.Node, popup.Rebuild);
    }

    bool IKeyHandler.KeyPressed(Key key) => key switch
    {
        Key.Left => ShowGovernor(step: -1),
        Key.Right => ShowGovernor(step: 1),
        Key.Enter or Key.Space => Confirm(),
        Key.Escape => GoBack(),
        _ => false,
    };

    protected override void BuildPage()
    {
        const float PortraitAspectRatio = 0.8f;
        var height = page.height() - BarHeight;
        var portrait = new Rect(0, BarHeight, height * PortraitAspectRatio, height);
        var areaWidth = page.width() - portrait.Width - 2 * Margin;
        area = new(portrait.Width + Margin, BarHeight + Margin, areaWidth, height - 2 * Margin);

        var isKnown = governor.level > 0;
        setTitle(QVLocalization.stringForKey(isKnown ? governor.Name() : "Unknown Governor"));
        AddArrow(step: -1, "<");
        AddArrow(step: 1, ">");

        var sheet = new GovernorSheet(page, governor);
        AddPortrait(sheet, portrait, isKnown);
        var areaAboveButtons = area with { Height = area.Height - ButtonHeight - Gap };
        if (isKnown)
            AddDetails(sheet, areaAboveButtons);
        else
            AddLockedMessage(sheet, areaAboveButtons);
    }

    /// <summary>Adds everything about a governor whom the player has unlocked.</summary>
    void AddDetails(GovernorSheet sheet, Rect frame)
    {
        const float LevelHeight = 40;
        sheet.AddLevel(frame.X, frame.Y, frame.Width);
        var frameBelowLevel = frame with { Y = frame.Y + LevelHeight, Height = frame.Height - LevelHeight };
        sheet.AddDetails(frameBelowLevel, governor.AssignedCity());
        AddGovernorButtons();
    }

    /// <summary>
    /// Adds what the player may know about a locked governor, and a button to unlock the governor or to get cards.
    /// </summary>
    void AddLockedMessage(GovernorSheet sheet, Rect frame)
    {
        sheet.AddLockedMessage(frame);
        if (governor.CanBeUpgraded())
            AddButton(index: 0, count: 1, "Unlock", Unlock);
        else
            AddButton(index: 0, count: 1, "Get Governors", GovernorsSectionViewController.OpenGovernorStore);
    }

    /// <summary>Adds the portrait in front of the color of the governor's tier, with a line at its right edge.</summary>
    void AddPortrait(GovernorSheet sheet, Rect frame, bool isKnown)
    {
        const float LineThickness = 0.7f;
        var tierColor = Pictures.TierColor(governor.tier);
        UIKit.addImage(0, BarHeight, frame.Width, frame.Height, page).Color = tierColor.WithAlpha(0.16f);
        sheet.AddPicture(frame, governor.TierHex()).Alpha = 0.6f;
        sheet.AddPicture(frame, governor.Portrait()).Color = isKnown ? Color.White : Color.Black;
        UIKit.addImage(frame.Width, BarHeight, LineThickness, frame.Height, page).Color = tierColor;
    }

    /// <summary>Returns the governor a number of cards before or after this one, or null if there is none.</summary>
    QVGovernor? FindGovernor(int step)
    {
        var governors = Governors;
        var index = governors.IndexOf(governor);
        return index < 0 ? null : governors.ElementAtOrDefault(index + step);
    }

    /// <summary>
    /// Goes to the previous or next governor if there is one. Always returns true, so that nothing behind the popup responds to
    /// the key.
    /// </summary>
    bool ShowGovernor(int step)
    {
        governor = FindGovernor(step) ?? governor;
        Rebuild();
        return true;
    }

    /// <summary>Adds an arrow beside the governor's name, if there is another governor in that direction.</summary>
    /// <param name="step">-1 for the previous governor, or 1 for the next one.</param>
    void AddArrow(int step, string arrowText)
    {
        if (FindGovernor(step) == null) return;

        var center = page.width() / 2 + step * ArrowOffset;
        var arrow = UIKit.addButton(center - BarHeight / 2, 0, BarHeight, BarHeight, page);
        var label = arrow.Get<Label>()!;
        label.Text = arrowText;
        UIKit.setLabelSize(label, 20);
        arrow.Get<RKButton>()!.Tapped += () => ShowGovernor(step);
    }

    void AddGovernorButtons()
    {
        const int Count = 3;
        if (governor.HasBeenAssigned())
            AddButton(index: 0, Count, "Unassign", governor.RequestUnassignment);
        else
            AddButton(index: 0, Count, "Assign", Assign);

        if (governor.CanBeUpgraded())
            AddButton(index: 1, Count, "Upgrade", Upgrade);
        else
            AddButton(index: 1, Count, "Ok", dismissPopup);

        PowerButton.Add(page, GetButtonFrame(index: 2, Count), governor);
    }

    void AddButton(int index, int count, string title, Action tapped) =>
        UIKit.AddTextButton(page, GetButtonFrame(index, count), QVLocalization.stringForKey(title), tapped, 14);

    /// <summary>Returns the frame of a button in the bottom row, whose width all buttons share.</summary>
    Rect GetButtonFrame(int index, int count)
    {
        var width = (area.Width + Gap) / count - Gap;
        return new(area.X + index * (width + Gap), area.Y + area.Height - ButtonHeight, width, ButtonHeight);
    }

    void Unlock()
    {
        Upgrade();
        AppDelegate.showTutorialStep(TutorialStep.GovernorUse, "Using Governors",
            ["Tutorial: a governor's city", "Tutorial: a governor's power", "Tutorial: more cards",
                "Tutorial: assign a governor"],
            null, FramePosition.BottomRight);
    }

    void Upgrade()
    {
        governor.Upgrade();
        QVFlare.ShowFlare(0.2f);
    }

    void Assign()
    {
        if (QVGame.Current.CheckCanAct())
            governor.ShowCityAssignmentList();
    }
}
