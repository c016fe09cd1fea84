namespace Verdanova.Game;

// Where the globe is on the stage, and how large.
public sealed partial class WorldSphere
{
    const float FlatDepth = 0.01f;

    public void Resize(float scale)
    {
        if (planetSphere.Exists()) planetSphere.LocalScale = new(scale, scale, flatPlanetEnabled ? FlatDepth : scale);
    }
}
