namespace Verdanova.Game;

// The world's globe, and the star or giant behind it.
public sealed partial class GameViewController
{
    public Node? pointLight, parentPlane, parentPlanet, saturnRings;
    public bool parentIsSun, shouldRotateSun = true;

    public void updatePlanetNode() { }
    public void setupSun(float brightness, Color tint) { }
    public void setupSunFirstTime() { }
    public void returnFromPlanetView() { }
}
