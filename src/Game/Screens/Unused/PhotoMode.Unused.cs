namespace Verdanova.Game;

public sealed partial class PhotoMode
{
    /// <summary>Sets the rotations in the middle of the three sliders, in degrees.</summary>
    public void Init(float planetY, float lightY, float parentY)
    {
        planetInitY = planetY;
        LightsInitY = lightY;
        parentInit = Angles.ToRotation(new(0, parentY, 0));
    }
}
