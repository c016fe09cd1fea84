namespace Verdanova.Game;

/// <summary>
/// The screen on which the player chooses a faction. A character of each faction stands in front of the world as it could become.
/// </summary>
public sealed class NewGameFactionSelectionViewController : WorldScreen
{
    const float FigureWidth = 104, FigureHeight = 165, PaneHeight = 138, ButtonHeight = 34, TextSize = 12;

    static readonly string[] buttonTitles =
        ["Choose the Gaians", "Choose the Rodedovoders", "Choose the UNSA", "Choose Horizon", "Choose the FFI"];
    static readonly Color dimmedColor = new(0.58f, 0.62f, 0.7f);

    readonly List<Image> portraits = [];
    Label factionName = null!, story = null!, details = null!;
    RKButton chooseButton = null!;

    /// <summary>
    /// The distance from the top of the screen to the characters. On tall screens, everything below the headline is centered
    /// vertically.
    /// </summary>
    float FiguresTop => 50 + MathF.Max(0, Height - 50 - FigureHeight - PaneHeight - ButtonHeight - 18) / 2;

    protected override void Build()
    {
        Scenes.Find("Main light")!.LocalAngles = new(158, 0, 0); // lights the world from behind, like a sunrise
        AddGlobe(0, -3.3f, 7, globe => NewGame.PopulateAsIdeal(globe, NewGame.planetName));
        AddHeadline(QVLocalization.stringForKey("SELECT FACTION"), AppDelegate.showFactionBackButton);

        for (var i = QVFaction.Gaians; i < QVFaction.Count; i++)
            AddFigure(i);

        AddPane();
        chooseButton = AddButton("", new(Width / 2 - 130, FiguresTop + FigureHeight + PaneHeight + 8, 260, ButtonHeight), Choose);
        ShowFaction(NewGame.faction);
    }

    /// <summary>
    /// Adds the pane below the characters. It has two columns: the name and story of a faction, and its details.
    /// </summary>
    void AddPane()
    {
        const float Padding = 14;
        var pane = GlassTheme.AddPanel("About", Area, isOpaque: true);
        UIKit.setToRect(new(Margin, FiguresTop + FigureHeight - 1, Width - Margin * 2, PaneHeight), pane);
        var columnWidth = pane.width() / 2 - 1.5f * Padding;
        factionName = AddText("", new(Padding, 10, columnWidth, 24), 18, parent: pane);
        story = AddText("", new(Padding, 38, columnWidth, 94), TextSize, parent: pane);
        details = AddText("", new(columnWidth + 2 * Padding, 15, columnWidth, 117), TextSize, parent: pane);
    }

    protected override void GoBack()
    {
        if (AppDelegate.showFactionBackButton)
            Scenes.Load(AppDelegate.fromRandomPlanet ? nameof(RandomPlanetViewController) : nameof(OrbitSelectionViewController));
    }

    void AddFigure(QVFaction faction)
    {
        var x = Width / 2 + ((int)faction - (int)QVFaction.Count / 2f) * (FigureWidth + 20) + 10;
        var view = UIKit.addIconButton(x, FiguresTop, FigureWidth, FigureHeight, Area);
        view.Name = faction.ToString();
        var portrait = view.Get<Image>()!;
        portrait.Sprite = Assets.Get<Sprite>($"FactionCharacter_{(int)faction}");
        view.Get<RKButton>()!.Tapped += () => ShowFaction(faction);
        portraits.Add(portrait);
    }

    void ShowFaction(QVFaction faction)
    {
        NewGame.faction = faction;
        for (var i = 0; i < portraits.Count; i++)
            portraits[i].Color = i == (int)faction ? Color.White : dimmedColor;
        factionName.Text = QVLocalization.stringForKey(QVGame.factionNames()[(int)faction]);

        // The text consists of the story, an empty line, a heading, and one line for each detail about the faction.
        var lines = QVGame.factionDescriptions(faction, NewGame.planetName).Split('\n');
        story.Text = lines[0];
        details.Text = string.Join('\n', lines[3..].Select(HighlightHeading));
        story.BestFitMax = details.BestFitMax = TextSize;
        story.BestFitMax = details.BestFitMax = Math.Min(story.FittedSize, details.FittedSize);

        chooseButton.Node.GetInChildren<Label>()!.Text = QVLocalization.stringForKey(buttonTitles[(int)faction]);
    }

    void Choose()
    {
        NewGame.ChooseFaction(NewGame.faction);
        Scenes.Load(nameof(NewGameDetailsViewController));
    }
}
