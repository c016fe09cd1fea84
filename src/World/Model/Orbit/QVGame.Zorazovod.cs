using static Verdanova.World.QVZorazovodModuleType;

namespace Verdanova.World;

public enum QVZorazovodModuleType { Warrior, Chemist, Sailor, Healer, Teacher, Count }

// The Zorazovod, an alien ship that helps against the artifacts of the TRAPPIST-1 worlds. It has to recharge after each use.
public sealed partial class QVGame
{
    sealed record Module(QVZorazovodModuleType Type, string Name, string Tagline, string Effect);

    static readonly Dictionary<QVZorazovodModuleType, Module> modules = Table.Read<QVZorazovodModuleType, Module>("Modules.txt");

    /// <summary>Returns a new entry with the text keys of a module: "name", "tagline", "effect", and "summary".</summary>
    public static Dictionary<string, string>? infoForModuleType(QVZorazovodModuleType type)
    {
        if (modules.TryGetValue(type, out var module))
            return new()
            {
                ["name"] = module.Name,
                ["tagline"] = module.Tagline,
                ["effect"] = module.Effect,
                ["summary"] = LanguageTables.Wording($"About {module.Name}"),
            };
        Ashgrove.Log($"=================  ERROR: NO MODULE FOR THAT ID ({type}) =================");
        Tracking.Log("ERROR: Module Lookup", new() { ["ModuleID"] = type });
        return null;
    }

    public void fireZorazovod(QVZorazovodModuleType moduleID)
    {
        if (!CheckCanAct() || infoForModuleType(moduleID) is not { } info) return;
        var summary = moduleID switch
        {
            Warrior => DelayArtifact(),
            Chemist => MixAir(),
            Sailor => MoveSea(),
            Healer => HealEverybody(),
            _ => FinishFirstResearch(),
        };
        isZorazovodReady = false;
        StartZorazovodTimer();
        if (summary != null)
        {
            var title = QVLocalization.stringForKey(info["name"]).InCapitals();
            newTrappistPopup(title, summary, NoticeKind.AsPlanned);
            AddNotificationPopup(title, summary, "Icon_Zorazovod", NoticeKind.AsPlanned, shouldShowPopup: false);
        }
        Tracking.Log("TRAPPIST: Zorazovod Fired", new()
        {
            ["Planet"] = planetName,
            ["Difficulty"] = $"{difficulty}",
            ["ModuleID"] = $"{moduleID}",
        });
    }

    public void zorazovodCharged()
    {
        isZorazovodReady = true;
        zorazovodTimer.stopCountdown();
    }

    void StartZorazovodTimer()
    {
        zorazovodTimer = new(QVConstants.QVZorazovodTimerInterval, zorazovodCharged, true) { shouldCatchUp = false };
        zorazovodTimer.startCountdown();
    }

    string DelayArtifact()
    {
        trappistTimer.stopCountdown();
        StartTrappistTimer();
        return QVEris.Story("Dvintek");
    }

    /// <summary>
    /// Moves the air pressure or the oxygen toward its ideal value. Chooses the pressure if the oxygen is right already. If both
    /// are wrong, the choice is random.
    /// </summary>
    string MixAir()
    {
        if (RKConstants.RKIsBetween(205000, oxygenContent, 215000)
            || (RKConstants.RKRand(1) == 0 && !RKConstants.RKIsBetween(99000, airPressure, 101000)))
        {
            var pressure = SmallShare(QVConstants.IdealPressure - airPressure);
            airPressure += pressure;
            return QVEris.Story("Qelsetk, pressure", Numbers.Whole(pressure));
        }
        var oxygen = SmallShare(QVConstants.IdealOxygen - oxygenContent);
        oxygenContent += oxygen;
        return QVEris.Story("Qelsetk, oxygen", Numbers.Whole(oxygen));
    }

    string MoveSea()
    {
        var shift = SmallShare(idealSeaLevel - seaLevel());
        baseSeaLevel += shift;
        return QVEris.Story("Kivuunal", Numbers.Whole(shift));
    }

    /// <summary>Slightly more than doubles the population of all cities and moons.</summary>
    string HealEverybody()
    {
        foreach (var city in allCitiesAndMoons(onlySettledMoons: false))
            city.changePopulation(city.population + SmallShare(city.population));
        return QVEris.Story("Metuurein");
    }

    /// <summary>Finishes the oldest research project. Returns a text about it, or <c>null</c> if there is none.</summary>
    string? FinishFirstResearch()
    {
        if (research.projects.Count == 0) return null;
        var project = research.projects[0];
        project.FinishResearch();
        return QVEris.Story("Vuuresal", QVFacility.LocalizedName(project.type));
    }

    /// <summary>Returns a random share of an amount, from 5% to 9%.</summary>
    static double SmallShare(double amount) => amount * RKConstants.RKRandBetween(50, 90) / 1000;
}
