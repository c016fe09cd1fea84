namespace Verdanova.Game;

/// <summary>A short film that shows a world, sometimes with a governor who tells a story.</summary>
/// <param name="Speaker">The governor who is in the picture and speaks. Null if the speaker can't be seen.</param>
sealed record Film(string Title, string World, Film.Place From, Film.Place To, Film.AngleRange Sun,
    string? Giant = null, bool Awakes = false, bool Ship = false, QVGovernorType? Speaker = null)
{
    public readonly record struct Place(float X, float Y, float Size);

    /// <summary>In degrees.</summary>
    public readonly record struct AngleRange(float From, float To);

    static readonly List<Film> allFilms = Table.Read<Film>("Films.txt"), unseenFilms = [];

    /// <summary>The captions, in the order in which they are shown. A governor tells the end of their biography.</summary>
    public string[] Captions => Speaker is { } speaker
        ? QVGovernor.GovernorForType(speaker).Biography().Split("\n\n")[^1..]
        : QVLocalization.stringForKey($"Film: {Title}").Split("\n\n");

    public static Film Named(string title) => allFilms.Find(film => film.Title == title)!;

    /// <summary>Returns a random film. No film is repeated until the player has seen all of them.</summary>
    public static Film PickNext()
    {
        if (unseenFilms.Count == 0)
            unseenFilms.AddRange(allFilms.shuffledArray());
        var next = unseenFilms[^1];
        unseenFilms.RemoveAt(unseenFilms.Count - 1);
        return next;
    }

    /// <summary>Draws the parts that take a long time, and caches them. Called on a background thread.</summary>
    public void Prepare()
    {
        Starfield.Prepare();
        if (Giant != null)
            Assets.Get<Texture>($"Planet_Background_{Giant}");
    }
}
