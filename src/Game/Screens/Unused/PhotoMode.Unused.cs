namespace Verdanova.Game;

public sealed partial class PhotoMode
{
    /// <summary>Where the sliders' middle is: how far the three are turned there, in degrees.</summary>
    public void Init(float planetY, float lightY, float parentY) =>
        (planetInitY, LightsInitY, parentInit) = (planetY, lightY, Angles.ToRotation(new(0, parentY, 0)));
}
