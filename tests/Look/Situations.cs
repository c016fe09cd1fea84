using System.Reflection;
using System.Text.RegularExpressions;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

/// <summary>
/// States of the game that are worth a look. Each public method here that takes a host is one: it brings the game there in a
/// few lines. <c>./look</c> draws it, and the tests walk through it. One file for each screen.
/// </summary>
public static partial class Situations
{
    /// <summary>By name: CityWithOutposts is "city-with-outposts".</summary>
    public static IReadOnlyDictionary<string, Action<HeadlessHost>> All { get; } = typeof(Situations)
        .GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly)
        .Where(method => method.GetParameters() is [{ ParameterType: var type }] && type == typeof(HeadlessHost))
        .OrderBy(method => method.Name, StringComparer.Ordinal)
        .ToDictionary(method => WordStart().Replace(method.Name, "-$0").ToLowerInvariant(), method => method.CreateDelegate<Action<HeadlessHost>>());

    /// <summary>The one of this name, or else all whose names have the word in them.</summary>
    public static IReadOnlyList<string> Named(string word) =>
        All.ContainsKey(word) ? [word] : [.. All.Keys.Where(name => word == "all" || name.Contains(word, StringComparison.OrdinalIgnoreCase))];

    /// <summary>A game in one of these states.</summary>
    /// <param name="units">Of the interface, across the screen: the fewer, the larger it is.</param>
    public static HeadlessHost Enter(string name, int width = 1280, int height = 720, string language = "English", int units = 720)
    {
        var host = new HeadlessHost(width, height);
        FirstStart.Restore();
        QVLocalization.currentLanguage = language;
        GameScenes.AddAll();
        VNRemoteResources.Instance.DefineResources();
        AppDelegate.isWindows = true;
        QVArchiver.Save(units, QVConstants.QVScreenResolution);
        All[name](host);
        host.Step();
        return host;
    }

    [GeneratedRegex("(?<!^)[A-Z]")]
    private static partial Regex WordStart();
}
