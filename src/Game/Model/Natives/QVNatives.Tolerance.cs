using System.Numerics;

namespace Verdanova.Game;

// How well the world in play still suits the species: 1 in the middle of what it can live in, 0 at its edges, less beyond.
public sealed partial class QVNatives
{
    public const float LeastBiomassRatio = 0.3f;

    public double heatToleranceScore() => Score(heatTolerance, QVGame.Current.heat());
    public double pressureToleranceScore() => Score(pressureTolerance, QVGame.Current.airPressure);
    public double oxygenToleranceScore() => Score(oxygenTolerance, QVGame.Current.oxygenContent);
    public double waterToleranceScore() => Score(waterTolerance, QVGame.Current.seaLevel());

    /// <summary>That of the worst of them, never below 0.</summary>
    public double totalToleranceScore() => Math.Max(0, Math.Min(
        Math.Min(heatToleranceScore(), pressureToleranceScore()),
        Math.Min(oxygenToleranceScore(), waterToleranceScore())));

    /// <summary>What will be too much for them, or too little, if the world goes on for so many minutes as it does now.</summary>
    public string[] Unbearable(double minutes = 0)
    {
        var world = QVGame.Current;
        (string Name, bool IsBearable)[] needs =
        [
            ("Temperature", Score(heatTolerance, world.heat() + world.heatGrowthStatus() * minutes) > 0),
            ("Pressure", Score(pressureTolerance, world.airPressure + world.pressureGrowthStatus() * minutes) > 0),
            ("Oxygen", Score(oxygenTolerance, world.oxygenContent + world.oxygenGrowthStatus() * minutes) > 0),
            ("Water", Score(waterTolerance, world.seaLevel() + world.waterGrowthStatus() * minutes) > 0),
            ("Biomass", world.biomassRatio() > LeastBiomassRatio),
        ];
        return [.. needs.Where(static need => !need.IsBearable).Select(static need => QVLocalization.stringForKey(need.Name))];
    }

    static float Score(Vector2 band, double current)
    {
        var (value, width) = ((float)current, band.Y - band.X);
        if (width == 0) return value == band.X ? 1 : 0; // where there is no air, they are used to none
        return 1 - MathF.Abs(2 * (value - band.X) / width - 1);
    }
}
