namespace Verdanova.World;

// Fixed names of members that have a clearer name, too.
public sealed partial class QVGame
{
    /// <summary>
    /// Returns 0 if a city or outpost can be founded at this point of the map. Otherwise, returns the reason, which is the number
    /// of a <see cref="FoundingObstacle"/>.
    /// </summary>
    public int canFoundSiteAtCoordinatesXAndY(double xPos, double yPos, bool isCity) =>
        (int)FindFoundingObstacle(new(xPos, yPos), isCity);

    /// <summary>Returns a new entry with the text keys of a module: "name", "tagline", "effect", and "summary".</summary>
    public static Dictionary<string, string>? infoForModuleType(QVZorazovodModuleType type)
    {
        if (FindTexts(type) is not { } texts) return null;

        return new()
        {
            ["name"] = texts.Name,
            ["tagline"] = texts.Tagline,
            ["effect"] = modules[type].Effect,
            ["summary"] = texts.Summary,
        };
    }

    /// <param name="shouldUpload">Has no effect. Saving never uploads anything.</param>
    public void saveGame(bool shouldUpload) => SaveChange();

    /// <summary>Completes the tutorial mission that asked for this research, if there is one.</summary>
    public void ResearchTasks(QVFacilityType type) => CompleteCourseMission(type);

    /// <summary>Completes the first mission whose title contains this text.</summary>
    public void IsComplete(string title) => CompleteMission(title);
}
