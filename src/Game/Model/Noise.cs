namespace Verdanova.Game;

/// <summary>Gradient noise, the same on every machine: a smooth, random-looking landscape of heights between 0 and 1.</summary>
public static class Noise
{
    const int Size = 256; // it repeats itself after so many units

    // Which way the ground rises at each corner of the grid: eight directions, found through a shuffled table.
    static readonly (double X, double Y)[] slopes =
        [.. Enumerable.Range(0, 8).Select(i => (Math.Cos(i * Math.PI / 4), Math.Sin(i * Math.PI / 4)))];

    static readonly byte[] order = Shuffle();

    public static double At(double x, double y)
    {
        var (left, low) = (Math.Floor(x), Math.Floor(y));
        var (column, row) = ((int)left & Size - 1, (int)low & Size - 1);
        var (dx, dy) = (x - left, y - low);
        var across = Smooth(dx);
        var lower = Mix(Rise(column, row, dx, dy), Rise(column + 1, row, dx - 1, dy), across);
        var upper = Mix(Rise(column, row + 1, dx, dy - 1), Rise(column + 1, row + 1, dx - 1, dy - 1), across);
        return 0.5 + Mix(lower, upper, Smooth(dy)) / Math.Sqrt(2); // corners and slopes make at most half the root of 2
    }

    static double Rise(int column, int row, double dx, double dy)
    {
        var (x, y) = slopes[order[(order[column & Size - 1] + row) & Size - 1] & 7];
        return x * dx + y * dy;
    }

    static double Smooth(double t) => t * t * t * (t * (t * 6 - 15) + 10);

    static double Mix(double a, double b, double share) => a + (b - a) * share;

    static byte[] Shuffle()
    {
        var chance = new Chance(1);
        byte[] table = [.. Enumerable.Range(0, Size).Select(i => (byte)i)];
        for (var i = 0; i < Size; i++)
        {
            var other = chance.Integer(i, Size);
            (table[i], table[other]) = (table[other], table[i]);
        }
        return table;
    }
}
