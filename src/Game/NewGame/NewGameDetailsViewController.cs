namespace Verdanova.Game;

/// <summary>How hard the game shall be, and all choices once more before it begins.</summary>
public sealed class NewGameDetailsViewController : WorldScreen
{
    const float Column = 318;

    static readonly (QVGameDifficulty Difficulty, string About)[] choices =
    [
        (QVGameDifficulty.Beginner, "Beginner, in short"),
        (QVGameDifficulty.Normal, "Normal, in short"),
        (QVGameDifficulty.Expert, "Expert, in short"),
    ];

    readonly List<Button> buttons = [];
    QVGameDifficulty difficulty;

    float Left => Width - Margin - Column;

    protected override void Build()
    {
        var world = AppDelegate.currentGame;
        AddGlobe(-0.78f, 0, 1.5f, globe => NewGame.Populate(globe, world.planetName));
        AddText(QVLocalization.stringForKey("GAME DETAILS"), new(Left, 34, Column, 16), 11, QVConstants.QVColorBlueGlow).LetterSpacing = 16;
        UIKit.addImage(Left, 58, 42, 42, Area).Sprite = Assets.Get<Sprite>(world.factionIcon());
        AddText(world.localizedPlanetName(), new(Left + 54, 54, Column - 54, 30), 24);
        AddText(world.localizedFactionName(), new(Left + 54, 84, Column - 54, 16), 12, QVConstants.QVColorBlueGlow);
        UIKit.AddCloseButton(Area, GoBack);

        AddText(QVLocalization.stringForKey("DIFFICULTY"), new(Left, 118, Column, 14), 10, QVConstants.QVColorBlueGlow).LetterSpacing = 16;
        for (var i = 0; i < choices.Length; i++) AddChoice(i);
        Choose(QVGameDifficulty.Normal);

        // The last of what the player has read about his faction.
        var goal = QVGame.factionDescriptions(world.factionID, world.planetName).Split('\n')[^1];
        AddText(WithBlueHead(goal), new(Left, 300, Column, 34), 12, Color.White.WithAlpha(0.85f));
        AddButton(QVLocalization.stringForKey("Begin Game"), new(Left, Height - 58, Column, 34), () => Scenes.Load(NewGame.Begin(difficulty)));
    }

    protected override void GoBack()
    {
        AppDelegate.segueObjectValues["NewGameFactionSelectionViewController.faction"] = AppDelegate.currentGame.factionID;
        Scenes.Load(nameof(NewGameFactionSelectionViewController));
    }

    void AddChoice(int place)
    {
        var (value, about) = choices[place];
        var button = Glass.Button(Area, "");
        button.Node.Name = value.ToString();
        UIKit.setToRect(new(Left, 136 + place * 52, Column, 46), button.Node);
        button.Tapped += () =>
        {
            AppDelegate.audioBlip(true);
            Choose(value);
        };
        AddText(QVLocalization.stringForKey(value.ToString()), new(14, 6, Column - 28, 17), 13, parent: button.Node);
        AddText(QVLocalization.stringForKey(about), new(14, 20, Column - 28, 22), 10, QVConstants.QVColorBlueGlow, parent: button.Node)
            .Alignment = Alignment.MiddleLeft; // one line, or two smaller ones
        buttons.Add(button);
    }

    void Choose(QVGameDifficulty value)
    {
        difficulty = value;
        for (var i = 0; i < choices.Length; i++)
            buttons[i].Node.GetOrAdd<CanvasGroup>().Alpha = choices[i].Difficulty == value ? 1 : 0.6f;
    }
}
