using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <param name="Clouds">The air pressure in bar.</param>
    readonly record struct PlanetStage(double Water, double Bio, double Spread, double Ice, double Clouds, double Oxygen,
        double Lava = 0);

    static readonly PlanetStage
        barren = new(0, 0, 0, 0.97, 0.006, 0.002), thawing = new(0.12, 0, 0.4, 0.9, 0.3, 0.01),
        wet = new(0.34, 0.08, 0.8, 0.95, 0.7, 0.08),
        green = new(0.36, 0.85, 1, 0.93, 1, 0.21), drowned = new(0.8, 0.3, 1, 1, 1.3, 0.2),
        frozen = new(0.3, 0, 0, 0.3, 0.5, 0.1),
        molten = new(0, 0, 0, 1, 0.2, 0, 0.45);

    /// <summary>Shows four worlds in every stage from barren to living and after something has gone wrong.</summary>
    public static void Planet(HeadlessHost host)
    {
        PlanetStage[] stages = [barren, thawing, wet, green, drowned, frozen, molten];
        string[] worlds = ["Mars", "Moon", "Venus", "Lethe"];
        AddCameraAndLight(worlds.Length * 0.55f);
        for (var row = 0; row < worlds.Length; row++)
        {
            for (var column = 0; column < stages.Length; column++)
                AddGlobe(worlds[row], stages[column], new((column - 3) * 1.1f, (1.5f - row) * 1.1f, 0));
        }
    }

    public static void PlanetNear(HeadlessHost host) => ShowLargeGlobe("Mars", barren);
    public static void PlanetAlive(HeadlessHost host) => ShowLargeGlobe("Mars", green);

    /// <summary>Shows a globe as large as in the hub.</summary>
    static void ShowLargeGlobe(string world, PlanetStage stage)
    {
        AddCameraAndLight(0.8f);
        var globe = AddGlobe(world, stage, new(1.5f, 0, 0), 3);
        globe.planetSphere!.LocalAngles = new(0, 30, 0);
    }

    /// <summary>Shows all named worlds in their original state.</summary>
    public static void Planets(HeadlessHost host)
    {
        var names = StartingWorlds.All.Select(world => world.Name).ToList();
        AddCameraAndLight(2.8f);
        for (var i = 0; i < names.Count; i++)
        {
            var globe = new Node("WorldSphere").Add<WorldSphere>();
            globe.isSmall = true;
            globe.RotationSpeed = 0;
            globe.PopulateWithDefaultValues(names[i]);
            globe.planetSphere!.Position = new((i % 9 - 4) * 1.09f, (2 - i / 9) * 1.1f, 0);
        }
    }

    static void AddCameraAndLight(float size)
    {
        new Node("Main Camera").Add<Camera>().Size = size;
        new Node("Light").Add<Light>().Node.LocalAngles = new Vector3(12, 50, 0);
    }

    static WorldSphere AddGlobe(string world, PlanetStage stage, Vector3 position, float size = 1)
    {
        var globe = new Node("WorldSphere").Add<WorldSphere>();
        globe.isSmall = size <= 1;
        globe.RotationSpeed = 0;
        globe.Populate(world, stage.Bio, stage.Spread, stage.Water, stage.Ice, stage.Clouds, stage.Oxygen, 0, stage.Lava, [], [],
            false, false, "");
        globe.Resize(size);
        globe.planetSphere!.Position = position;
        return globe;
    }
}
