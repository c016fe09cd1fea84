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
        AddHint();

        var left = Margin + InRow * (DayWidth + DayGap) + Gap;
        var today = calendar.Today;
        if (today < MonthlySignIn.Days)
        {
            var (option, amount) = MonthlySignIn.GiftOf(today);
            var title = QVLocalization.stringForKey("Day %@", Numbers.Format(today + 1));
            AddGift(left, title, MonthlySignIn.GoodsOf(option, amount), true, calendar.IsOpen, calendar.SignIn,
                calendar.SignInDouble);
        }
        else
        {
            UIKit.AddText(drawing, new(left, Margin, Width - Margin - left, 120),
                QVLocalization.stringForKey("The thirty days are over"), 15, color: Color.White);
        }
    }

    /// <summary>Explains, in the free space of the last row, how to get a gift that was missed.</summary>
    void AddHint()
    {
        const float IconSize = 18;
        var (x, y, _, _) = GetFrame(MonthlySignIn.Days);
        var icon = UIKit.addImage(x + Gap, y + (DayHeight - IconSize) / 2, IconSize, IconSize, drawing);
        icon.Sprite = Assets.Get<Sprite>("Supplementary signature");

        var textWidth = (InRow - 2) * (DayWidth + DayGap) - 3 * Gap - IconSize;
        var text = UIKit.AddText(drawing, new(x + 2 * Gap + IconSize, y, textWidth, DayHeight),
            QVLocalization.stringForKey("What was missed comes for a video"), 12, color: UIKit.SecondaryTextColor);
        text.Alignment = Alignment.MiddleLeft;
    }

    void AddDay(int gift)
    {
        var isAvailable = calendar.IsAvailable(gift);
        var (view, content) = AddDay(gift + 1, GetFrame(gift), !isAvailable);
        UIKit.AddText(content, new(5, 3, 20, 12), Numbers.Format(gift + 1), 9).Alignment = Alignment.MiddleLeft;

        var (_, amount) = MonthlySignIn.GiftOf(gift);
        var entry = ConfigurationTable.Instanc.tableContent[Numbers.ToInvariantString(gift + 1)];
        var caption = amount > 0 ? Numbers.Format(amount) : QVLocalization.stringForKey(entry[1]);
        UIKit.addImage(0, 10, DayWidth, 36, content).Sprite = Assets.Get<Sprite>(entry[0]);
        UIKit.AddText(content, new(3, 47, DayWidth - 6, 14), caption, 10, color: Color.White);
        InitStatus(gift, view, isAvailable);
    }

    void InitStatus(int gift, Node view, bool isAvailable)
    {
        if (!isAvailable)
        {
            AddIcon(new(DayWidth / 2 - 15, DayHeight / 2 - 15, 30, 30), "StarterPack_WindowSingInTrue");
        }
        else if (gift < calendar.Today)
        {
            AddIcon(new(DayWidth - 20, 3, 17, 17), "Supplementary signature");
            view.Add<RKButton>().Tapped += () => calendar.ClaimMissedForVideo(gift);
        }
        if (gift != calendar.Today) return;

        var frame = Mark(view, "StarterPack_WindowSingIn");
        if (isAvailable)
            frame.StartCoroutine(GameViewController.UIFade(frame, 0.01f));

        void AddIcon(Rect area, string sprite) =>
            UIKit.addImage(area.X, area.Y, area.Width, area.Height, view).Sprite = Assets.Get<Sprite>(sprite);
    }

    static Rect GetFrame(int gift)
    {
        var (row, column) = Math.DivRem(gift, InRow);
        return new(Margin + column * (DayWidth + DayGap), Margin + row * (DayHeight + DayGap), DayWidth, DayHeight);
    }
}
