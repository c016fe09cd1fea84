namespace Verdanova.World;

/// <summary>The texts about a structure in orbit, or about a module of the Zorazovod.</summary>
/// <param name="Name">A translation key, like the tagline.</param>
/// <param name="Effect">In the player's language.</param>
public sealed record OrbitalTexts(string Name, string Tagline, string Effect)
{
    /// <summary>The description, as a translation key.</summary>
    public string Summary => LanguageTables.GetEnglishOrThrow($"About {Name}");
}
