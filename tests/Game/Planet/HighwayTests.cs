using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests the roads between trading places, which the globe shows at night.</summary>
public class HighwayTests : GameTest
{
    const int None = -1000;

    static readonly Texture plain = new(2048, 1024, gray: true);

    [Fact]
    public void Roads_lead_around_mountains()
    {
        var map = Draw(Mountains((992, 768), (64, None)), Trade("a", 0.4, 0.5, "b"), Trade("b", 0.6, 0.5, "a"))!;

        Assert.True(IsRoad(map, 819, 512));
        Assert.All(RoadsAt(map, 1008), static y => Assert.InRange(y, 768, 800));
        Assert.NotEmpty(RoadsAt(map, 1008));
    }

    [Fact]
    public void Roads_go_around_the_world_where_that_is_easier()
    {
        var map = Draw(Mountains((992, None)), Trade("a", 0.02, 0.5, "b"), Trade("b", 0.98, 0.5, "a"))!;

        Assert.NotEmpty(RoadsAt(map, 1));
        Assert.NotEmpty(RoadsAt(map, 2047));
        Assert.Empty(RoadsAt(map, 1008));
    }

    [Fact]
    public void A_place_at_the_edge_of_the_map_has_roads_and_a_lost_one_is_forgotten()
    {
        var lost = new List<string>();
        var map = Highways.Draw([Trade("a", 1, 0, "lost", "b"), Trade("b", 0.9, 0.1, "a"), Trade("c", 0.3, 0.5, "d"),
            Trade("d", 0.35, 0.5, "c")],
            () => plain, lost.Add)!;
        Assert.Equal(["lost"], lost);
        Assert.True(IsRoad(map, 2047, 0) && IsRoad(map, 614, 512));
        Assert.Null(Draw(plain, Trade("a", 0.5, 0.5), Trade("b", 0.6, 0.5)));
    }

    [Fact]
    public void The_globe_shows_the_roads_of_its_world()
    {
        var world = World();
        var globe = world.planetNodeInScene();
        world.cities.AddRange([City("a", 0.2, "b"), City("b", 0.25, "a")]);
        UserInterface.Current.RefreshRoads();
        world.cities.Add(City("c", 0.7, "d"));
        world.cities.Add(City("d", 0.75, "c"));
        UserInterface.Current.RefreshRoads();
        Until(() => Roads != null);
        Assert.True(IsRoad(Roads!, 409, 512) && IsRoad(Roads!, 1433, 512)); // the latest request includes both roads

        var other = AppDelegate.currentGame = new QVGame(world.planetName);
        Assert.Same(globe, other.planetNodeInScene());
        Assert.Equal("", WorldSphere.highwayGameID); // so the hub asks for them
        UserInterface.Current.RefreshRoads();
        Until(() => Roads == null);

        static QVCity City(string id, double x, string partner) => new() { siteID = id, x = x, y = 0.5, tradeRoutes = [partner] };
    }

    /// <summary>Creates a height map with mountain ranges from pole to pole.</summary>
    /// <param name="ranges">
    /// The left edge of each range, and the lower edge of the only pass through it, or <see cref="None"/> if there is no pass.
    /// </param>
    static Texture Mountains(params (int X, int Pass)[] ranges)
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

    static Texture? Roads => WorldSphere.Shown!.surfaceMaterial.GetTexture("_Highways");

    static Highways.Stop Trade(string id, double x, double y, params string[] partners) => new(id, x, y, partners);

    static Texture? Draw(Texture heights, params List<Highways.Stop> stops) =>
        Highways.Draw(stops, () => heights, static id => Assert.Fail($"There is {id}."));

    static List<int> RoadsAt(Texture map, int x) => [.. Enumerable.Range(0, 1024).Where(y => IsRoad(map, x, y))];

    static bool IsRoad(Texture map, int x, int y) => map[x, y].Red == 0;
}
