namespace Verdanova.World;

// Events for players who have turned on Flat Planet Mode.
public sealed partial class QVEris
{
    static bool IsFlat => QVArchiver.LoadBool(QVConstants.QVFlatEarthEnabled);

    internal Notice? flatPlanetExpeditionToEdge() => OnFlatPlanet("To The Edge");
    internal Notice? flatPlanetGlobalists() => OnFlatPlanet("Globalists");
    internal Notice? flatPlanetRailings() => OnFlatPlanet("Safety Measures");
    internal Notice? flatPlanetDigToChina() => World.canSupportFauna() ? OnFlatPlanet("The Hole") : null;

    internal Notice? flatPlanetCatAstrophe()
    {
        if (!IsFlat || World.difficulty != QVGameDifficulty.Expert || World.randomFacility(isDisabled: false) is not { } facility) return null;
        facility.RemoveFromCity();
        return Tell("Cat-Astrophe", World.NameInSentence(), Roman(facility.levelMax), facility.name(translate: true), facility.city()?.name);
    }

    static Notice? OnFlatPlanet(string title) => IsFlat ? Tell(title, World.NameInSentence()) : null;
}
