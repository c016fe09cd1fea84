using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Something waits to be collected.</summary>
    public static void OffersColumn(HeadlessHost host)
    {
        Achievement.StorageStatu(14);
        OpenHub(host, FirstWorld());
    }

    public static void Achievements(HeadlessHost host)
    {
        foreach (var reached in new[] { 8, 14, 17 }) Achievement.StorageStatu(reached);
        Achievement.StorageStatus(9);
        OpenHub(host, FirstWorld());
        Ask(host, static hub => hub.AchievementInit());
    }
}
