using GiftDay = Verdanova.Game.DailyCheck.manyDay;

namespace Verdanova.Game;

/// <summary>
/// Shows the gifts of the first seven days. A tap on a day shows its gift, but only today's gift can be claimed.
/// </summary>
sealed class CheckInPopup : GiftsPopup
{
    const int DaysPerRow = 4;
    const float DayWidth = 92, DayHeight = 146, FirstRowTop = 48;

    readonly DailyCheck gifts = DailyCheck.Instanc;

    /// <summary>The day whose gift is shown on the right.</summary>
    GiftDay selectedDay = DailyCheck.Instanc.Today;

    public static void Open() => Open<CheckInPopup>();

    protected override void OnCreate() => gifts.Changed += Rebuild;
    protected override void OnDestroy() => gifts.Changed -= Rebuild;

    protected override void BuildPage()
    {
        const float RowWidth = DaysPerRow * (DayWidth + Gap) - Gap;
        base.BuildPage();
        setTitle(QVLocalization.stringForKey("Seven days"));
        UIKit.AddText(drawing, new(Margin, Margin, RowWidth, 24), QVLocalization.stringForKey("Seven days, seven gifts"), 13,
            color: UIKit.SecondaryTextColor);
        for (var day = GiftDay.one; day <= GiftDay.seven; day++)
            AddDay(day);

        var today = gifts.Today;
        AddDetails(Margin + RowWidth + 2 * Gap, new GiftDetails(GetTitle(selectedDay), DailyCheck.GiftOf(selectedDay))
        {
            IsToday = selectedDay == today,
            IsClaimed = !gifts.IsOpen(selectedDay),
            Claim = () => gifts.DailyReward(today),
            ClaimDouble = () => gifts.DoubleDailyRewardAdvertising(today),
        });
    }

    /// <summary>Adds the field for a day: its title and gift, and how it differs from the other days.</summary>
    void AddDay(GiftDay day)
    {
        const float TitleMargin = 4, IconSize = 20;
        var isToday = day == gifts.Today;
        var isClaimed = !gifts.IsOpen(day);
        var isMissed = !isClaimed && day < gifts.Today;

        var (field, content) = AddField((int)day, GetFrame(day), isFaint: isClaimed || isMissed);
        var titleFrame = new Rect(TitleMargin, 5, DayWidth - 2 * TitleMargin, 16);
        UIKit.AddText(content, titleFrame, GetTitle(day), 12, color: isToday ? Color.White : null);
        AddProducts(content, DailyCheck.GiftOf(day));

        if (isClaimed || isMissed)
        {
            var icon = UIKit.addImage(DayWidth - IconSize - 3, 3, IconSize, IconSize, field);
            icon.Sprite = Assets.Get<Sprite>(isClaimed ? "StarterPack_WindowSingInTrue" : "StarterPack_WindowSingInGray");
        }
        if (isToday)
            Mark(field, "StarterPack_WindowSingIn");
        if (day == selectedDay)
            Mark(field, "MaskAtmosphere");

        field.Add<RKButton>().Tapped += () => ShowRewardContent(day);
    }

    /// <summary>
    /// Returns the frame of a day's field. The first row has four days. The second row has three, which are centered below the
    /// first.
    /// </summary>
    static Rect GetFrame(GiftDay day)
    {
        var (row, column) = Math.DivRem((int)day - 1, DaysPerRow);
        var indent = row == 0 ? 0 : (DayWidth + Gap) / 2;
        var left = Margin + indent + column * (DayWidth + Gap);
        var top = FirstRowTop + row * (DayHeight + Gap);
        return new(left, top, DayWidth, DayHeight);
    }

    /// <summary>Adds the picture and the name of each product, one below the other. A single product is centered.</summary>
    static void AddProducts(Node content, string[] products)
    {
        const float SpaceTop = 24, ProductHeight = 59, PictureHeight = 38, NameHeight = 15, SideMargin = 4;
        const float ProductWidth = DayWidth - 2 * SideMargin;
        const int MaxProducts = 2;

        var top = SpaceTop + (MaxProducts - products.Length) * ProductHeight / 2;
        foreach (var product in products)
        {
            var picture = UIKit.addImage(SideMargin, top, ProductWidth, PictureHeight, content);
            picture.Sprite = Assets.Get<Sprite>(Goods.IconOf(product));
            var nameFrame = new Rect(SideMargin, top + PictureHeight + 1, ProductWidth, NameHeight);
            UIKit.AddText(content, nameFrame, Goods.NameOf(product), 10, color: Color.White);
            top += ProductHeight;
        }
    }

    void ShowRewardContent(GiftDay day)
    {
        selectedDay = day;
        Rebuild();
    }

    string GetTitle(GiftDay day)
    {
        if (day == gifts.Today) return QVLocalization.stringForKey("Today");
        return QVLocalization.stringForKey("Day %@", Numbers.Format((int)day));
    }
}
