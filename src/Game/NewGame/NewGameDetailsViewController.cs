namespace Verdanova.Game;

/// <summary>
/// The last screen before a new game. The player chooses the difficulty and the kind of life, and sees the earlier choices.
/// </summary>
public sealed class NewGameDetailsViewController : WorldScreen
{
    const float ColumnWidth = 318, Gap = 5;

    /// <summary>The name of the view that highlights a card.</summary>
    const string HighlightName = "Chosen";

    static readonly QVGameDifficulty[] difficulties =
        [QVGameDifficulty.Beginner, QVGameDifficulty.Normal, QVGameDifficulty.Expert];

    /// <summary>The left edge of the column with all texts and controls, which is on the right side of the screen.</summary>
    float Left => Width - Margin - ColumnWidth;

    protected override void Build()
    {
        var world = AppDelegate.currentGame;
        AddGlobe(-GlobeX, 0, GlobeScale, globe => NewGame.Populate(globe, world.planetName));
        AddEarlierChoices(world);
        UIKit.AddCloseButton(Area, GoBack);

        AddDifficulties();
        AddKindsOfLife();
        AddButton(QVLocalization.stringForKey("Begin Game"), new(Left, Height - 50, ColumnWidth, 34),
            () => Scenes.Load(NewGame.Begin(NewGame.difficulty, NewGame.isUsingBiospheres)));
    }

    /// <summary>Adds the world and the faction that the player has chosen, and how to win with this faction.</summary>
    void AddEarlierChoices(QVGame world)
    {
        const float IconSize = 42, TextIndent = IconSize + 12, TextWidth = ColumnWidth - TextIndent;
        AddHeading(QVLocalization.stringForKey("GAME DETAILS"), 24);
        UIKit.addImage(Left, 46, IconSize, IconSize, Area).Sprite = Assets.Get<Sprite>(world.factionIcon());
        AddText(world.localizedPlanetName(), new(Left + TextIndent, 42, TextWidth, 30), 24);
        AddText(world.localizedFactionName(), new(Left + TextIndent, 72, TextWidth, 16), 12, QVConstants.QVColorBlueGlow);
        AddText(HighlightTopic(world.VictoryGoal()), new(Left, 94, ColumnWidth, 28), 11, Color.White.WithAlpha(0.85f));
    }

    void AddDifficulties()
    {
        const float Top = 130, CardsTop = Top + 15, CardHeight = 37;
        AddHeading(QVLocalization.stringForKey("DIFFICULTY"), Top);
        AddCards([.. difficulties.Select(CreateCard)], Array.IndexOf(difficulties, NewGame.difficulty));

        Card CreateCard(QVGameDifficulty difficulty, int index)
        {
            var frame = new Rect(Left, CardsTop + index * (CardHeight + Gap), ColumnWidth, CardHeight);
            return new(difficulty.ToString(), frame, () => NewGame.difficulty = difficulty);
        }
    }

    void AddKindsOfLife()
    {
        const float Top = 276, CardsTop = Top + 15, CardWidth = (ColumnWidth - Gap) / 2, CardHeight = 49;
        AddHeading(QVLocalization.stringForKey("LIFE"), Top);
        var left = new Rect(Left, CardsTop, CardWidth, CardHeight);
        var right = left with { X = Left + CardWidth + Gap };
        AddCards(
        [
            new("Biomass", left, () => NewGame.isUsingBiospheres = false),
            new("Biosphere", right, () => NewGame.isUsingBiospheres = true),
        ], NewGame.isUsingBiospheres ? 1 : 0);
    }

    protected override void GoBack() => Scenes.Load(nameof(NewGameFactionSelectionViewController));

    void AddHeading(string text, float y) =>
        AddText(text, new(Left, y, ColumnWidth, 14), 10, QVConstants.QVColorBlueGlow).LetterSpacing = 16;

    /// <param name="Name">
    /// The localization key of the title, and the name of the view. The key of the description is the same name, followed by ",
    /// in short".
    /// </param>
    readonly record struct Card(string Name, Rect Frame, Action Choose);

    /// <summary>Adds cards, exactly one of which is selected and highlighted at any time.</summary>
    void AddCards(Card[] cards, int selectedIndex)
    {
        var buttons = Array.ConvertAll(cards, AddCard);
        foreach (var (card, button) in cards.Zip(buttons))
        {
            button.Tapped += () =>
            {
                UIKit.PlayTapSound(endsLesson: true);
                Select(card, button);
            };
        }
        Select(cards[selectedIndex], buttons[selectedIndex]);

        void Select(Card card, Button selectedButton)
        {
            card.Choose();
            foreach (var button in buttons)
                button.Node.Find(HighlightName)!.Active = button == selectedButton;
        }
    }

    /// <summary>Adds a button with a title and a description. Its highlight is visible while the card is selected.</summary>
    Button AddCard(Card card)
    {
        const float TextMargin = 12;
        var button = GlassTheme.AddButton(Area, "");
        button.Node.Name = card.Name;
        UIKit.setToRect(card.Frame, button.Node);

        var highlight = UIKit.addImage(0, 0, card.Frame.Width, card.Frame.Height, button.Node);
        highlight.Node.Name = HighlightName;
        highlight.Sprite = Assets.Get<Sprite>("StarterPack_WindowSingIn");
        highlight.Style = ImageStyle.Sliced;
        highlight.KeepsAspect = false;
        highlight.IsHitTestVisible = false;

        var textWidth = card.Frame.Width - 2 * TextMargin;
        AddText(QVLocalization.stringForKey(card.Name), new(TextMargin, 4, textWidth, 16), 12, parent: button.Node);

        var descriptionFrame = new Rect(TextMargin, 18, textWidth, card.Frame.Height - 22);
        var description = AddText(QVLocalization.stringForKey($"{card.Name}, in short"), descriptionFrame, 10,
            QVConstants.QVColorBlueGlow, parent: button.Node);
        description.Alignment = Alignment.MiddleLeft; // fits one line, or two in a smaller font
        return button;
    }
}
