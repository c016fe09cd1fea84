using System.Text.RegularExpressions;

namespace Verdanova.Game;

// The texts about a world, to the left of its globe.
public abstract partial class WorldScreen
{
    protected const float TextWidth = 300;

    /// <summary>The names of the climate values, in the order of <see cref="QVFacilityZone"/>.</summary>
    static readonly string[] conditionNames = ["Temperature", "Pressure", "Oxygen", "Water"];

    /// <summary>Updates the start button after the player has got a world. Null if the screen has no such button.</summary>
    Action? updateStartButton;

    /// <summary>Adds a world's name, the group that it belongs to above, and a sentence about it below.</summary>
    protected void AddTitle(string family, string name, string sentence)
    {
        AddText(family, new(Margin, 34, TextWidth, 16), 11, QVConstants.QVColorBlueGlow).LetterSpacing = 12;
        AddText(name, new(Margin - 2, 48, TextWidth, 56), 44, font: "Montserrat-ExtraLight");
        AddText(sentence, new(Margin, 110, TextWidth, 40), 14, Color.White.WithAlpha(0.85f));
    }

    /// <summary>Adds the temperature, pressure, oxygen, and water of a world, side by side.</summary>
    protected void AddConditions(QVGame world)
    {
        const float ColumnWidth = 84;
        for (var zone = QVFacilityZone.Heat; zone <= QVFacilityZone.Water; zone++)
            AddCondition(world, zone, left: Margin + (int)zone * ColumnWidth, width: ColumnWidth - 6);
    }

    /// <summary>Adds a column for a climate value: its icon and name, the current value, and the player's goal.</summary>
    void AddCondition(QVGame world, QVFacilityZone zone, float left, float width)
    {
        const float Top = 158, IconSize = 12, NameIndent = IconSize + 3;
        var icon = UIKit.addImage(left, Top, IconSize, IconSize, Area);
        icon.Sprite = Assets.Get<Sprite>($"Zone_{(int)zone}");
        icon.Color = QVConstants.QVColorBlueGlow;

        var name = QVLocalization.stringForKey(conditionNames[(int)zone]);
        AddText(name, new(left + NameIndent, Top, width - NameIndent, IconSize), 9, QVConstants.QVColorBlueGlow);
        AddText(zone.Format(world.valueForZone(zone)), new(left, Top + 15, width, 14), 10.5f);

        var goal = Numbers.Format(world.factionGoalStats(zone, world.factionID));
        var goalText = $"{QVLocalization.stringForKey("goal")} {goal}";
        AddText(goalText, new(left, Top + 30, width, 12), 8.5f, Color.White.WithAlpha(0.6f));
    }

    /// <summary>
    /// Adds the button that starts a game on a world. As long as the player doesn't own the world, the button gets it from the
    /// store instead, and a text beside the button says how to unlock it.
    /// </summary>
    /// <param name="product">The ID of the product that unlocks the world.</param>
    protected RKButton AddStartButton(string world, string product, string unlockHint, Action start)
    {
        const float ButtonWidth = 140, HintIndent = ButtonWidth + 12;
        var button = AddButton("", new(Margin, Height - 58, ButtonWidth, 34), OnTapped);
        var title = button.Node.GetInChildren<Label>()!;

        var hintFrame = new Rect(Margin + HintIndent, Height - 62, TextWidth - HintIndent, 42);
        var hint = AddText("", hintFrame, 11, QVConstants.QVColorBlueGlow);
        hint.Alignment = Alignment.MiddleLeft;

        updateStartButton = Update;
        Update();
        return button;

        void OnTapped()
        {
            if (AppDelegate.HasPurchasedPlanet(world))
                start();
            else
                Goods.DeliverIfAvailable(product);
        }

        void Update()
        {
            var isOwned = AppDelegate.HasPurchasedPlanet(world);
            title.Text = QVLocalization.stringForKey(isOwned ? "New Game" : "Get It Free");
            hint.Text = isOwned ? "" : unlockHint;
        }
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
