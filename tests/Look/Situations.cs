using System.Reflection;
using System.Text.RegularExpressions;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

/// <summary>
/// Brings the game into situations that are worth a look. Each public method that takes a host is such a situation. <c>./look</c>
/// takes pictures of them, and tests go through all of them. They are grouped into files by screen or topic.
/// </summary>
public static partial class Situations
{
    /// <summary>All situations by name. The method CityOutpost has the name "city-outpost".</summary>
    public static IReadOnlyDictionary<string, Action<HeadlessHost>> All { get; } = typeof(Situations)
        .GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)
        .Where(method => method.GetParameters() is [{ ParameterType: var type }] && type == typeof(HeadlessHost))
        .OrderBy(method => method.Name, StringComparer.Ordinal)
        .ToDictionary(method => WordStart().Replace(method.Name, "-$0").ToLowerInvariant(),
            method => method.CreateDelegate<Action<HeadlessHost>>());

    /// <summary>
    /// Returns the situation with the given name. If there is none, returns those whose names contain the word, or all for "all".
    /// </summary>
    public static IReadOnlyList<string> Named(string word) =>
        All.ContainsKey(word)
        ? [word]
        : [.. All.Keys.Where(name => word == "all" || name.Contains(word, StringComparison.OrdinalIgnoreCase))];

    /// <summary>Starts a game and brings it into a situation.</summary>
    /// <param name="units">The width of the screen in units of the interface. Fewer units make the interface larger.</param>
    /// <param name="waitForBackgroundWork">
    /// Whether to wait for background work before each tick, so that animations reach the same point every time.
    /// </param>
    public static HeadlessHost Enter(string name, int width = 1280, int height = 720, string language = "English",
        int units = 720, bool waitForBackgroundWork = false)
    {
        var host = new HeadlessHost(width, height) { WaitsForBackgroundWork = waitForBackgroundWork };
        InitialState.Restore();
        QVLocalization.currentLanguage = language;
        GameScenes.AddAll();
        VNRemoteResources.Instance.DefineResources();
        AppDelegate.isWindows = true;
        QVArchiver.Save(units, QVConstants.QVScreenResolution);

        All[name](host);
        host.Step();
        return host;
    }

    public static void CloseNotices()
    {
        foreach (var notice in Notice.Open.ToArray())
            notice.Close();
    }

    [GeneratedRegex("(?<!^)[A-Z]")]
    private static partial Regex WordStart();
}
