namespace Verdanova.Game;

/// <summary>Adds information about a governor to a view. Used by the governor's popup and by the page of a city.</summary>
/// <param name="page">The view to which everything is added. Frames are measured from its upper-left corner.</param>
sealed class GovernorSheet(Node page, QVGovernor governor)
{
    const float EmblemSize = 28, RowHeight = 18, TextSize = 13, Gap = 8;

    /// <summary>Adds the governor's faction, level, and progress to the next level.</summary>
    public void AddLevel(float x, float y, float width)
    {
        var cards = width * 0.65f; // the offset of the number of cards
        AddPicture(new(x, y, EmblemSize, EmblemSize), governor.FactionIcon());
        AddText(new(x + EmblemSize + Gap, y, cards - EmblemSize - Gap, EmblemSize),
            QVLocalization.stringForKey("Level %@", RKConstants.stringWithRomanNumeral(governor.level)), 18);
        if (governor.ShardsNeededForNextThreshold() is not (> 0 and var needed)) return;

        AddText(new(x + cards, y, width - cards, EmblemSize),
            $"{Numbers.Format(governor.ShardsAboveThreshold())} / {Numbers.Format(needed)}", TextSize, Alignment.MiddleRight);
        UIKit.addProgressBar(x, y + EmblemSize + 3, width, 3, page).setProgress(governor.ProgressToNextLevel());
    }

    /// <summary>Adds the governor's biography and, below it, the talents, the power, and the assignment.</summary>
    /// <param name="city">The city to name as the governor's assignment, or null to leave the assignment out.</param>
    public void AddDetails(Rect area, QVCity? city = null)
    {
        var y = area.Y + area.Height;
        if (city != null)
            AddSign("Icon_Government", QVLocalization.stringForKey("ASSIGNMENT: %@", Label.Escape(city.name)));
        if (governor.HasActivatedPower())
            AddSign("Icon_Hurry", governor.PowerDescription());
        AddTalents(area, ref y);
        if (y - area.Y >= 2 * RowHeight) // if there is less space, only the popup shows the biography
            UIKit.AddScrollingDescription(page, area with { Height = y - area.Y - Gap }, governor.Biography());

        void AddSign(string icon, string text) => AddRow(area, ref y, icon, QVConstants.QVColorBlueGlow, text);
    }

    /// <summary>Adds the talents of a locked governor, and a text that says that the governor is locked.</summary>
    public void AddLockedMessage(Rect area)
    {
        var y = area.Y + area.Height;
        AddTalents(area, ref y);
        AddText(area with { Height = y - area.Y - Gap },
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
        var talents = governor.EffectList();
        var icons = governor.EffectIcons();
        for (var i = talents.Count - 1; i >= 0; i--)
        {
            var talentValue = governor.level > 0 ? governor.FormatEffect(talents[i]) + " " : "";
            AddRow(area, ref y, icons[i].Sprite, icons[i].Color, talentValue + QVGovernor.EffectName(talents[i]));
        }
    }

    /// <summary>Adds a row that ends at <paramref name="y"/>, and moves <paramref name="y"/> to the top of the row.</summary>
    void AddRow(Rect area, ref float y, string icon, Color color, string text)
    {
        y -= RowHeight;
        AddPicture(new(area.X, y + 1, RowHeight - 2, RowHeight - 2), icon).Color = color;
        AddText(new(area.X + RowHeight + 5, y, area.Width - RowHeight - 5, RowHeight), text, TextSize);
    }

    void AddText(Rect frame, string text, float size, Alignment alignment = Alignment.MiddleLeft) =>
        UIKit.AddText(page, frame, text, size, color: Color.White).Alignment = alignment;
}
