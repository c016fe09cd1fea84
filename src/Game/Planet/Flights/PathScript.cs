using System.Numerics;

namespace Verdanova.Game;

/// <summary>A way through the stage. The children of its object are its points, in their order.</summary>
public sealed class PathScript : Component
{
    public List<Node> path_objects = [];

    public void SetPoints(params ReadOnlySpan<Vector3> points)
    {
        foreach (var point in points) path_objects.Add(new Node($"Waypoint {path_objects.Count}", Node) { Position = point });
    }
}
