namespace Verdanova.World;

public static class Extensions_Random
{
    /// <summary>Its alpha, if that is random too, is drawn first.</summary>
    public static Color Color(this SeededRandom random, bool randomizeAlpha = false)
    {
        var alpha = randomizeAlpha ? Part() : 1;
        var (red, green, blue) = (Part(), Part(), Part());
        return new(red, green, blue, alpha);

        float Part() => random.Integer(0, 256) / 255f;
    }

    /// <summary>Like an id, but the same ones come again from the same seed.</summary>
    public static string StringOfLength(this SeededRandom random, int length) =>
        string.Concat(Enumerable.Range(0, length).Select(_ => Ids.Letters[random.Integer(0, Ids.Letters.Length)]));
}
