namespace Verdanova.World;

public static class Extensions_Random
{
    /// <summary>Returns a random color. If the alpha is random, too, it is drawn before red, green, and blue.</summary>
    public static Color Color(this SeededRandom random, bool randomizeAlpha = false)
    {
        var alpha = randomizeAlpha ? GetRandomChannel() : 1;
        var red = GetRandomChannel();
        var green = GetRandomChannel();
        var blue = GetRandomChannel();
        return new(red, green, blue, alpha);

        float GetRandomChannel() => random.Integer(0, 256) / 255f;
    }

    /// <summary>
    /// Returns random letters and digits. Unlike <see cref="Ids.New"/>, the method returns the same texts for the same seed.
    /// </summary>
    public static string StringOfLength(this SeededRandom random, int length) =>
        string.Concat(Enumerable.Range(0, length).Select(_ => Ids.Letters[random.Integer(0, Ids.Letters.Length)]));
}
