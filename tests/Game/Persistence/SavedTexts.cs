using System.Text.Json;

namespace Verdanova.Tests;

/// <summary>
/// The English texts that saves contain: the names of lasting effects, and the titles and descriptions of missions. They are
/// listed in SavedFiles/texts.json.
/// </summary>
static class SavedTexts
{
    static readonly string path = Path.Combine(AppContext.BaseDirectory, "SavedFiles", "texts.json");

    public static HashSet<string> Listed { get; } = JsonSerializer.Deserialize<HashSet<string>>(File.ReadAllText(path))!;

    /// <summary>
    /// Tests that texts that would be saved are on the list. A text with a name or number in it isn't needed there, because the
    /// game can't translate it later anyway.
    /// </summary>
    public static void AssertListed(params IEnumerable<string> texts)
    {
        var englishTexts = LanguageTables.GetTexts("English");
        var missing = texts.Where(text => englishTexts.ContainsKey(text) && !Listed.Contains(text)).Distinct()
            .Select(static text => $"\"{text.Replace("\n", @"\n")}\"");
        Assert.True(!missing.Any(), $"Saves contain these texts now. Add them to texts.json:\n{string.Join(",\n", missing)}");
    }

    /// <summary>Returns the names of all lasting effects on a world, its places, and its species.</summary>
    public static IEnumerable<string> GetEffectNames(QVGame world)
    {
        IEnumerable<QVBackgroundEffects> effects =
        [
            world.effects,
            .. world.allSites().Select(static site => site.effects),
            .. world.orbit.moons.Select(static moon => moon.effects),
            .. world.biosphere.allOrganisms().Select(static species => species.effects),
        ];
        return effects.SelectMany(static list => list.effects).Select(static effect => effect.ValueForKey("name")!);
    }
}
