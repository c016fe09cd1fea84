namespace Verdanova.Game;

/// <summary>A short film about a world, or by somebody who works there.</summary>
/// <param name="Speaker">Stands in the picture; otherwise a voice speaks.</param>
sealed record Film(string Title, string World, Film.Place From, Film.Place To, Film.AngleRange Sun,
    string? Giant = null, bool Awakes = false, bool Ship = false, QVGovernorType? Speaker = null)
{
    public readonly record struct Place(float X, float Y, float Size);

    /// <summary>In degrees.</summary>
    public readonly record struct AngleRange(float From, float To);

    static readonly List<Film> all = Table.Read<Film>("Films.txt"), left = [];

    /// <summary>One after the other. Of somebody's story it is the end.</summary>
    public string[] Captions => Speaker is { } speaker
        ? QVGovernor.GovernorForType(speaker).Biography().Split("\n\n")[^1..]
        : QVLocalization.stringForKey($"Film: {Title}").Split("\n\n");

    public static Film Named(string title) => all.Find(film => film.Title == title)!;

    /// <summary>None comes again before all have been seen.</summary>
    public static Film Next()
    {
        if (left.Count == 0) left.AddRange(all.shuffledArray());
        var next = left[^1];
        left.RemoveAt(left.Count - 1);
        return next;
    }

    /// <summary>What takes long to paint, and is kept then: behind the main thread.</summary>
    public void Prepare()
    {
        Starfield.Prepare();
        if (Giant != null) Assets.Get<Texture>($"Planet_Background_{Giant}");
    }
}
