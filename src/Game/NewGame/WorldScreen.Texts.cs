using System.Text.RegularExpressions;

namespace Verdanova.Game;

// What is said about a world at the left, beside its globe.
public abstract partial class WorldScreen
{
    protected const float TextWidth = 300;

    protected void AddTitle(string family, string name, string sentence)
    {
        AddText(family, new(Margin, 34, TextWidth, 16), 11, QVConstants.QVColorBlueGlow).LetterSpacing = 12;
        AddText(name, new(Margin - 2, 48, TextWidth, 56), 44, font: "Montserrat-ExtraLight");
        AddText(sentence, new(Margin, 110, TextWidth, 40), 14, Color.White.WithAlpha(0.85f));
    }

    /// <summary>Heat, air, oxygen and water.</summary>
    protected void AddConditions(QVGame world)
    {
        (double Amount, string Unit)[] values =
            [(world.heat(), " mK"), (world.airPressure, " Pa"), (world.oxygenContent, " ppm"), (world.seaLevel(), " cm")];
        const float width = 84;
        for (var i = 0; i < values.Length; i++)
        {
            var icon = UIKit.addImage(Margin + i * width, 162, 14, 14, Area);
            (icon.Sprite, icon.Color) = (Assets.Get<Sprite>($"Zone_{i}"), QVConstants.QVColorBlueGlow);
            AddText(Numbers.Shown(values[i].Amount) + QVLocalization.stringForKey(values[i].Unit), new(Margin + i * width, 179, width - 6, 14), 10.5f);
        }
    }

    /// <summary>A button that may be closed to the player, and beside it what would open it.</summary>
    protected (RKButton Button, Label Condition) AddEntrance(string title, Action tapped)
    {
        var button = AddButton(title, new(Margin, Height - 58, 140, 34), tapped);
        var condition = AddText("", new(Margin + 152, Height - 62, TextWidth - 152, 42), 11, QVConstants.QVColorBlueGlow);
        condition.Alignment = Alignment.MiddleLeft;
        return (button, condition);
    }

    /// <summary>One of the lines that tell about a faction: what it is about, a colon, and what there is to say.</summary>
    protected static string WithBlueHead(string line) => Head().Replace(line.TrimStart('-', '—', ' '), "<color=#81CDFF>$&</color>");

    [GeneratedRegex("^[^:：]+[:：]")]
    private static partial Regex Head();
}
