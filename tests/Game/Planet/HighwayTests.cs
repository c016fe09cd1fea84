using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests the roads between trading places, which the globe shows at night.</summary>
public class HighwayTests : GameTest
{
    const int None = -1000;

    static readonly Texture flatMap = new(2048, 1024, gray: true);

    [Fact]
    public void Roads_lead_around_mountains()
    {
        var map = DrawRoads(CreateMountains((992, 768), (64, None)), CreateStop("a", 0.4, 0.5, "b"),
            CreateStop("b", 0.6, 0.5, "a"))!;

        Assert.True(IsRoad(map, 819, 512));
        Assert.All(FindRoadsAt(map, 1008), static y => Assert.InRange(y, 768, 800));
        Assert.NotEmpty(FindRoadsAt(map, 1008));
    }

    [Fact]
    public void Roads_cross_the_edge_of_the_map_if_that_is_easier()
    {
        var map = DrawRoads(CreateMountains((992, None)), CreateStop("a", 0.02, 0.5, "b"), CreateStop("b", 0.98, 0.5, "a"))!;

        Assert.NotEmpty(FindRoadsAt(map, 1));
        Assert.NotEmpty(FindRoadsAt(map, 2047));
        Assert.Empty(FindRoadsAt(map, 1008));
    }

    [Fact]
    public void Lost_trade_partners_are_reported_and_ignored()
    {
        var lost = new List<string>();
        var map = Highways.Draw([CreateStop("a", 1, 0, "lost", "b"), CreateStop("b", 0.9, 0.1, "a"),
            CreateStop("c", 0.3, 0.5, "d"),
            CreateStop("d", 0.35, 0.5, "c")],
            () => flatMap, lost.Add)!;
        Assert.Equal(["lost"], lost);
        Assert.True(IsRoad(map, 2047, 0) && IsRoad(map, 614, 512));
        Assert.Null(DrawRoads(flatMap, CreateStop("a", 0.5, 0.5), CreateStop("b", 0.6, 0.5)));
    }

    [Fact]
    public void The_globe_shows_the_roads_of_its_world()
    {
        var world = World();
        var globe = world.PrepareSharedGlobe();
        world.cities.AddRange([CreateCity("a", 0.2, "b"), CreateCity("b", 0.25, "a")]);
        UserInterface.Current.RefreshRoads();
        world.cities.Add(CreateCity("c", 0.7, "d"));
        world.cities.Add(CreateCity("d", 0.75, "c"));
        UserInterface.Current.RefreshRoads();
        Until(() => ShownRoads != null);
        Assert.True(IsRoad(ShownRoads!, 409, 512) && IsRoad(ShownRoads!, 1433, 512)); // the latest request includes both roads

        world.cities[0].Remove();
        Until(() => !IsRoad(ShownRoads!, 409, 512));
        Assert.True(IsRoad(ShownRoads!, 1433, 512));

        var other = AppDelegate.currentGame = new QVGame(world.planetName);
        Assert.Same(globe, other.PrepareSharedGlobe());
        Assert.Equal("", WorldSphere.highwayGameID); // so the hub asks for them

        UserInterface.Current.RefreshRoads();
        Until(() => ShownRoads == null);

        static QVCity CreateCity(string id, double x, string partner) => new()
        {
            siteID = id,
            x = x,
            y = 0.5,
            tradeRoutes = [partner],
        };
    }

    /// <summary>Creates a height map with mountain ranges from pole to pole.</summary>
    /// <param name="ranges">
    /// The left edge of each range, and the lower edge of the only pass through it, or <see cref="None"/> if there is no pass.
    /// </param>
    static Texture CreateMountains(params (int X, int Pass)[] ranges)
    {
        var levels = new byte[2048 * 1024];
        foreach (var (x, pass) in ranges)
        {
            for (var y = 0; y < 1024; y++)
            {
                if (y < pass || y >= pass + 32)
                    levels.AsSpan(y * 2048 + x, 32).Fill(200);
            }
        }
        var heights = new Texture(2048, 1024, gray: true);
        heights.SetGrayValues(levels);
        return heights;
    }

    static Texture? ShownRoads => WorldSphere.Shown!.surfaceMaterial.GetTexture("_Highways");

    static Highways.Stop CreateStop(string id, double x, double y, params string[] partners) => new(id, x, y, partners);

    static Texture? DrawRoads(Texture heights, params List<Highways.Stop> stops) =>
        Highways.Draw(stops, () => heights, static id => Assert.Fail($"There is {id}."));

    static List<int> FindRoadsAt(Texture map, int x) => [.. Enumerable.Range(0, 1024).Where(y => IsRoad(map, x, y))];

    static bool IsRoad(Texture map, int x, int y) => map[x, y].Red == 0;
}
