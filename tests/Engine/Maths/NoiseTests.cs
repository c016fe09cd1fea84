namespace Verdanova.Engine.Tests;

public sealed class NoiseTests
{
    [Fact]
    public void Noise_is_smooth_between_0_and_1_and_fills_that_range()
    {
        var lowest = 1f;
        var highest = 0f;
        for (var row = 0; row < 200; row++)
        {
            var last = Noise.At(-99_999.5, row * 7.7);
            for (var i = 1; i < 1000; i++)
            {
                var value = Noise.At(-99_999.5 + i * 0.03, row * 7.7);
                Assert.InRange(Math.Abs(value - last), 0, 0.06);
                last = value;
                lowest = Math.Min(lowest, value);
                highest = Math.Max(highest, value);
            }
        }
        Assert.InRange(lowest, 0, 0.08);
        Assert.InRange(highest, 0.92, 1);
    }

    /// <summary>Planets are generated from this noise. If these values changed, so would every planet.</summary>
    [Theory]
    [InlineData(0, 0, 0.5)]
    [InlineData(0.5, 0.5, 0.6725)]
    [InlineData(-12.3, 4567.8, 0.333111)]
    public void The_noise_never_changes(double x, double y, float expected) => Assert.Equal(expected, Noise.At(x, y), 1e-6f);

    [Fact]
    public void Curves_go_through_their_points_without_overshooting()
    {
        var curve = new Curve((0, 0.2f), (0.5f, 0.2f), (0.8f, 1), (1, 0));
        Assert.Equal([0.2f, 0.2f, 1f, 0f, 0f], new[] { -1, 0.5f, 0.8f, 1, 7 }.Select(curve.At));
        var values = Enumerable.Range(0, 1001).Select(i => curve.At(i / 1000f)).ToArray();
        Assert.All(values, value => Assert.InRange(value, -1e-6f, 1 + 1e-6f));
        Assert.All(values[..500], value => Assert.Equal(0.2f, value));
        for (var i = 501; i <= 800; i++)
            Assert.True(values[i] >= values[i - 1] - 1e-6f);
        Assert.Equal(3, new Curve((2, 3)).At(5));
    }
}
