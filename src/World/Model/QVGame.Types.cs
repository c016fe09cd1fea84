namespace Verdanova.World;

public enum QVFaction { Gaians, Sons, UNSA, Horizon, FFI, Count }

public enum QVGameDifficulty { Unknown, Beginner, Normal, Expert }

/// <summary>0 is a size that has not been chosen yet.</summary>
public enum QVPlanetSize { Tiny = 1, Small, Normal, Large, Huge }

public enum QVWorldBundle { Terrestrial, Jupiter, Saturn, Uranus, Neptune, Dwarf, Trappist, HistoricalEarths, Fictional, Count }

/// <summary>The tutorial is over behind <see cref="GoodLuck"/>.</summary>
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
