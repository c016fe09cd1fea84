using System.Text.RegularExpressions;

namespace Verdanova.Game;

// The texts about a world, to the left of its globe.
public abstract partial class WorldScreen
{
    protected const float TextWidth = 300;

    Action? updateStartButton;

    protected void AddTitle(string family, string name, string sentence)
    {
        AddText(family, new(Margin, 34, TextWidth, 16), 11, QVConstants.QVColorBlueGlow).LetterSpacing = 12;
        AddText(name, new(Margin - 2, 48, TextWidth, 56), 44, font: "Montserrat-ExtraLight");
        AddText(sentence, new(Margin, 110, TextWidth, 40), 14, Color.White.WithAlpha(0.85f));
    }

    /// <summary>Adds the temperature, pressure, oxygen, and water of a world, each with its current value and its goal.</summary>
    protected void AddConditions(QVGame world)
    {
        const float Top = 158, IconSize = 12, ColumnWidth = 84, TextWidth = ColumnWidth - 6;
        string[] names = ["Temperature", "Pressure", "Oxygen", "Water"];
        for (var zone = QVFacilityZone.Heat; zone <= QVFacilityZone.Water; zone++)
        {
            var left = Margin + (int)zone * ColumnWidth;
            var icon = UIKit.addImage(left, Top, IconSize, IconSize, Area);
            icon.Sprite = Assets.Get<Sprite>($"Zone_{(int)zone}");
            icon.Color = QVConstants.QVColorBlueGlow;
            var nameFrame = new Rect(left + IconSize + 3, Top, TextWidth - IconSize - 3, IconSize);
            AddText(QVLocalization.stringForKey(names[(int)zone]), nameFrame, 9, QVConstants.QVColorBlueGlow);

            AddText(zone.Format(world.valueForZone(zone)), new(left, Top + 15, TextWidth, 14), 10.5f);

            var goal = Numbers.Format(world.factionGoalStats(zone, world.factionID));
            var goalText = $"{QVLocalization.stringForKey("goal")} {goal}";
            AddText(goalText, new(left, Top + 30, TextWidth, 12), 8.5f, Color.White.WithAlpha(0.6f));
        }
    }

    /// <summary>
    /// Adds the button that starts a game on a world. As long as the player doesn't own the world, the button gets it from the
    /// store instead, and a text beside the button says how to unlock it.
    /// </summary>
    /// <param name="product">The ID of the product that unlocks the world.</param>
    protected RKButton AddStartButton(string world, string product, string unlockHint, Action start)
    {
        var button = AddButton("", new(Margin, Height - 58, 140, 34), () =>
        {
            if (AppDelegate.HasPurchasedPlanet(world))
                start();
            else
                Goods.DeliverIfAvailable(product);
        });

        var condition = AddText("", new(Margin + 152, Height - 62, TextWidth - 152, 42), 11, QVConstants.QVColorBlueGlow);
        condition.Alignment = Alignment.MiddleLeft;

        updateStartButton = () =>
        {
            var isOpen = AppDelegate.HasPurchasedPlanet(world);
            button.Node.GetInChildren<Label>()!.Text = QVLocalization.stringForKey(isOpen ? "New Game" : "Get It Free");
            condition.Text = isOpen ? "" : unlockHint;
        };
        updateForPurchase();
        return button;
    }

    public void updateForPurchase() => updateStartButton?.Invoke();

    /// <summary>
    /// Highlights the topic of a line, which ends with the first colon, and removes the dashes before it. Used for the details of
    /// factions.
    /// </summary>
    protected static string HighlightTopic(string line) =>
        TopicPattern().Replace(line.TrimStart('-', '—', ' '), "<color=#81CDFF>$&</color>");

    [GeneratedRegex("^[^:：]+[:：]")]
    private static partial Regex TopicPattern();
}
