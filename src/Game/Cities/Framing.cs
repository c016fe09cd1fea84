using System.Numerics;

namespace Verdanova.Game;

/// <summary>The size, position, and lighting of the globe behind a screen.</summary>
/// <param name="Radius">The radius of the globe, as a fraction of the stage's height.</param>
/// <param name="Offset">
/// The offset of the globe's center from the center of the screen, as a fraction of the screen's size. Y points up.
/// </param>
/// <param name="Light">The brightness of the light. Daylight is 1.</param>
/// <param name="Detail">
/// The resolution at which the globe is drawn, as a fraction of the screen's resolution in each direction.
/// </param>
sealed record Framing(float Radius, Vector2 Offset, float Light, float Detail)
{
    /// <summary>The brightness of a dimly lit globe, which doesn't distract from the screen in front of it.</summary>
    public const float DimLight = 0.35f;

    /// <summary>The detail of a dimly lit globe.</summary>
    public const float LowDetail = 0.5f;

    /// <summary>A dimly lit globe that fills the height of the stage, in the center of the screen.</summary>
    public static readonly Framing Centered = new(Radius: 0.56f, Offset: default, DimLight, LowDetail);
}
