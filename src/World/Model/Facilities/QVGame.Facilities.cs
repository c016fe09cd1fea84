namespace Verdanova.World;

public sealed partial class QVGame
{
    /// <summary>
    /// A cache for <see cref="QVFacility.GetInfo"/>. Clear it after changing what its entries depend on: the difficulty of the
    /// world, its tutorial missions, or whether it has designed species.
    /// </summary>
    internal Dictionary<QVFacilityType, Dictionary<string, string>?> FacilityInfos { get; } = [];
}
