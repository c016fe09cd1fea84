using System.Numerics;

namespace Verdanova.Game;

// The texts on a picture.
public sealed partial class PhotoMode
{
    const float EdgeMargin = 14;

    QVGame World => currentGame;

    public void LeftPanelInfo()
    {
        List<string> lines =
        [
            .. DescribeWorld(),
            .. CreateHeading("STATISTICS"),
            .. ListClimateValues(),
            .. CreateSection("CULTURE",
            [
                .. DescribeCulture("ECONOMY - %@", World.economy, "Industrial", "Ecological"),
                .. DescribeCulture("ECO-POLICY - %@", World.environmentalism, "Transformation", "Conservation"),
                .. DescribeCulture("POLITICS - %@", World.politics, "Plutocracy", "Democracy"),
                .. DescribeCulture("VALUES - %@", World.values, "Knowledge", "Wealth"),
            ]),
        ];

        if (World.isUsingBiospheres)
        {
            lines.AddRange(CreateHeading("BIOSPHERE"));
            lines.Add(Translate("AQUATIC - %lu species", CountSpecies(QVOrganismTerrainType.Sea)));
            lines.Add(Translate("TERRESTRIAL - %lu species", CountSpecies(QVOrganismTerrainType.Land)));
        }
        if (World.orbit.hasBuiltAnySatellites())
        {
            lines.AddRange(CreateHeading("SATELLITES"));
            lines.AddRange(ListSatellites());
        }
        AddPanel("LeftInfo", lines, Alignment.UpperLeft);
    }

    string[] DescribeWorld() =>
    [
        Format(20, World.localizedPlanetName().InCapitals()),
        Translate("%d (Mission Year %d)",
            QVGame.FormatYear(World.currentYear()), Numbers.ToInvariantString(World.missionYear())),
        World.localizedFactionName(),
        Translate("Population %@", Numbers.Format(World.population())),
        QVLocalization.JoinWithSpace(Translate(GetProgressCaption()), Numbers.FormatPercent(World.independence * 100)),
        Translate(World.habitabilityDesc()),
    ];

    List<string> ListClimateValues()
    {
        List<string> lines =
        [
            Translate("TEMPERATURE - %@ K", Numbers.Format(World.heat() / 1000)),
            Translate("AIR PRESSURE - %@ Pa", Numbers.Format(World.airPressure)),
            Translate("OXYGEN - %@ ppm", Numbers.Format(World.oxygenContent)),
            Translate("SEA LEVEL - %@ cm", Numbers.Format(World.seaLevel())),
        ];
        if (!World.isUsingBiospheres)
            lines.Add(Translate("BIOMASS - %@ Mt", Numbers.Format(World.biomass)));
        return lines;
    }

    /// <summary>Returns the people's opinion on a topic, or no line if they are undecided.</summary>
    static string[] DescribeCulture(string topic, double value, string left, string right)
    {
        var isUndecided = Math.Abs(value) < CultureAspect.Step / 2;
        return isUndecided ? [] : [Translate(topic, Translate(value > 0 ? left : right))];
    }

    string CountSpecies(QVOrganismTerrainType terrain) =>
        Numbers.Format(World.biosphere.allOrganismsForTerrain(terrain, includeNativeSpecies: true).Count);

    IEnumerable<string> ListSatellites()
    {
        for (QVSatelliteType type = 0; type < QVSatelliteType.Count; type++)
        {
            if (World.orbit.hasBuiltSatelliteOfType(type))
                yield return Translate(QVOrbit.FindTexts(type)!.Name);
        }
    }

    public void RightPanelInfo()
    {
        List<string> lines =
        [
            .. CreateSection("CITIES",
                World.allCitiesAndMoons(true)
                    .Select(static city => Translate("%@ - pop. %@", city.name, Numbers.Format(city.population)))),
            .. CreateSection("OUTPOSTS", World.outposts.Select(static outpost => Label.Escape(outpost.name))),
            .. CreateSection("Villages", World.natives.villages.Select(static village => Label.Escape(village.name))),
        ];
        if (lines.Count > 0)
            AddPanel("RightInfo", lines[1..], Alignment.UpperRight);
    }

    /// <summary>Returns the localization key of the caption for the progress toward this world's goal.</summary>
    string GetProgressCaption() => World.planetName switch
    {
        "Earth" => "Unification Achieved:",
        "Lethe" => "Plague Cured:",
        _ => World.isTrappistWorld() ? "Victory Achieved:" : "Independence Achieved:",
    };

    static string Translate(string key, params string[] values) => QVLocalization.stringForKey(key, values);

    static string Format(float size, string text) =>
        $"<size={Numbers.ToInvariantString(size)}>{Label.Colored(text, QVConstants.QVColorBlueGlow)}</size>";

    static IEnumerable<string> CreateSection(string title, IEnumerable<string> lines) =>
        lines.Any() ? [.. CreateHeading(title), .. lines] : [];

    static string[] CreateHeading(string title) => ["", Format(12, Translate(title).InCapitals())];

    /// <summary>
    /// Adds lines of text along one side of the picture. The text is scaled down if it is too tall. It is also scaled down if it
    /// would cover the globe, but then not below 75%.
    /// </summary>
    void AddPanel(string name, List<string> lines, Alignment alignment)
    {
        const float TagHeight = 22, GlobeWidth = 380, MinScale = 0.75f;
        var isOnRight = alignment == Alignment.UpperRight;
        DarkenSide(isOnRight);
        var label = AddCaption(name, string.Join('\n', lines), alignment);
        var view = label.Node;

        var availableHeight = view.height() - TagHeight;
        var availableWidth = (view.width() - GlobeWidth) / 2; // the space on one side of the globe
        var scaleForHeight = availableHeight / label.PreferredHeight;
        var scaleForWidth = Math.Clamp(availableWidth / label.PreferredWidth, MinScale, 1);
        var scale = Math.Min(scaleForHeight, scaleForWidth);
        view.LocalScale = new(scale);
        if (isOnRight)
            view.setLeft(view.left() + view.width() * (1 - scale)); // keeps the right edge in place
    }

    /// <summary>Adds a text that can fill the whole picture, except for a margin.</summary>
    Label AddCaption(string name, string text, Alignment alignment)
    {
        var room = screenCanvas!.Node.Box.Size - new Vector2(2 * EdgeMargin);
        var label = UIKit.addLabel(EdgeMargin, EdgeMargin, room.X, room.Y, screenCanvas.Node);
        label.Node.Name = name;
        label.Text = text;
        label.Size = 9;
        label.BestFit = false;
        label.Alignment = alignment;
        label.Color = Color.White;
        label.Shadow = new(default, Color.Black.WithAlpha(0.6f), Edge: 1); // keeps the text readable in front of a sun
        return label;
    }

    /// <summary>Darkens one side of the picture, because bright stars between the letters would look like periods.</summary>
    void DarkenSide(bool isRight)
    {
        const int Width = 145; // doesn't reach a sun beside the globe
        var picture = screenCanvas!.Node.Box;
        var left = isRight ? picture.Width - Width : 0;
        var shade = UIKit.addImage(left, 0, Width, picture.Height, screenCanvas.Node);
        shade.KeepsAspect = false;

        var outerX = isRight ? Width : 0;
        var innerX = Width - outerX;
        shade.Sprite = CreateShade(Width, 1, start: new(outerX, 0), end: new(innerX, 0), startOpacity: 170, middle: 0.55f);
    }
}
