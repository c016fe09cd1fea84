using System.Numerics;

namespace Verdanova.Engine;

/// <summary>A copy of a text or a picture behind it, moved by a distance to the right and upwards.</summary>
/// <param name="Edge">How far a text's own stands out around its letters.</param>
public readonly record struct Shadow(Vector2 Offset, Color Color, float Edge = 0)
{
    public Shadow(float x, float y) : this(new Vector2(x, y), Color.Black.WithAlpha(0.5f)) { }
}
