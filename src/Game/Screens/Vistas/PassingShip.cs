using System.Numerics;

namespace Verdanova.Game;

/// <summary>Registers the ships that fly past in the view from the ground: shuttles, and freighters, which are longer.</summary>
static class PassingShip
{
    /// <summary>The height (X) and the distance (Y) of each lane.</summary>
    static readonly Vector2[] lanes = [new(3.6f, 6), new(4.6f, 5), new(2.7f, 4), new(4.1f, 2), new(2.2f, 3), new(3.2f, 0)];

    public static void AddAll()
    {
        for (var way = 1; way <= lanes.Length; way++)
        {
            foreach (var (kind, size) in new[] { (14, new Vector3(0.15f)), (15, new Vector3(0.17f, 0.20f, 0.30f)) })
            {
                foreach (var direction in new[] { -1, 1 })
                {
                    var location = (ShipMove.currentLoca)way;
                    var side = direction < 0 ? "Right" : "Left";
                    Assets.AddTemplate($"ship{kind}Engine{side}{way}", ship =>
                    {
                        Shuttle.AddParts(ship);
                        foreach (var flame in ship.GetAllInChildren<Exhaust>())
                            flame.Strength = 0.5f;
                        ship.LocalScale = size;
                        ship.LocalAngles = new(0, 90 * direction, -32 * direction);
                        var move = ship.Add<ShipMove>();
                        move.currentLocation = location;
                        move.dir = new(direction, 0, 0);
                    });
                }
            }
        }
    }

    /// <summary>Adds the points at which ships appear: both ends of each lane, just out of view.</summary>
    public static void AddSpawnPoints(Visualization screen) =>
        screen.shiapCreatPoint = [.. new[] { 15, -15 }.SelectMany(static x => lanes.Select(direction =>
            new Node("shiapCreatPoint") { Position = new(x, direction.X, direction.Y) }))];
}
