using System.Numerics;

namespace Verdanova.Game;

/// <summary>
/// Moves a ship straight across the view. Once it is out of view, removes it and frees its lane for another ship.
/// </summary>
public sealed class ShipMove : Component
{
    /// <summary>The lane of a ship.</summary>
    public enum currentLoca { none, one, two, three, four, five, six }

    public currentLoca currentLocation;
    public Vector3 dir = Vector3.UnitX;

    /// <summary>In units per second.</summary>
    public float speed;

    public float overRightPos = 15, overLeftPos = -15;

    protected override void OnStart() => speed = SeededRandom.Shared.Integer(5, 11);

    protected override void OnFrame()
    {
        Node.Position += dir * Time.Step * speed;
        var x = Node.Position.X;
        var hasLeft = (dir.X == 1 && x > overRightPos) || (dir.X == -1 && x < overLeftPos);
        if (!hasLeft) return;

        if (currentLocation != currentLoca.none && Visualization.Instanc is { } screen)
            screen.IsFree(currentLocation) = true;
        Node.Destroy();
    }
}
