namespace Verdanova.World;

public sealed partial class QVGame
{
    Texture? cityLightsTexture;
    double populationAtTimeOfChange;

    public Texture? GetCitylights() => cityLightsTexture;
    public void SetcityLights(Texture? texture) => cityLightsTexture = texture;
    public double GetPopulationAtTimeOfChange() => populationAtTimeOfChange;
    public void SetPopulationAtTimeOfChange(double population) => populationAtTimeOfChange = population;
}
