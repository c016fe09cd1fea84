namespace Verdanova.World;

public enum QVFaction { Gaians, Sons, UNSA, Horizon, FFI, Count }

public enum QVGameDifficulty { Unknown, Beginner, Normal, Expert }

/// <summary>The size of a planet or moon. 0 means that it hasn't been chosen yet.</summary>
public enum QVPlanetSize { Tiny = 1, Small, Normal, Large, Huge }

public enum QVWorldBundle { Terrestrial, Jupiter, Saturn, Uranus, Neptune, Dwarf, Trappist, HistoricalEarths, Fictional, Count }

/// <summary>
/// The steps of the tutorial, in order. The tutorial is complete after <see cref="GoodLuck"/>. The steps that follow
/// introduce single features.
/// </summary>
public enum TutorialStep
{
    OpeningCinematic,
    WelcomeAndTapPopulation,
    CitiesSection,
    NewCityPlacement,
    CityScreen,
    UpgradingFacilitiesWithOP,
    GoBackToOutposts,
    TapToFoundAnOutpost,
    BuildFirstMine,
    MinePlacement,
    UpgradingMines,
    TapResearch,
    ResearchSection,
    ResearchBegun,
    CultureSection,
    ExitCultureSection,
    GoodLuck,
    ViewPlanet,
    Meteorite,
    WorldViewPlanet,
    TravelFar,
    GovernorWelcome,
    GovernorUnlock,
    GovernorUse,
    WelcomeToBiosphere,
    OrganismCreation,
    Count,
    Infinity = 999999,
}
