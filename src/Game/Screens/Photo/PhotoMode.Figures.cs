using System.Numerics;
using SkiaSharp;

namespace Verdanova.Game;

// The texts on a picture.
public sealed partial class PhotoMode
{
    const float Edge = 14;

    QVGame World => currentGame;

    public void LeftPanelInfo()
    {
        List<string> lines =
        [
            Sized(20, World.localizedPlanetName().InCapitals()),
            Line("%d (Mission Year %d)", QVGame.FormatYear(World.currentYear()), Numbers.ToInvariantString(World.missionYear())),
            World.localizedFactionName(),
            Line("Population %@", Numbers.Format(World.population())),
            QVLocalization.JoinWithSpace(Line(Progress()), Numbers.FormatPercent(World.independence * 100)),
            Line(World.habitabilityDesc()),
            .. Section("STATISTICS"),
            Line("TEMPERATURE - %@ K", Numbers.Format(World.heat() / 1000)),
            Line("AIR PRESSURE - %@ Pa", Numbers.Format(World.airPressure)),
            Line("OXYGEN - %@ ppm", Numbers.Format(World.oxygenContent)),
            Line("SEA LEVEL - %@ cm", Numbers.Format(World.seaLevel())),
        ];
        if (!World.isUsingBiospheres)
            lines.Add(Line("BIOMASS - %@ Mt", Numbers.Format(World.biomass)));
        lines.AddRange(Listed("CULTURE",
        [
            .. Way("ECONOMY - %@", World.economy, "Industrial", "Ecological"),
            .. Way("ECO-POLICY - %@", World.environmentalism, "Transformation", "Conservation"),
            .. Way("POLITICS - %@", World.politics, "Plutocracy", "Democracy"),
            .. Way("VALUES - %@", World.values, "Knowledge", "Wealth"),
        ]));
        if (World.isUsingBiospheres)
        {
            lines.AddRange(
            [
                .. Section("BIOSPHERE"),
                Line("AQUATIC - %lu species", Count(QVOrganismTerrainType.Sea)),
                Line("TERRESTRIAL - %lu species", Count(QVOrganismTerrainType.Land)),
            ]);
        }
        if (World.orbit.hasBuiltAnySatellites())
        {
            lines.AddRange(
            [
                .. Section("SATELLITES"),
                .. Enumerable.Range(0, (int)QVSatelliteType.Count).Select(static type => (QVSatelliteType)type)
                    .Where(World.orbit.hasBuiltSatelliteOfType)
                    .Select(static type => Line(QVOrbit.infoForSatelliteType(type)!["name"])),
            ]);
        }
        AddPanel("LeftInfo", lines, Alignment.UpperLeft);

        // Returns no line if the people are undecided about a topic.
        static string[] Way(string topic, double value, string left, string right) =>
            Math.Abs(value) < CultureAspect.Step / 2 ? [] : [Line(topic, Line(value > 0 ? left : right))];

        string Count(QVOrganismTerrainType where) => Numbers.Format(World.biosphere.allOrganismsForTerrain(where, true).Count);
    }

    public void RightPanelInfo()
    {
        List<string> lines =
        [
            .. Listed("CITIES",
                World.allCitiesAndMoons(true)
                    .Select(static city => Line("%@ - pop. %@", city.name, Numbers.Format(city.population)))),
            .. Listed("OUTPOSTS", World.outposts.Select(static outpost => Label.Escape(outpost.name))),
            .. Listed("Villages", World.natives.villages.Select(static village => Label.Escape(village.name))),
        ];
        if (lines.Count > 0)
            AddPanel("RightInfo", lines[1..], Alignment.UpperRight);
    }

    /// <summary>Returns the localization key of the caption for the progress toward this world's goal.</summary>
    string Progress() => World.planetName switch
    {
        "Earth" => "Unification Achieved:",
        "Lethe" => "Plague Cured:",
        _ => World.isTrappistWorld() ? "Victory Achieved:" : "Independence Achieved:",
    };

    static string Line(string key, params string[] values) => QVLocalization.stringForKey(key, values);

    static string Sized(float size, string text) =>
        $"<size={Numbers.ToInvariantString(size)}>{Label.Colored(text, QVConstants.QVColorBlueGlow)}</size>";

    static IEnumerable<string> Listed(string title, IEnumerable<string> lines) =>
        lines.Any() ? [.. Section(title), .. lines] : [];

    static string[] Section(string title) => ["", Sized(12, Line(title).InCapitals())];

    /// <summary>
    /// Adds lines of text along one side of the picture. The text is scaled down if it is too tall. It is also scaled down if it
    /// would cover the globe, but then not below 75%.
    /// </summary>
    void AddPanel(string name, List<string> lines, Alignment alignment)
    {
        const float TagHeight = 22, GlobeWidth = 380, Least = 0.75f;
        var isRight = alignment == Alignment.UpperRight;
        Darken(isRight);
        var label = AddCaption(name, string.Join('\n', lines), alignment);
        var scale = Math.Min((label.Node.height() - TagHeight) / label.PreferredHeight,
            Math.Clamp((label.Node.width() - GlobeWidth) / 2 / label.PreferredWidth, Least, 1));
        label.Node.LocalScale = new(scale);
        if (isRight)
            label.Node.setLeft(label.Node.left() + label.Node.width() * (1 - scale));
    }

    /// <summary>Adds a text that can fill the whole picture, except for a margin.</summary>
    Label AddCaption(string name, string text, Alignment alignment)
    {
        var room = screenCanvas!.Node.Box.Size - new Vector2(2 * Edge);
        var label = UIKit.addLabel(Edge, Edge, room.X, room.Y, screenCanvas.Node);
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
    void Darken(bool isRight)
    {
        const int Reach = 145; // doesn't reach a sun beside the globe
        var all = screenCanvas!.Node;
        var shade = UIKit.addImage(isRight ? all.Box.Width - Reach : 0, 0, Reach, all.Box.Height, all);
        shade.KeepsAspect = false;
        shade.Sprite = new(Texture.Draw(Reach, 1, canvas =>
        {
            using var fall = SKShader.CreateLinearGradient(new(isRight ? Reach : 0, 0), new(isRight ? 0 : Reach, 0),
                [SKColors.Black.WithAlpha(170), SKColors.Black.WithAlpha(130), default], [0, 0.55f, 1], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = fall };
            canvas.DrawPaint(paint);
        }));
    }
}
