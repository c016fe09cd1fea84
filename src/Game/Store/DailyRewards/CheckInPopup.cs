using static Verdanova.Game.DailyCheck;

namespace Verdanova.Game;

/// <summary>
/// Shows the gifts of the first seven days. A tap on a day shows its gift, but only today's gift can be claimed.
/// </summary>
sealed class CheckInPopup : GiftsPopup
{
    const int InRow = 4;
    const float DayWidth = 92, DayHeight = 146, Top = 48;

    readonly DailyCheck week = Instanc;

    manyDay chosen = Instanc.m_mayDay;

    public static void Open() => Open<CheckInPopup>();

    protected override void OnCreate() => week.Changed += Rebuild;
    protected override void OnDestroy() => week.Changed -= Rebuild;

    protected override void BuildPage()
    {
        base.BuildPage();
        setTitle(QVLocalization.stringForKey("Seven days"));
        var width = InRow * (DayWidth + Gap) - Gap;
        UIKit.AddText(drawing, new(Margin, Margin, width, 24), QVLocalization.stringForKey("Seven days, seven gifts"), 13,
            color: UIKit.SecondaryTextColor);
        for (var day = manyDay.one; day <= manyDay.seven; day++)
            AddDay(day);

        var today = week.m_mayDay;
        AddGift(Margin + width + 2 * Gap, GetTitle(chosen), GiftOf(chosen), chosen == today, week.IsOpen(chosen),
            () => week.DailyReward(today), () => week.DoubleDailyRewardAdvertising(today));
    }

    /// <summary>Adds a day. The first row has four days. The second row has three, which are centered below the first.</summary>
    void AddDay(manyDay day)
    {
        var (row, column) = Math.DivRem((int)day - 1, InRow);
        var x = Margin + (column + row * 0.5f) * (DayWidth + Gap);
        var y = Top + row * (DayHeight + Gap);

        var today = week.m_mayDay;
        var isOpen = week.IsOpen(day);
        var isOver = !isOpen || day < today;

        var (view, content) = AddDay((int)day, new(x, y, DayWidth, DayHeight), isOver);
        UIKit.AddText(content, new(4, 5, DayWidth - 8, 16), GetTitle(day), 12, color: day == today ? Color.White : null);
        AddGoods(content, GiftOf(day));

        if (isOver)
        {
            var icon = UIKit.addImage(DayWidth - 23, 3, 20, 20, view);
            icon.Sprite = Assets.Get<Sprite>(isOpen ? "StarterPack_WindowSingInGray" : "StarterPack_WindowSingInTrue");
        }
        if (day == today)
            Mark(view, "StarterPack_WindowSingIn");
        if (day == chosen)
            Mark(view, "MaskAtmosphere");

        view.Add<RKButton>().Tapped += () => ShowRewardContent(day);
    }

    static void AddGoods(Node content, string[] goods)
    {
        const float Height = 59;
        var top = 24 + (2 - goods.Length) * 0.5f * Height;
        for (var i = 0; i < goods.Length; i++)
        {
            var y = top + i * Height;
            UIKit.addImage(4, y, DayWidth - 8, 38, content).Sprite = Assets.Get<Sprite>(Goods.IconOf(goods[i]));
            UIKit.AddText(content, new(4, y + 39, DayWidth - 8, 15), Goods.NameOf(goods[i]), 10, color: Color.White);
        }
    }

    void ShowRewardContent(manyDay day)
    {
        chosen = day;
        Rebuild();
    }

    string GetTitle(manyDay day)
    {
        if (day == week.m_mayDay) return QVLocalization.stringForKey("Today");
        return QVLocalization.stringForKey("Day %@", Numbers.Format((int)day));
    }
}
