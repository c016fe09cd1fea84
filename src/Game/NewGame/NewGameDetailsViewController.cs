namespace Verdanova.Game;

/// <summary>
/// The last screen before a new game. The player chooses the difficulty and the kind of life, and sees the earlier choices.
/// </summary>
public sealed class NewGameDetailsViewController : WorldScreen
{
    const float Column = 318, Gap = 5;

    static readonly QVGameDifficulty[] difficulties = [QVGameDifficulty.Beginner, QVGameDifficulty.Normal,
        QVGameDifficulty.Expert];

    float Left => Width - Margin - Column;

    protected override void Build()
    {
        var world = AppDelegate.currentGame;
        AddGlobe(-0.78f, 0, 1.5f, globe => NewGame.Populate(globe, world.planetName));
        AddHead(QVLocalization.stringForKey("GAME DETAILS"), 24);
        UIKit.addImage(Left, 46, 42, 42, Area).Sprite = Assets.Get<Sprite>(world.factionIcon());
        AddText(world.localizedPlanetName(), new(Left + 54, 42, Column - 54, 30), 24);
        AddText(world.localizedFactionName(), new(Left + 54, 72, Column - 54, 16), 12, QVConstants.QVColorBlueGlow);
        AddText(HighlightHeading(world.VictoryGoal()), new(Left, 94, Column, 28), 11, Color.White.WithAlpha(0.85f));
        UIKit.AddCloseButton(Area, GoBack);

        AddHead(QVLocalization.stringForKey("DIFFICULTY"), 130);
        AddChoice([.. difficulties.Select((choice, index) => new Card(choice.ToString(),
            new(Left, 145 + index * (37 + Gap), Column, 37), () => NewGame.difficulty = choice))],
            Array.IndexOf(difficulties, NewGame.difficulty));
        AddHead(QVLocalization.stringForKey("LIFE"), 276);
        const float half = (Column - Gap) / 2;
        AddChoice(
        [
            new("Biomass", new(Left, 291, half, 49), () => NewGame.isUsingBiospheres = false),
            new("Biosphere", new(Left + half + Gap, 291, half, 49), () => NewGame.isUsingBiospheres = true),
        ], NewGame.isUsingBiospheres ? 1 : 0);
        AddButton(QVLocalization.stringForKey("Begin Game"), new(Left, Height - 50, Column, 34),
            () => Scenes.Load(NewGame.Begin(NewGame.difficulty, NewGame.isUsingBiospheres)));
    }

    protected override void GoBack() => Scenes.Load(nameof(NewGameFactionSelectionViewController));

    void AddHead(string text, float y) =>
        AddText(text, new(Left, y, Column, 14), 10, QVConstants.QVColorBlueGlow).LetterSpacing = 16;

    /// <param name="Name">
    /// The localization key of the title, and the name of the view. The key of the description is the same name, followed by ",
    /// in short".
    /// </param>
    readonly record struct Card(string Name, Rect Frame, Action Take);

    /// <summary>Adds cards, exactly one of which is selected and highlighted at any time.</summary>
    void AddChoice(Card[] cards, int first)
    {
        var buttons = Array.ConvertAll(cards, AddCard);
        for (var i = 0; i < cards.Length; i++)
        {
            var index = i;
            buttons[i].Tapped += () =>
            {
                AppDelegate.audioBlip(true);
                Take(index);
            };
        }
        Take(first);

        void Take(int index)
        {
            cards[index].Take();
            for (var i = 0; i < buttons.Length; i++)
                buttons[i].Node.Find("Chosen")!.Active = i == index;
        }
    }

    Button AddCard(Card card)
    {
        var button = GlassTheme.Button(Area, "");
        button.Node.Name = card.Name;
        UIKit.setToRect(card.Frame, button.Node);
        var mark = UIKit.addImage(0, 0, card.Frame.Width, card.Frame.Height, button.Node);
        mark.Node.Name = "Chosen";
        mark.Sprite = Assets.Get<Sprite>("StarterPack_WindowSingIn");
        mark.Style = ImageStyle.Sliced;
        mark.KeepsAspect = false;
        mark.IsHitTestVisible = false;
        var width = card.Frame.Width - 24;
        AddText(QVLocalization.stringForKey(card.Name), new(12, 4, width, 16), 12, parent: button.Node);
        AddText(QVLocalization.stringForKey($"{card.Name}, in short"), new(12, 18, width, card.Frame.Height - 22), 10,
            QVConstants.QVColorBlueGlow, parent: button.Node)
                .Alignment = Alignment.MiddleLeft; // fits one line, or two in a smaller font
        return button;
    }
}
