using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public sealed class MapMarkerTests : GameTest
{
    [Theory]
    [InlineData(500)]
    [InlineData(720)]
    public void Names_on_the_map_do_not_overlap(int units)
    {
        using var host = Situations.Enter("map", units: units);
        var names = Scenes.Find("places")!.GetAllInChildren<Label>().ConvertAll(static name => name.Node);
        foreach (var (i, name) in names.Index())
        {
            Assert.DoesNotContain(names[..i], other => name.left() < other.right() && other.left() < name.right()
                && name.bottom() < other.top() && other.bottom() < name.top());
        }
    }

    [Theory]
    [InlineData(0.05, 0)]
    [InlineData(0.07, 0.02)]
    [InlineData(0, 0.13)]
    [InlineData(-0.04, 0.06)]
    public void Each_name_is_closest_to_its_own_icon(float right, float down)
    {
        var map = Node.View("Map", new Node("Canvas").Add<Canvas>().Node);
        UIKit.setToRect(new(0, 0, 600, 300), map);
        var places = new[] { new Vector2(0.5f), new Vector2(0.5f + right, 0.5f + down) };
        MapMarker.AddAll(map,
            [new(places[0], 24, "Icon_Outpost", "Aurora", false), new(places[1], 24, "Icon_Outpost", "Meridian", false)]);
        var names = map.GetAllInChildren<Label>();
        foreach (var (i, name) in names.Index())
            Assert.True(GetDistance(name.Node, places[i]) + 3 < GetDistance(name.Node, places[1 - i]),
                $"{name.Text} could be the other one's.");

        static float GetDistance(Node name, Vector2 position)
        {
            var (x, y) = (position.X * 600, position.Y * -300);
            return Vector2.Distance(new(x, y),
                new(Math.Clamp(x, name.left(), name.right()), Math.Clamp(y, name.bottom(), name.top())));
        }
    }
}
