using System.Text.RegularExpressions;
using Verdanova.Engine;

namespace Verdanova.Tests;

/// <summary>The base class for tests of forecasts. There is one city, whose surroundings each test chooses.</summary>
public abstract class ForecastTest : GameTest
{
    protected readonly QVGame world;
    protected readonly QVCity city;

    protected ForecastTest()
    {
        world = World();
        world.tutorialStep = TutorialStep.Infinity;
        world.money = 100_000;
        city = new(null, 0.5, 0.5, 0.6) { name = "Aurora", population = 1000 };
        world.cities.Add(city);
        city.effects.AddEvent("Caves", Effect.Habitations, city.population); // otherwise, people die before they can do anything
        world.HoldSteady(Effect.Heat);
        world.effects.AddEvent("Investment", Effect.Money, 2.5);
    }

    protected QVFacility.LevelChange PlanConstruction(QVFacilityType type) => new(type, 1, city);

    /// <summary>Returns the warning in a highlighted line, or an empty string if there is none.</summary>
    protected static string ExtractWarning(string line) =>
        Regex.Match(line, "^<.*?(people .*|a city .*|a mine .*|you .*)[).]<.*>$").Groups[1].Value;

    protected static string Highlight(string line) => Label.Colored(line, QVConstants.WarningColor);
}
