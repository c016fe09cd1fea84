namespace Verdanova.Game;

/// <summary>
/// Shows the gifts of the 30-day calendar. The player can claim the current gift. To get a gift that they missed,
/// they have to watch a video.
/// </summary>
sealed class CalendarPopup : GiftsPopup
{
    const int InRow = 7;
    const float DayWidth = 66, DayHeight = 64, DayGap = 4;

    readonly MonthlySignIn calendar = MonthlySignIn.Instanc;

    public static void Open() => Open<CalendarPopup>();

    protected override void OnCreate() => calendar.Changed += Rebuild;
    protected override void OnDestroy() => calendar.Changed -= Rebuild;

    protected override void BuildPage()
    {
        base.BuildPage();
        setTitle(QVLocalization.stringForKey("Thirty days"));
        calendar.Look();
        for (var gift = 0; gift < MonthlySignIn.Days; gift++)
            AddDay(gift);
        Explain();
        var (x, today) = (Margin + InRow * (DayWidth + DayGap) + Gap, calendar.Today);
        if (today < MonthlySignIn.Days)
        {
            var (option, amount) = MonthlySignIn.GiftOf(today);
            AddGift(x, QVLocalization.stringForKey("Day %@", Numbers.Format(today + 1)), MonthlySignIn.GoodsOf(option, amount),
                true, calendar.IsOpen,
                calendar.SignIn, calendar.SignInDouble);
        }
        else
        {
            UIKit.AddText(drawing, new(x, Margin, Width - Margin - x, 120),
                QVLocalization.stringForKey("The thirty days are over"), 15, color: Color.White);
        }
    }

    /// <summary>Explains, in the free space of the last row, how to get a gift that was missed.</summary>
    void Explain()
    {
        var room = FrameOf(MonthlySignIn.Days);
        const float Size = 18;
        UIKit.addImage(room.X + Gap, room.Y + (DayHeight - Size) / 2, Size, Size, drawing)
            .Sprite = Assets.Get<Sprite>("Supplementary signature");
        UIKit.AddText(drawing,
            new(room.X + 2 * Gap + Size, room.Y, (InRow - 2) * (DayWidth + DayGap) - 3 * Gap - Size, DayHeight),
            QVLocalization.stringForKey("What was missed comes for a video"), 12, color: UIKit.SecondaryTextColor)
            .Alignment = Alignment.MiddleLeft;
    }

    void AddDay(int gift)
    {
        var (isThere, (_, amount)) = (calendar.IsThere(gift), MonthlySignIn.GiftOf(gift));
        var (place, content) = AddDay(gift + 1, FrameOf(gift), !isThere);
        var entry = ConfigurationTable.Instanc.tableContent[Numbers.ToInvariantString(gift + 1)];
        UIKit.AddText(content, new(5, 3, 20, 12), Numbers.Format(gift + 1), 9).Alignment = Alignment.MiddleLeft;
        UIKit.addImage(0, 10, DayWidth, 36, content).Sprite = Assets.Get<Sprite>(entry[0]);
        UIKit.AddText(content, new(3, 47, DayWidth - 6, 14),
            amount > 0 ? Numbers.Format(amount) : QVLocalization.stringForKey(entry[1]), 10, color: Color.White);
        InitStatus(gift, place, isThere);
    }

    void InitStatus(int gift, Node place, bool isThere)
    {
        if (!isThere)
        {
            AddSign(new(DayWidth / 2 - 15, DayHeight / 2 - 15, 30, 30), "StarterPack_WindowSingInTrue");
        }
        else if (gift < calendar.Today)
        {
            AddSign(new(DayWidth - 20, 3, 17, 17), "Supplementary signature");
            place.Add<RKButton>().Tapped += () => calendar.ClaimMissedForVideo(gift);
        }
        if (gift != calendar.Today) return;
        var open = Mark(place, "StarterPack_WindowSingIn");
        if (isThere)
            open.StartCoroutine(GameViewController.UIFade(open, 0.01f));

        void AddSign(Rect frame, string sprite) =>
            UIKit.addImage(frame.X, frame.Y, frame.Width, frame.Height, place).Sprite = Assets.Get<Sprite>(sprite);
    }

    static Rect FrameOf(int gift)
    {
        var (row, column) = Math.DivRem(gift, InRow);
        return new(Margin + column * (DayWidth + DayGap), Margin + row * (DayHeight + DayGap), DayWidth, DayHeight);
    }
}
