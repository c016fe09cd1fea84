namespace Verdanova.Game;

// The row of buttons above the cards.
public sealed partial class GovernorsSectionViewController
{
    const float HeaderHeight = 44, ButtonHeight = 34;

    Node? header;

    /// <summary>The titles and actions of the buttons, which share the width of the row.</summary>
    List<(string Title, Action Tapped)> Buttons
    {
        get
        {
            List<(string, Action)> buttons =
                [("Get Governors", OpenGovernorStore), ($"Sort by {sortStyle}", ToggleSort), ("Activate All", ActivateAll)];
            if (Roster.GovernorsAwaitingUpgrade(mustBeUnlocked: true) > 0)
                buttons.Insert(1, ("Upgrade All", UpgradeAll));
            return buttons;
        }
    }

    void ShowHeader()
    {
        header?.DestroyNow();
        header = Node.View("Header", Node);
        UIKit.setToRect(new(0, 0, Node.width(), HeaderHeight), header);

        var buttons = Buttons;
        for (var i = 0; i < buttons.Count; i++)
        {
            var (title, tapped) = buttons[i];
            var frame = GetButtonFrame(i, buttons.Count);
            var button = UIKit.AddTextButton(header, frame, QVLocalization.stringForKey(title), tapped, 14);
            if (i == 0 && Roster.CanBuyFreePack())
                AddBadge(button.Node);
        }
    }

    Rect GetButtonFrame(int button, int count)
    {
        var width = (Node.width() - 2 * Margin + Gap) / count - Gap;
        return new(Margin + button * (width + Gap), 2, width, ButtonHeight);
    }

    void ShowTutorial()
    {
        var offer = GetButtonFrame(0, Buttons.Count);
        offer = offer with { Y = offer.Y - Node.top() };
        AppDelegate.showTutorialStep(TutorialStep.GovernorWelcome, "Governors",
            ["Tutorial: who governors are", "Tutorial: a pack a day"], offer, null, FramePosition.BottomRight);
    }

    static void AddBadge(Node button)
    {
        const float Size = 14;
        var circle = UIKit.addImage(button.width() - Size / 2 - 3, 0, Size, Size, button);
        circle.Sprite = Assets.Get<Sprite>("Circle");
        circle.Color = Color.FromBytes(226, 62, 62);
        circle.IsHitTestVisible = false;
        UIKit.AddText(circle.Node, new(0, 0, Size, Size), "!", 11, color: Color.White);
    }

    /// <summary>Upgrades all unlocked governors who have enough cards, by one level each.</summary>
    void UpgradeAll()
    {
        var count = Roster.GovernorsAwaitingUpgrade(mustBeUnlocked: true);
        QVGovernor.Change(static () => Roster.UnlockedGovernors().ForEach(static governor => governor.Upgrade()));
        ShowMessage("Upgrade All", "Governors have risen", Numbers.Format(count));
        QVFlare.ShowFlare(0.2f);
    }

    /// <summary>
    /// Starts all power boosts that are ready. The player has to confirm it if the forecast shows dangers, as for a single boost.
    /// </summary>
    void ActivateAll()
    {
        if (!QVGame.Current.CheckCanAct()) return;

        var governors = Roster.roster.FindAll(static governor => governor.CanActivatePower());
        if (governors.Count == 0)
        {
            ShowMessage("No Boostable Governors", "No power waits");
            return;
        }

        QVGame.Current.OfferChange(new("", "Icon_Government")
        {
            Forecast = ForecastText.DescribePowerBoosts(governors),
            IsStillRelevant = () => governors.TrueForAll(static governor => governor.CanActivatePower()),
            Deliver = () => Activate(governors),
        });
    }

    static void Activate(List<QVGovernor> governors)
    {
        QVGovernor.Change(() => governors.ForEach(static governor => governor.ActivatePower(shouldShowPopup: false)));
        ShowMessage("All Power Boosts Activated", "All powers are at work", Numbers.Format(governors.Count));
    }

    static void ShowMessage(string title, string text, params ReadOnlySpan<string?> values) =>
        Notice.ShowMessage(title, QVLocalization.stringForKey(text, values), "Icon_Government", isTinted: true);

    public static void OpenGovernorStore() => GovernorPacks.Open();
}
