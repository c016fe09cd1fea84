namespace Verdanova.Game;

/// <summary>
/// Shows the gifts of the 30-day calendar. The player can claim the current gift. To get a gift that they missed,
/// they have to watch a video.
/// </summary>
sealed class CalendarPopup : GiftsPopup
{
    const int DaysPerRow = 7;
    const float DayWidth = 66, DayHeight = 64, DayGap = 4;

    readonly MonthlySignIn calendar = MonthlySignIn.Instanc;

    public static void Open() => Open<CalendarPopup>();

    protected override void OnCreate() => calendar.Changed += Rebuild;
    protected override void OnDestroy() => calendar.Changed -= Rebuild;

    protected override void BuildPage()
    {
        base.BuildPage();
        setTitle(QVLocalization.stringForKey("Thirty days"));
        calendar.OfferCurrentGift();
        for (var index = 0; index < MonthlySignIn.Days; index++)
            AddDay(index);
        AddHint();

        var detailsLeft = Margin + DaysPerRow * (DayWidth + DayGap) + Gap;
        if (calendar.Today < MonthlySignIn.Days)
        {
            AddTodaysGift(detailsLeft);
        }
        else
        {
            var frame = new Rect(detailsLeft, Margin, Width - Margin - detailsLeft, 120);
            UIKit.AddText(drawing, frame, QVLocalization.stringForKey("The thirty days are over"), 15, color: Color.White);
        }
    }

    void AddTodaysGift(float left)
    {
        var gift = MonthlySignIn.GetGift(calendar.Today);
        var title = QVLocalization.stringForKey("Day %@", Numbers.Format(gift.Index + 1));
        AddDetails(left, new GiftDetails(title, MonthlySignIn.GetProducts(gift.Type, gift.Amount))
        {
            IsClaimed = !calendar.IsOpen,
            Claim = calendar.SignIn,
            ClaimDouble = calendar.SignInDouble,
        });
    }

    /// <summary>Explains, in the free space of the last row, how to get a gift that was missed.</summary>
    void AddHint()
    {
        const float IconSize = 18;
        const int FreeDays = DaysPerRow - MonthlySignIn.Days % DaysPerRow;
        var firstFreeDay = GetFrame(MonthlySignIn.Days);
        var left = firstFreeDay.X + Gap;
        var icon = UIKit.addImage(left, firstFreeDay.Y + (DayHeight - IconSize) / 2, IconSize, IconSize, drawing);
        icon.Sprite = Assets.Get<Sprite>("Supplementary signature");

        var textLeft = left + IconSize + Gap;
        var textWidth = FreeDays * (DayWidth + DayGap) - IconSize - 3 * Gap;
        var text = UIKit.AddText(drawing, new(textLeft, firstFreeDay.Y, textWidth, DayHeight),
            QVLocalization.stringForKey("What was missed comes for a video"), 12, color: UIKit.SecondaryTextColor);
        text.Alignment = Alignment.MiddleLeft;
    }

    /// <summary>Adds the field for a day: its number at the top, the picture of its gift, and the amount below.</summary>
    void AddDay(int index)
    {
        const float PictureTop = 10, PictureHeight = 36, CaptionTop = 47, CaptionHeight = 14, CaptionMargin = 3;
        var isAvailable = calendar.IsAvailable(index);
        var (field, content) = AddField(index + 1, GetFrame(index), isFaint: !isAvailable);
        var number = UIKit.AddText(content, new(5, 3, 20, 12), Numbers.Format(index + 1), 9);
        number.Alignment = Alignment.MiddleLeft;

        var entry = ConfigurationTable.Instanc.tableContent[Numbers.ToInvariantString(index + 1)];
        var picture = UIKit.addImage(0, PictureTop, DayWidth, PictureHeight, content);
        picture.Sprite = Assets.Get<Sprite>(entry[0]);

        var amount = MonthlySignIn.GetGift(index).Amount;
        var caption = amount > 0 ? Numbers.Format(amount) : QVLocalization.stringForKey(entry[1]);
        var captionFrame = new Rect(CaptionMargin, CaptionTop, DayWidth - 2 * CaptionMargin, CaptionHeight);
        UIKit.AddText(content, captionFrame, caption, 10, color: Color.White);

        InitStatus(index, field, isAvailable);
    }

    /// <summary>
    /// Shows whether a gift has been claimed or missed, and highlights today's field. A tap on a missed gift starts the video for
    /// it.
    /// </summary>
    void InitStatus(int index, Node field, bool isAvailable)
    {
        const float CheckMarkSize = 30, VideoIconSize = 17;
        if (!isAvailable)
        {
            var left = (DayWidth - CheckMarkSize) / 2;
            var top = (DayHeight - CheckMarkSize) / 2;
            var checkMark = UIKit.addImage(left, top, CheckMarkSize, CheckMarkSize, field);
            checkMark.Sprite = Assets.Get<Sprite>("StarterPack_WindowSingInTrue");
        }
        else if (index < calendar.Today)
        {
            var icon = UIKit.addImage(DayWidth - VideoIconSize - 3, 3, VideoIconSize, VideoIconSize, field);
            icon.Sprite = Assets.Get<Sprite>("Supplementary signature");
            field.Add<RKButton>().Tapped += () => calendar.ClaimMissedForVideo(index);
        }
        if (index != calendar.Today) return;

        var highlight = Mark(field, "StarterPack_WindowSingIn");
        if (isAvailable)
            highlight.StartCoroutine(UIKit.Pulse(highlight, step: 0.01f));
    }

    static Rect GetFrame(int index)
    {
        var (row, column) = Math.DivRem(index, DaysPerRow);
        var left = Margin + column * (DayWidth + DayGap);
        var top = Margin + row * (DayHeight + DayGap);
        return new(left, top, DayWidth, DayHeight);
    }
}
