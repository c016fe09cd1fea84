namespace Verdanova.World;

public sealed partial class QVNatives
{
    public float AverageHappiness() => villages.Select(static village => village.happiness()).DefaultIfEmpty().Average();
}
