using System.Numerics;

namespace Verdanova.Game;

/// <summary>Flies a ship straight across the view. When it is out of sight, its way is free for the next one.</summary>
public sealed class ShipMove : Component
{
    /// <summary>The way that it is on.</summary>
    public enum currentLoca { none, one, two, three, four, five, six }

    public currentLoca currentLocation;
    public Vector3 dir = Vector3.UnitX;

    /// <summary>In units a second.</summary>
    public float speed;

    public float overRightPos = 15, overLeftPos = -15;

    protected override void OnStart() => speed = SeededRandom.Shared.Integer(5, 11);

    protected override void OnFrame()
    {
        Node.Position += dir * Time.Step * speed;
        var x = Node.Position.X;
        if (!(dir.X == 1 && x > overRightPos) && !(dir.X == -1 && x < overLeftPos)) return;
        if (currentLocation != currentLoca.none && Visualization.Instanc is { } screen) screen.IsFree(currentLocation) = true;
        Node.Destroy();
    }
}
