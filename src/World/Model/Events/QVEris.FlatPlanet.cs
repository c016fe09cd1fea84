namespace Verdanova.World;

// Events for players who have turned on Flat Planet Mode.
public sealed partial class QVEris
{
    static bool IsFlat => QVArchiver.LoadBool(QVConstants.QVFlatEarthEnabled);

    internal Notice? flatPlanetExpeditionToEdge() => ReportOnFlatPlanet("To The Edge");
    internal Notice? flatPlanetGlobalists() => ReportOnFlatPlanet("Globalists");
    internal Notice? flatPlanetRailings() => ReportOnFlatPlanet("Safety Measures");
    internal Notice? flatPlanetDigToChina() => World.canSupportFauna() ? ReportOnFlatPlanet("The Hole") : null;

    internal Notice? flatPlanetCatAstrophe()
    {
        if (!IsFlat || World.difficulty != QVGameDifficulty.Expert) return null;
        if (World.randomFacility(isDisabled: false) is not { } facility) return null;

        facility.RemoveFromCity();
        return ReportEvent("Cat-Astrophe",
            World.WorldNameInSentence(), ToRoman(facility.levelMax), facility.name(translate: true), facility.city()?.name);
    }

    static Notice? ReportOnFlatPlanet(string title) => IsFlat ? ReportEvent(title, World.WorldNameInSentence()) : null;
}
