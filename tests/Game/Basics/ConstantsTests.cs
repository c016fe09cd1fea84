namespace Verdanova.Tests;

public class ConstantsTests : GameTest
{
    [Theory]
    [InlineData(QVPlanetSize.Tiny, 300000, 3)]
    [InlineData(QVPlanetSize.Small, 600000, 1.5)]
    [InlineData(QVPlanetSize.Normal, 900000, 1)]
    [InlineData(QVPlanetSize.Huge, 1500000, 0.6)]
    public void Biomass_and_modifiers_depend_on_the_size_of_the_planet(QVPlanetSize size, double biomass, double modifier)
    {
        Assert.Equal(biomass, QVConstants.QVGameMaximumBiomass(size), 0.1);
        Assert.Equal(modifier, QVConstants.QVPlanetSizeModifier(size));
    }

    [Theory]
    [InlineData(0.5, 1, 0.5)]
    [InlineData(2.5, 1, -0.5)]
    [InlineData(0.2, 0.2, 1)]
    [InlineData(1, 0.2, 0)]
    public void Accuracy_is_1_at_the_target(double ratio, double target, double accuracy) =>
        Assert.Equal(accuracy, QVConstants.QVRatioAccuracy(ratio, target), 1e-6);

    [Theory]
    [InlineData(300000, 1)]
    [InlineData(250000, 0.497487)]
    [InlineData(200500, 0)]
    [InlineData(399500, 0)]
    [InlineData(100000, 0)]
    public void Water_is_liquid_around_300_kelvin(double heat, double share) =>
        Assert.Equal(share, QVGame.seaLevelHeatModifier(heat), 1e-6);

    [Fact]
    public void Values_are_rounded_to_multiples()
    {
        Assert.Equal((20, 40), (RKConstants.RKRoundByFactor(25, 10), RKConstants.RKRoundByFactor(35, 10)));
        Assert.Equal((30, -10), (RKConstants.RKCeilByFactor(21, 10), RKConstants.RKFloorByFactor(-1, 10)));
        Assert.Equal((float)0.1, RKConstants.RKMinMax(-1, 0.1, 1));
    }

    [Fact]
    public void A_wrapped_noise_map_has_no_seam()
    {
        var map = RKConstants.wrappedPerlinMapOfSizeAndContrast(300, 40, 1);
        var across = Enumerable.Range(0, 40).Max(y => Math.Abs(map[299, y].Red - map[0, y].Red));
        var within = Enumerable.Range(0, 40).Max(y => Math.Abs(map[100, y].Red - map[101, y].Red));
        Assert.InRange(across, 0, within * 2 + 4);
    }
}
