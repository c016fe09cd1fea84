namespace Verdanova.Game;

/// <summary>Where cards come from: packs and the face of the day, for premium points, and one pack a day for nothing.</summary>
sealed class GovernorPacks : PagePopup
{
    const float Margin = 12, PictureSize = 96, Frame = 6;

    static readonly string[] packs = ["Free Daily Pack", "Silver Card Pack", "Gold Card Pack"];

    int places;

    static QVGovernorRoster Roster => QVArchiver.LoadAll().governorRoster;

    public static void Open() => new Node(nameof(GovernorPacks)).Add<GovernorPacks>().Appear(new(690, 280));

    protected override void Fill()
    {
        setTitle(QVLocalization.stringForKey("Get Governors"));
        places = 0;
        foreach (var title in packs) AddPack(new(places + 1), title);
        AddDeal();
    }

    void AddPack(CardPack pack, string title)
    {
        List<string> sure = [];
        if (pack.SureRare > 0) sure.Add(QVLocalization.stringForKey("%@ Rare", Numbers.Shown(pack.SureRare)));
        if (pack.SureEpic > 0) sure.Add(QVLocalization.stringForKey("%@ Epic", Numbers.Shown(pack.SureEpic)));
        var note = sure.Count == 0 ? "" : QVLocalization.stringForKey("Guaranteed %@!", string.Join(", ", sure));
        var place = AddPlace(title, $"GovernorPack_{pack.Number}", pack.Cards, note);
        AddPrice(place, pack.Price, () => pack.IsThere(Roster), () =>
        {
            pack.OpenFor(Roster);
            if (pack.Price == 0) Roster.LogFreePackPurchase();
        });
    }

    void AddDeal()
    {
        var governor = Roster.DailyDealGovernor();
        var place = AddPlace(governor.Name(), governor.HeadshotWithHex(), Roster.DailyDealCards, governor.EffectString(", "));
        AddPrice(place, Roster.DailyDealPrice, static () => true, Roster.BuyDailyDealCard);
    }

    /// <summary>Beside the last one.</summary>
    Node AddPlace(string title, string picture, int cards, string note)
    {
        var width = (page.width() - 2 * Margin + Gap) / (packs.Length + 1) - Gap;
        var place = Node.View("Place", page);
        UIKit.setToRect(
            new(Margin + places++ * (width + Gap), BarHeight + Margin, width, page.height() - BarHeight - 2 * Margin), place);
        var pane = place.Add<Image>();
        (pane.Sprite, pane.Style) = (Assets.Get<Sprite>("Button_SquareBlue"), ImageStyle.Sliced);
        UIKit.addImage((width - PictureSize) / 2, 26, PictureSize, PictureSize, place).Sprite = Assets.Get<Sprite>(picture);
        var bottom = place.height() - ButtonHeight - Frame;
        Write(4, 20, QVLocalization.stringForKey(title), 14, Color.White);
        Write(bottom - 44, 17, cards == 1 ? QVLocalization.stringForKey("+1 Governor Card")
            : QVLocalization.stringForKey("%@ Governor Cards", Numbers.Shown(cards)), 12, Color.White);
        Write(bottom - 27, 22, note, 11, QVConstants.QVColorBlueGlow);
        return place;

        void Write(float y, float height, string text, float size, Color color) =>
            UIKit.AddText(place, new(Frame, y, width - 2 * Frame, height), text, size, color: color);
    }

    /// <summary>The player is asked only where there is something to pay.</summary>
    void AddPrice(Node place, int points, Func<bool> isThere, Action deliver)
    {
        var (isFree, world) = (points == 0, QVGame.Current);
        var offer = new Offer("Are You Sure?", world.factionIcon())
        {
            Question = "Exchange points for governors?",
            Refusal = "No points for governors",
            Price = () => new(Points: points),
            IsThere = isThere,
            Deliver = deliver,
            Then = () => ShowCards(isFree),
        };
        var title = isFree ? QVLocalization.stringForKey("FREE") : QVLocalization.stringForKey("%@ OP", Numbers.Shown(points));
        var frame = new Rect(Frame, place.height() - ButtonHeight - Frame, place.width() - 2 * Frame, ButtonHeight);
        UIKit.AddTextButton(place, frame, title, () =>
        {
            if (isFree) offer.SellTo(world);
            else offer.MakeTo(world);
        }).setEnabled(isThere());
    }

    void ShowCards(bool wereFree)
    {
        Roster.ShowGovernorCardReceipts();
        Renew();
        if (wereFree)
            AppDelegate.showTutorialStep(TutorialStep.GovernorUnlock, "Unlocking Governors",
                ["Tutorial: governors to unlock", "Tutorial: tap on a governor"], null, FramePosition.BottomRight);
    }
}
