namespace Verdanova.Game;

/// <summary>
/// A popup with a governor's portrait and details. The player can assign and upgrade the governor, activate the governor's power,
/// or go to the previous or next governor.
/// </summary>
sealed class GovernorPopup : PagePopup, IKeyHandler
{
    const float Margin = 14, ArrowPlace = 190;

    QVGovernor governor = null!;

    /// <summary>The area beside the portrait, which contains the texts and buttons.</summary>
    Rect area;

    /// <summary>All governors, in the order of the cards behind the popup. Empty if there are no cards.</summary>
    static List<QVGovernor> Neighbours => Scenes.FindComponent<GovernorsSectionViewController>()?.governors ?? [];

    public static void Open(QVGovernor governor)
    {
        var popup = new Node(nameof(GovernorPopup)).Add<GovernorPopup>();
        popup.governor = governor;
        popup.ShowPage(new(690, 375));
        GovernorChangeListener.Add(popup.Node, popup.Rebuild);
    }

    bool IKeyHandler.KeyPressed(Key key) => key switch
    {
        Key.Left => Turn(-1),
        Key.Right => Turn(1),
        Key.Enter or Key.Space => Confirm(),
        Key.Escape => GoBack(),
        _ => false,
    };

    protected override void BuildPage()
    {
        var width = page.width();
        var height = page.height() - BarHeight;
        var portrait = new Rect(0, BarHeight, height * 0.8f, height); // the aspect ratio of the portraits
        area = new(portrait.Width + Margin, BarHeight + Margin, width - portrait.Width - 2 * Margin, height - 2 * Margin);

        var isKnown = governor.level > 0;
        var light = Pictures.TierColor(governor.tier);
        var sheet = new GovernorSheet(page, governor);
        setTitle(QVLocalization.stringForKey(isKnown ? governor.Name() : "Unknown Governor"));
        AddArrow(-1, "<");
        AddArrow(1, ">");
        UIKit.addImage(0, BarHeight, portrait.Width, height, page).Color = light.WithAlpha(0.16f);
        sheet.AddPicture(portrait, governor.TierHex()).Alpha = 0.6f;
        sheet.AddPicture(portrait, governor.Portrait()).Color = isKnown ? Color.White : Color.Black;
        UIKit.addImage(portrait.Width, BarHeight, 0.7f, height, page).Color = light;
        var story = area with { Height = area.Height - ButtonHeight - Gap };
        var levelHeight = 40;
        if (isKnown)
        {
            sheet.AddLevel(area.X, area.Y, area.Width);
            story = story with { Y = story.Y + levelHeight, Height = story.Height - levelHeight };
            sheet.AddStory(story, governor.AssignedCity());
            AddDecisions();
        }
        else
        {
            sheet.AddLockedMessage(story);
            if (governor.CanBeUpgraded())
                AddButton(0, 1, "Unlock", Unlock);
            else
                AddButton(0, 1, "Get Governors", GovernorsSectionViewController.OpenGovernorStore);
        }
    }

    QVGovernor? Neighbour(int way) =>
        Neighbours.IndexOf(governor) is >= 0 and var index ? Neighbours.ElementAtOrDefault(index + way) : null;

    bool Turn(int way)
    {
        governor = Neighbour(way) ?? governor;
        Rebuild();
        return true;
    }

    /// <summary>Adds an arrow beside the governor's name, if there is another governor in that direction.</summary>
    void AddArrow(int way, string sign)
    {
        if (Neighbour(way) == null) return;
        var arrow = UIKit.addButton(page.width() / 2 + way * ArrowPlace - BarHeight / 2, 0, BarHeight, BarHeight, page);
        var label = arrow.Get<Label>()!;
        label.Text = sign;
        UIKit.setLabelSize(label, 20);
        arrow.Get<RKButton>()!.Tapped += () => Turn(way);
    }

    void AddDecisions()
    {
        if (governor.HasBeenAssigned())
            AddButton(0, 3, "Unassign", governor.RequestUnassignment);
        else
            AddButton(0, 3, "Assign", Assign);
        if (governor.CanBeUpgraded())
            AddButton(1, 3, "Upgrade", Upgrade);
        else
            AddButton(1, 3, "Ok", dismissPopup);
        PowerButton.Add(page, Place(2, 3), governor);
    }

    void AddButton(int index, int count, string title, Action tapped) =>
        UIKit.AddTextButton(page, Place(index, count), QVLocalization.stringForKey(title), tapped, 14);

    /// <summary>Returns the frame of a button in the bottom row.</summary>
    Rect Place(int index, int count)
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
