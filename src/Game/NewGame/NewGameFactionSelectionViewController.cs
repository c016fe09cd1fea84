namespace Verdanova.Game;

/// <summary>
/// The screen on which the player chooses a faction. A character of each faction stands in front of the world as it could become.
/// </summary>
public sealed class NewGameFactionSelectionViewController : WorldScreen
{
    const float HeadlineHeight = 50, FigureWidth = 104, FigureHeight = 165, FigureGap = 20, PaneHeight = 138;
    const float ButtonWidth = 260, ButtonHeight = 34, ButtonMargin = 8, BottomMargin = 10;

    /// <summary>The largest font size of the story and the details.</summary>
    const float TextSize = 12;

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
    float FiguresTop
    {
        get
        {
            const float ContentHeight = FigureHeight + PaneHeight + ButtonMargin + ButtonHeight + BottomMargin;
            var freeHeight = MathF.Max(0, Height - HeadlineHeight - ContentHeight);
            return HeadlineHeight + freeHeight / 2;
        }
    }

    protected override void Build()
    {
        Scenes.Find("Main light")!.LocalAngles = new(158, 0, 0); // lights the world from behind, like a sunrise
        AddGlobe(0, -3.3f, 7, globe => NewGame.PopulateAsIdeal(globe, NewGame.planetName));
        AddHeadline(QVLocalization.stringForKey("SELECT FACTION"), AppDelegate.showFactionBackButton);

        for (var faction = QVFaction.Gaians; faction < QVFaction.Count; faction++)
            AddFigure(faction);
        AddPane();

        var buttonTop = FiguresTop + FigureHeight + PaneHeight + ButtonMargin;
        chooseButton = AddButton("", new((Width - ButtonWidth) / 2, buttonTop, ButtonWidth, ButtonHeight), Choose);
        ShowFaction(NewGame.faction);
    }

    /// <summary>
    /// Adds the pane below the characters. It has two columns: the name and story of a faction, and its details.
    /// </summary>
    void AddPane()
    {
        const float Padding = 14;
        var pane = GlassTheme.AddPanel("About", Area, isOpaque: true);
        var top = FiguresTop + FigureHeight - 1; // without a gap below the characters
        UIKit.setToRect(new(Margin, top, Width - Margin * 2, PaneHeight), pane);
        var columnWidth = pane.width() / 2 - 1.5f * Padding;
        factionName = AddText("", new(Padding, 10, columnWidth, 24), 18, parent: pane);
        story = AddText("", new(Padding, 38, columnWidth, 94), TextSize, parent: pane);
        details = AddText("", new(columnWidth + 2 * Padding, 15, columnWidth, 117), TextSize, parent: pane);
    }

    protected override void GoBack()
    {
        if (!AppDelegate.showFactionBackButton) return;
        Scenes.Load(AppDelegate.fromRandomPlanet ? nameof(RandomPlanetViewController) : nameof(OrbitSelectionViewController));
    }

    /// <summary>Adds the character of a faction to the row. A tap on it shows the faction.</summary>
    void AddFigure(QVFaction faction)
    {
        const float ColumnWidth = FigureWidth + FigureGap, RowWidth = (int)QVFaction.Count * ColumnWidth;
        var rowLeft = (Width - RowWidth) / 2;
        var left = rowLeft + (int)faction * ColumnWidth + FigureGap / 2;
        var view = UIKit.addIconButton(left, FiguresTop, FigureWidth, FigureHeight, Area);
        view.Name = faction.ToString();
        var portrait = view.Get<Image>()!;
        portrait.Sprite = Assets.Get<Sprite>($"FactionCharacter_{(int)faction}");
        view.Get<RKButton>()!.Tapped += () => ShowFaction(faction);
        portraits.Add(portrait);
    }

    /// <summary>Selects a faction, and shows its name, its story, and its details.</summary>
    void ShowFaction(QVFaction faction)
    {
        NewGame.faction = faction;
        for (var i = 0; i < portraits.Count; i++)
            portraits[i].Color = i == (int)faction ? Color.White : dimmedColor;

        factionName.Text = QVLocalization.stringForKey(QVGame.factionNames()[(int)faction]);
        chooseButton.Node.GetInChildren<Label>()!.Text = QVLocalization.stringForKey(buttonTitles[(int)faction]);

        // The text consists of the story, an empty line, a heading, and one line for each detail about the faction.
        const int FirstDetail = 3;
        var lines = QVGame.factionDescriptions(faction, NewGame.planetName).Split('\n');
        story.Text = lines[0];
        details.Text = string.Join('\n', lines[FirstDetail..].Select(HighlightTopic));
        MatchTextSizes();
    }

    /// <summary>Gives the story and the details the largest font size at which both fit.</summary>
    void MatchTextSizes()
    {
        story.BestFitMax = TextSize;
        details.BestFitMax = TextSize;
        var commonSize = Math.Min(story.FittedSize, details.FittedSize);
        story.BestFitMax = commonSize;
        details.BestFitMax = commonSize;
    }

    void Choose()
    {
        NewGame.ChooseFaction(NewGame.faction);
        Scenes.Load(nameof(NewGameDetailsViewController));
    }
}
