namespace Verdanova.World;

public enum QVZorazovodModuleType { Warrior, Chemist, Sailor, Healer, Teacher, Count }

// The Zorazovod, an alien ship that helps against the artifacts of the TRAPPIST-1 worlds. It has to recharge after each use.
public sealed partial class QVGame
{
    sealed record Module(QVZorazovodModuleType Type, string Name, string Tagline, string Effect);

    static readonly Dictionary<QVZorazovodModuleType, Module> modules = Table.Read<QVZorazovodModuleType, Module>("Modules.txt");

    /// <summary>Returns the texts about a module. Null if there is no such module, which is logged.</summary>
    public static OrbitalTexts? FindTexts(QVZorazovodModuleType type)
    {
        if (!modules.TryGetValue(type, out var module))
        {
            Ashgrove.Log($"=================  ERROR: NO MODULE FOR THAT ID ({type}) =================");
            Tracking.Log("ERROR: Module Lookup", new() { ["ModuleID"] = type });
            return null;
        }

        return new(module.Name, module.Tagline, QVLocalization.stringForKey(module.Effect));
    }

    /// <summary>Uses a module of the ship, tells the player what has happened, and starts to recharge the ship.</summary>
    public void fireZorazovod(QVZorazovodModuleType moduleID)
    {
        if (!CheckCanAct() || FindTexts(moduleID) is not { } texts) return;

        var story = UseModule(moduleID);
        ForgetForecast();
        isZorazovodReady = false;
        StartZorazovodTimer();

        if (story != null)
        {
            var title = QVLocalization.stringForKey(texts.Name).InCapitals();
            newTrappistPopup(title, story, NoticeKind.AsPlanned);
            AddNotificationPopup(title, story, "Icon_Zorazovod", NoticeKind.AsPlanned, shouldShowPopup: false);
        }

        Tracking.Log("TRAPPIST: Zorazovod Fired", new()
        {
            ["Planet"] = planetName,
            ["Difficulty"] = $"{difficulty}",
            ["ModuleID"] = $"{moduleID}",
        });
    }

    /// <summary>
    /// Whether the sea is below its ideal level only because the water is ice or vapor. If the player added more, the sea would
    /// be too high at the ideal temperature.
    /// </summary>
    public bool HasEnoughIceOrVapor
    {
        get
        {
            var seaAtIdealHeat = baseSeaLevel * seaLevelHeatModifier(QVConstants.IdealHeat);
            return seaLevel() < idealSeaLevel && seaAtIdealHeat >= idealSeaLevel;
        }
    }

    public void zorazovodCharged()
    {
        isZorazovodReady = true;
        zorazovodTimer.stopCountdown();
    }

    void StartZorazovodTimer()
    {
        zorazovodTimer = new(QVConstants.QVZorazovodTimerInterval, zorazovodCharged, repeats: true) { shouldCatchUp = false };
        zorazovodTimer.startCountdown();
    }

    /// <summary>Applies the effect of a module. Returns a text about it, or null if the module had no effect.</summary>
    string? UseModule(QVZorazovodModuleType module) => module switch
    {
        QVZorazovodModuleType.Warrior => DelayArtifact(),
        QVZorazovodModuleType.Chemist => ImproveAir(),
        QVZorazovodModuleType.Sailor => ImproveSeaLevel(),
        QVZorazovodModuleType.Healer => GrowAllPopulations(),
        _ => FinishFirstResearch(),
    };

    /// <summary>Restarts the countdown to the next effect of the artifact.</summary>
    string DelayArtifact()
    {
        trappistTimer.stopCountdown();
        StartTrappistTimer();
        return QVEris.GetStory("Dvintek");
    }

    /// <summary>
    /// Moves the air pressure or the oxygen toward its ideal value. Chooses the pressure if the oxygen is right already. If both
    /// are wrong, the choice is random.
    /// </summary>
    string ImproveAir()
    {
        var isOxygenRight = RKConstants.RKIsBetween(205_000, oxygenContent, 215_000);
        var isPressureRight = RKConstants.RKIsBetween(99_000, airPressure, 101_000);
        if (isOxygenRight) return ImprovePressure();

        var isPressureDrawn = RKConstants.RKRand(1) == 0; // the number is 0 or 1
        return isPressureDrawn && !isPressureRight ? ImprovePressure() : ImproveOxygen();
    }

    string ImprovePressure()
    {
        var change = GetRandomShare(QVConstants.IdealPressure - airPressure);
        airPressure += change;
        return QVEris.GetStory("Qelsetk, pressure", Numbers.Format(change));
    }

    string ImproveOxygen()
    {
        var change = GetRandomShare(QVConstants.IdealOxygen - oxygenContent);
        oxygenContent += change;
        return QVEris.GetStory("Qelsetk, oxygen", Numbers.Format(change));
    }

    string ImproveSeaLevel()
    {
        var change = GetRandomShare(idealSeaLevel - seaLevel());
        baseSeaLevel += change;
        return QVEris.GetStory("Kivuunal", Numbers.Format(change));
    }

    /// <summary>Slightly more than doubles the population of all cities and moons.</summary>
    string GrowAllPopulations()
    {
        foreach (var city in allCitiesAndMoons(onlySettledMoons: false))
        {
            var newcomers = city.population + GetRandomShare(city.population);
            city.changePopulation(newcomers);
        }
        return QVEris.GetStory("Metuurein");
    }

    /// <summary>Finishes the oldest research project. Returns a text about it, or null if there is none.</summary>
    string? FinishFirstResearch()
    {
        if (research.projects.Count == 0) return null;

        var project = research.projects[0];
        project.FinishResearch();
        return QVEris.GetStory("Vuuresal", QVFacility.LocalizedName(project.type, this));
    }

    /// <summary>Returns a random share of an amount, from 5% to 9%.</summary>
    static double GetRandomShare(double amount) => amount * RKConstants.RKRandBetween(50, 90) / 1000;
}
