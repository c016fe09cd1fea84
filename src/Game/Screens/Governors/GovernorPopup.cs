namespace Verdanova.Game;

/// <summary>
/// A popup with a governor's portrait and details. The player can assign and upgrade the governor, activate the governor's power,
/// or go to the previous or next governor.
/// </summary>
sealed class GovernorPopup : PagePopup, IKeyHandler
{
    const float Margin = 14, ArrowOffset = 190;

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
        Key.Left => ShowGovernor(-1),
        Key.Right => ShowGovernor(1),
        Key.Enter or Key.Space => Confirm(),
        Key.Escape => GoBack(),
        _ => false,
    };

    protected override void BuildPage()
    {
        const float PortraitAspectRatio = 0.8f, LevelHeight = 40;
        var width = page.width();
        var height = page.height() - BarHeight;
        var portrait = new Rect(0, BarHeight, height * PortraitAspectRatio, height);
        area = new(portrait.Width + Margin, BarHeight + Margin, width - portrait.Width - 2 * Margin, height - 2 * Margin);

        var isKnown = governor.level > 0;
        var sheet = new GovernorSheet(page, governor);
        setTitle(QVLocalization.stringForKey(isKnown ? governor.Name() : "Unknown Governor"));
        AddArrow(-1, "<");
        AddArrow(1, ">");
        AddPortrait(sheet, portrait, isKnown);

        var details = area with { Height = area.Height - ButtonHeight - Gap };
        if (isKnown)
        {
            sheet.AddLevel(area.X, area.Y, area.Width);
            details = details with { Y = details.Y + LevelHeight, Height = details.Height - LevelHeight };
            sheet.AddDetails(details, governor.AssignedCity());
            AddGovernorButtons();
            return;
        }

        sheet.AddLockedMessage(details);
        if (governor.CanBeUpgraded())
            AddButton(0, 1, "Unlock", Unlock);
        else
            AddButton(0, 1, "Get Governors", GovernorsSectionViewController.OpenGovernorStore);
    }

    void AddPortrait(GovernorSheet sheet, Rect frame, bool isKnown)
    {
        var tierColor = Pictures.TierColor(governor.tier);
        UIKit.addImage(0, BarHeight, frame.Width, frame.Height, page).Color = tierColor.WithAlpha(0.16f);
        sheet.AddPicture(frame, governor.TierHex()).Alpha = 0.6f;
        sheet.AddPicture(frame, governor.Portrait()).Color = isKnown ? Color.White : Color.Black;
        UIKit.addImage(frame.Width, BarHeight, 0.7f, frame.Height, page).Color = tierColor;
    }

    /// <summary>Returns the governor a number of cards before or after this one, or null if there is none.</summary>
    QVGovernor? FindGovernor(int step)
    {
        var governors = Governors;
        var index = governors.IndexOf(governor);
        return index < 0 ? null : governors.ElementAtOrDefault(index + step);
    }

    bool ShowGovernor(int step)
    {
        governor = FindGovernor(step) ?? governor;
        Rebuild();
        return true;
    }

    /// <summary>Adds an arrow beside the governor's name, if there is another governor in that direction.</summary>
    void AddArrow(int step, string arrowText)
    {
        if (FindGovernor(step) == null) return;

        var arrow = UIKit.addButton(page.width() / 2 + step * ArrowOffset - BarHeight / 2, 0, BarHeight, BarHeight, page);
        var label = arrow.Get<Label>()!;
        label.Text = arrowText;
        UIKit.setLabelSize(label, 20);
        arrow.Get<RKButton>()!.Tapped += () => ShowGovernor(step);
    }

    void AddGovernorButtons()
    {
        if (governor.HasBeenAssigned())
            AddButton(0, 3, "Unassign", governor.RequestUnassignment);
        else
            AddButton(0, 3, "Assign", Assign);
        if (governor.CanBeUpgraded())
            AddButton(1, 3, "Upgrade", Upgrade);
        else
            AddButton(1, 3, "Ok", dismissPopup);
        PowerButton.Add(page, GetButtonFrame(2, 3), governor);
    }

    void AddButton(int index, int count, string title, Action tapped) =>
        UIKit.AddTextButton(page, GetButtonFrame(index, count), QVLocalization.stringForKey(title), tapped, 14);

    /// <summary>Returns the frame of a button in the bottom row.</summary>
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
