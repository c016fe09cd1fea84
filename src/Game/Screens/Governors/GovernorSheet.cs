namespace Verdanova.Game;

/// <summary>Adds information about a governor to a view. Used by the governor's popup and by the page of a city.</summary>
/// <param name="page">The view to which everything is added. Frames are measured from its upper-left corner.</param>
sealed class GovernorSheet(Node page, QVGovernor governor)
{
    /// <summary>A line of text with an icon in front of it.</summary>
    readonly record struct Row(string Icon, Color IconColor, string Text);

    const float RowHeight = 18, TextSize = 13, Gap = 8;

    /// <summary>Adds the governor's faction and level and, if there is a next level, the progress toward it.</summary>
    public void AddLevel(float x, float y, float width)
    {
        const float EmblemSize = 28, BarGap = 3, BarThickness = 3;
        var levelLeft = EmblemSize + Gap;
        var cardsLeft = width * 0.65f;

        AddPicture(new(x, y, EmblemSize, EmblemSize), governor.FactionIcon());
        var level = RKConstants.stringWithRomanNumeral(governor.level);
        var levelFrame = new Rect(x + levelLeft, y, cardsLeft - levelLeft, EmblemSize);
        AddText(levelFrame, QVLocalization.stringForKey("Level %@", level), 18);

        var neededCards = governor.ShardsNeededForNextThreshold();
        if (neededCards <= 0) return;

        var cards = $"{Numbers.Format(governor.ShardsAboveThreshold())} / {Numbers.Format(neededCards)}";
        AddText(new(x + cardsLeft, y, width - cardsLeft, EmblemSize), cards, TextSize, Alignment.MiddleRight);
        var bar = UIKit.addProgressBar(x, y + EmblemSize + BarGap, width, BarThickness, page);
        bar.setProgress(governor.ProgressToNextLevel());
    }

    /// <summary>Adds the governor's biography and, below it, the talents, the power, and the assignment.</summary>
    /// <param name="city">The city to name as the governor's assignment, or null to leave the assignment out.</param>
    public void AddDetails(Rect area, QVCity? city = null)
    {
        var rows = ListTalents();
        if (governor.HasActivatedPower())
            rows.Add(new("Icon_Hurry", QVConstants.QVColorBlueGlow, governor.PowerDescription()));
        if (city != null)
        {
            var assignment = QVLocalization.stringForKey("ASSIGNMENT: %@", Label.Escape(city.name));
            rows.Add(new("Icon_Government", QVConstants.QVColorBlueGlow, assignment));
        }

        var areaAbove = AddRowsAtBottom(area, rows);
        var hasRoomForBiography = areaAbove.Height >= 2 * RowHeight; // if there is less space, only the popup shows it
        if (hasRoomForBiography)
            UIKit.AddScrollingDescription(page, areaAbove with { Height = areaAbove.Height - Gap }, governor.Biography());
    }

    /// <summary>Adds the talents of a locked governor, and a text that says that the governor is locked.</summary>
    public void AddLockedMessage(Rect area)
    {
        var areaAbove = AddRowsAtBottom(area, ListTalents());
        var text = QVLocalization.stringForKey("This governor has not been unlocked yet.");
        AddText(areaAbove with { Height = areaAbove.Height - Gap }, text, 16, Alignment.MiddleCenter);
    }

    public Image AddPicture(Rect frame, string sprite)
    {
        var image = UIKit.addImage(frame.X, frame.Y, frame.Width, frame.Height, page);
        image.Sprite = Assets.Get<Sprite>(sprite);
        return image;
    }

    /// <summary>Returns a row for each talent. The rows of a locked governor don't say how strong the talents are.</summary>
    List<Row> ListTalents()
    {
        var talents = governor.EffectList();
        var icons = governor.EffectIcons();
        var rows = new List<Row>();
        for (var i = 0; i < talents.Count; i++)
        {
            var strength = governor.level > 0 ? governor.FormatEffect(talents[i]) + " " : "";
            rows.Add(new(icons[i].Sprite, icons[i].Color, strength + QVGovernor.EffectName(talents[i])));
        }
        return rows;
    }

    /// <summary>Adds rows at the bottom of an area. Returns the part of the area above them.</summary>
    Rect AddRowsAtBottom(Rect area, List<Row> rows)
    {
        var top = area.Y + area.Height;
        for (var i = rows.Count - 1; i >= 0; i--)
        {
            top -= RowHeight;
            AddRow(area with { Y = top, Height = RowHeight }, rows[i]);
        }
        return area with { Height = top - area.Y };
    }

    void AddRow(Rect frame, Row row)
    {
        const float IconSize = RowHeight - 2, TextLeft = RowHeight + 5;
        AddPicture(new(frame.X, frame.Y + 1, IconSize, IconSize), row.Icon).Color = row.IconColor;
        AddText(frame with { X = frame.X + TextLeft, Width = frame.Width - TextLeft }, row.Text, TextSize);
    }

    void AddText(Rect frame, string text, float size, Alignment alignment = Alignment.MiddleLeft) =>
        UIKit.AddText(page, frame, text, size, color: Color.White).Alignment = alignment;
}
