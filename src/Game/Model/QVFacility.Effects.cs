namespace Verdanova.Game;

// What it does to the world a minute.
public sealed partial class QVFacility
{
    public double heatIgnoreDisabling(bool ignoreDisabling) => throw new NotImplementedException();
    public double airPressureIgnoreDisabling(bool ignoreDisabling) => throw new NotImplementedException();
    public double oxygenContentIgnoreDisabling(bool ignoreDisabling) => throw new NotImplementedException();
    public double seaLevelIgnoreDisabling(bool ignoreDisabling) => throw new NotImplementedException();
    public double biomassIgnoreDisabling(bool ignoreDisabling) => throw new NotImplementedException();
    public double aquaticSpeciesIgnoreDisabling(bool ignoreDisabling) => throw new NotImplementedException();
    public double terrestrialSpeciesIgnoreDisabling(bool ignoreDisabling) => throw new NotImplementedException();
    public double habitationsIgnoreDisabling(bool ignoreDisabling) => throw new NotImplementedException();
    public double populationIgnoreDisabling(bool ignoreDisabling) => throw new NotImplementedException();
    public double moneyIgnoreDisabling(bool ignoreDisabling) => throw new NotImplementedException();
    public double heat() => heatIgnoreDisabling(false);
    public double airPressure() => airPressureIgnoreDisabling(false);
    public double oxygenContent() => oxygenContentIgnoreDisabling(false);
    public double seaLevel() => seaLevelIgnoreDisabling(false);
    public double biomass() => biomassIgnoreDisabling(false);
    public double aquaticSpecies() => aquaticSpeciesIgnoreDisabling(false);
    public double terrestrialSpecies() => terrestrialSpeciesIgnoreDisabling(false);
    public double habitations() => habitationsIgnoreDisabling(false);
    public double population() => populationIgnoreDisabling(false);
    public double money() => moneyIgnoreDisabling(false);
    public void clearValueCaches() => throw new NotImplementedException();
}
