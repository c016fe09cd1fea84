namespace Verdanova.World;

public static partial class RKConstants
{
    public static Texture wrappedPerlinMapOfSizeAndContrast(int width, int height, int contrast) =>
        wrappedPerlinMapOfSizeAndContrast(width, height, contrast, RKRand(MaximumNoiseOffset), RKRand(MaximumNoiseOffset),
            RKRand(MaximumNoiseOffset), RKRand(MaximumNoiseOffset));

    public static float RKCeilByFactor(float num, float factor) => MathF.Ceiling(num / factor) * factor;

    public static float RKFloorByFactor(float num, float factor) => MathF.Floor(num / factor) * factor;

    public static DateTime firstDateInList(IEnumerable<DateTime> dates) => dates.Min();

    public static DateTime lastDateInList(IEnumerable<DateTime> dates) => dates.Max();
}
