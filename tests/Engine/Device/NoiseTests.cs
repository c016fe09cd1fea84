namespace Verdanova.Engine.Tests;

public sealed class NoiseTests
{
    [Fact]
    public void Noise_is_smooth_between_0_and_1_and_fills_that_range()
    {
        var row = new float[1000];
        var (lowest, highest) = (1f, 0f);
        for (var y = 0; y < 200; y++)
        {
            Noise.Row(row, -99_999.5, y * 7.7, 0.03);
            for (var i = 1; i < row.Length; i++) Assert.InRange(Math.Abs(row[i] - row[i - 1]), 0, 0.06);
            (lowest, highest) = (Math.Min(lowest, row.Min()), Math.Max(highest, row.Max()));
        }
        Assert.InRange(lowest, 0, 0.08);
        Assert.InRange(highest, 0.92, 1);
    }

    [Fact]
    public void Rows_and_single_values_agree()
    {
        var row = new float[13];
        Noise.Row(row, 70_000.25, -3.7, 0.61);
        for (var i = 0; i < row.Length; i++) Assert.Equal(Noise.At(70_000.25 + i * 0.61, -3.7), row[i], 1e-5f);
    }

    /// <summary>Planets are made of it: if these change, so does every planet.</summary>
    [Theory]
    [InlineData(0, 0, 0.5)]
    [InlineData(0.5, 0.5, 0.571452)]
    [InlineData(-12.3, 4567.8, 0.825503)]
    public void The_values_are_fixed(double x, double y, float expected) => Assert.Equal(expected, Noise.At(x, y), 1e-6f);

    [Fact]
    public void Curves_go_through_their_points_without_overshooting()
    {
        var curve = new Curve((0, 0.2f), (0.5f, 0.2f), (0.8f, 1), (1, 0));
        Assert.Equal([0.2f, 0.2f, 1f, 0f, 0f], new[] { -1, 0.5f, 0.8f, 1, 7 }.Select(curve.At));
        var values = Enumerable.Range(0, 1001).Select(i => curve.At(i / 1000f)).ToArray();
        Assert.All(values, value => Assert.InRange(value, -1e-6f, 1 + 1e-6f));
        Assert.All(values[..500], value => Assert.Equal(0.2f, value));
        for (var i = 501; i <= 800; i++) Assert.True(values[i] >= values[i - 1] - 1e-6f);
        Assert.Equal(3, new Curve((2, 3)).At(5));
    }
}
