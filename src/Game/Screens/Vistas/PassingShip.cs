using System.Numerics;

namespace Verdanova.Game;

/// <summary>Registers the ships that fly past in the view from the ground: shuttles, and freighters, which are longer.</summary>
static class PassingShip
{
    /// <summary>The numbers of the ships in the names of their templates.</summary>
    public const int ShuttleNumber = 14, FreighterNumber = 15;

    readonly record struct Lane(float Height, float Distance);

    static readonly Lane[] lanes = [new(3.6f, 6), new(4.6f, 5), new(2.7f, 4), new(4.1f, 2), new(2.2f, 3), new(3.2f, 0)];

    static readonly Vector3 shuttleSize = new(0.15f), freighterSize = new(0.17f, 0.20f, 0.30f);

    public static void AddAll()
    {
        for (var lane = 1; lane <= lanes.Length; lane++)
        {
            foreach (var startsOnRight in new[] { true, false })
            {
                AddShip(ShuttleNumber, shuttleSize, lane, startsOnRight);
                AddShip(FreighterNumber, freighterSize, lane, startsOnRight);
            }
        }
    }

    /// <summary>Returns the name of the template for a ship.</summary>
    /// <param name="lane">The number of the lane, starting at 1.</param>
    public static string GetTemplateName(int shipNumber, int lane, bool startsOnRight) =>
        $"ship{shipNumber}Engine{(startsOnRight ? "Right" : "Left")}{lane}";

    static void AddShip(int number, Vector3 size, int lane, bool startsOnRight)
    {
        var direction = startsOnRight ? -1 : 1;
        Assets.AddTemplate(GetTemplateName(number, lane, startsOnRight), ship =>
        {
            Shuttle.AddParts(ship);
            foreach (var flame in ship.GetAllInChildren<Exhaust>())
                flame.Strength = 0.5f;
            ship.LocalScale = size;
            ship.LocalAngles = new(0, 90 * direction, -32 * direction);

            var move = ship.Add<ShipMove>();
            move.currentLocation = (ShipMove.currentLoca)lane;
            move.dir = new(direction, 0, 0);
        });
    }

    /// <summary>Adds the points at which ships appear: both ends of each lane, just out of view.</summary>
    public static void AddSpawnPoints(Visualization screen)
    {
        const float RightEnd = 15;
        screen.shiapCreatPoint =
        [
            .. lanes.Select(static lane => CreatePoint(lane, RightEnd)),
            .. lanes.Select(static lane => CreatePoint(lane, -RightEnd)),
        ];

        static Node CreatePoint(Lane lane, float x) => new("shiapCreatPoint") { Position = new(x, lane.Height, lane.Distance) };
    }
}
