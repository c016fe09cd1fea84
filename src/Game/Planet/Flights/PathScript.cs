using System.Numerics;

namespace Verdanova.Game;

/// <summary>A path through the stage. Its points are the child nodes, in order.</summary>
public sealed class PathScript : Component
{
    public List<Node> path_objects = [];

    public void SetPoints(params ReadOnlySpan<Vector3> points)
    {
        foreach (var point in points)
            path_objects.Add(new Node($"Waypoint {path_objects.Count}", Node) { Position = point });
    }
}
