namespace Verdanova.Game;

/// <summary>What is written about a governor, in the popup and on the city's page.</summary>
/// <param name="page">Measured from its upper left corner.</param>
sealed class GovernorSheet(Node page, QVGovernor governor)
{
    const float EmblemSize = 28, RowHeight = 18, TextSize = 13, Gap = 8;

    /// <summary>Where the governor comes from, how good it is, and how far it is to the next level.</summary>
    public void AddLevel(float x, float y, float width)
    {
        var cards = width * 0.65f; // where their number begins
        AddPicture(new(x, y, EmblemSize, EmblemSize), governor.FactionIcon());
        Write(new(x + EmblemSize + Gap, y, cards - EmblemSize - Gap, EmblemSize),
            QVLocalization.stringForKey("Level %@", RKConstants.stringWithRomanNumeral(governor.level)), 18);
        if (governor.ShardsNeededForNextThreshold() is not (> 0 and var needed)) return;
        Write(new(x + cards, y, width - cards, EmblemSize),
            $"{Numbers.Format(governor.ShardsAboveThreshold())} / {Numbers.Format(needed)}", TextSize, Alignment.MiddleRight);
        UIKit.addProgressBar(x, y + EmblemSize + 3, width, 3, page).setProgress(governor.ProgressToNextLevel());
    }

    /// <summary>A life, and below it what comes of it.</summary>
    /// <param name="city">Where the governor is in office, if that is to be said.</param>
    public void AddStory(Rect area, QVCity? city = null)
    {
        var y = area.Y + area.Height;
        if (city != null) AddSign("Icon_Government", QVLocalization.stringForKey("ASSIGNMENT: %@", Label.Escape(city.name)));
        if (governor.HasActivatedPower()) AddSign("Icon_Hurry", governor.PowerDescription());
        AddTalents(area, ref y);
        if (y - area.Y >= 2 * RowHeight) // otherwise it is read in the popup
            UIKit.AddScrollingDescription(page, area with { Height = y - area.Y - Gap }, governor.Biography());

        void AddSign(string icon, string text) => AddRow(area, ref y, icon, QVConstants.QVColorBlueGlow, text);
    }

    /// <summary>Of somebody unknown: only the talents.</summary>
    public void AddLockedMessage(Rect area)
    {
        var y = area.Y + area.Height;
        AddTalents(area, ref y);
        Write(area with { Height = y - area.Y - Gap },
            QVLocalization.stringForKey("This governor has not been unlocked yet."), 16, Alignment.MiddleCenter);
    }

    public Image AddPicture(Rect frame, string sprite)
    {
        var image = UIKit.addImage(frame.X, frame.Y, frame.Width, frame.Height, page);
        image.Sprite = Assets.Get<Sprite>(sprite);
        return image;
    }

    void AddTalents(Rect area, ref float y)
    {
        var (talents, icons) = (governor.EffectList(), governor.EffectIcons());
        for (var i = talents.Count - 1; i >= 0; i--)
        {
            var worth = governor.level > 0 ? governor.Worth(talents[i]) + " " : "";
            AddRow(area, ref y, icons[i].Sprite, icons[i].Color, worth + QVGovernor.EffectName(talents[i]));
        }
    }

    /// <summary>Above the last one.</summary>
    void AddRow(Rect area, ref float y, string icon, Color color, string text)
    {
        y -= RowHeight;
        AddPicture(new(area.X, y + 1, RowHeight - 2, RowHeight - 2), icon).Color = color;
        Write(new(area.X + RowHeight + 5, y, area.Width - RowHeight - 5, RowHeight), text, TextSize);
    }

    void Write(Rect frame, string text, float size, Alignment alignment = Alignment.MiddleLeft) =>
        UIKit.AddText(page, frame, text, size, color: Color.White).Alignment = alignment;
}
