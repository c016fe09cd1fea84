using System.Numerics;

namespace Verdanova.Engine;

/// <summary>
/// The shadow of a text: a copy that is drawn behind it. A positive offset moves the shadow to the right and up.
/// </summary>
/// <param name="Edge">How far the shadow extends beyond the letters on all sides, in units.</param>
public readonly record struct Shadow(Vector2 Offset, Color Color, float Edge = 0)
{
    public Shadow(float x, float y) : this(new Vector2(x, y), Color.Black.WithAlpha(0.5f)) { }
}
