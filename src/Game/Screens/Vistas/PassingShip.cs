using System.Numerics;

namespace Verdanova.Game;

/// <summary>Registers the ships that fly past in the view from the ground: shuttles, and freighters, which are longer.</summary>
static class PassingShip
{
    /// <summary>The height (X) and the distance (Y) of each lane.</summary>
    static readonly Vector2[] lanes = [new(3.6f, 6), new(4.6f, 5), new(2.7f, 4), new(4.1f, 2), new(2.2f, 3), new(3.2f, 0)];

    static readonly Vector3 shuttleSize = new(0.15f), freighterSize = new(0.17f, 0.20f, 0.30f);

    public static void AddAll()
    {
        for (var lane = 1; lane <= lanes.Length; lane++)
        {
            foreach (var direction in new[] { -1, 1 })
            {
                AddShip(14, shuttleSize, lane, direction);
                AddShip(15, freighterSize, lane, direction);
            }
        }
    }

    /// <param name="kind">The number of the ship in the name of its template.</param>
    /// <param name="direction">1 for ships that fly to the right, and -1 for ships that fly to the left.</param>
    static void AddShip(int kind, Vector3 size, int lane, int direction)
    {
        var side = direction < 0 ? "Right" : "Left";
        Assets.AddTemplate($"ship{kind}Engine{side}{lane}", ship =>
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

        static Node CreatePoint(Vector2 lane, float x) => new("shiapCreatPoint") { Position = new(x, lane.X, lane.Y) };
    }
}
