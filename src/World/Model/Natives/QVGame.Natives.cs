namespace Verdanova.World;

// How changes to the world affect its natives.
public sealed partial class QVGame
{
    internal void AnnounceFirstContact(QVVillage contacted) => Announce(News.FirstContact, contacted.name);

    /// <summary>Removes a village if nobody can live there anymore, and tells the player why.</summary>
    internal void RemoveVillageIfUninhabitable(QVVillage village)
    {
        if (GetNewsOfLoss(village.elevation, News.VillageMelted, News.VillageDrowned) is { } news)
        {
            LoseVillage(news, village.name, WorldNameInSentence(), QVConstants.QVFormatPopulation(village.population));
        }
        else if (village.population < 1 || !CanLiveIn(village))
        {
            var isClimateDeadly = village.population >= 1;
            // In a forecast, nobody reads the causes. To describe them, it would need a forecast of its own.
            var causes = isClimateDeadly && !Sandbox.IsActive
                ? FormatCauses(FormatChanges(natives.FindDangers(GetForecast(), minutes: 0)))
                : "";
            LoseVillage(News.VillageAbandoned, village.name, QVConstants.QVFormatPopulation(village.originalPopulation), causes);
            Tracking.Log("NATIVES: Village Abandoned");
        }

        void LoseVillage(News news, params ReadOnlySpan<string?> values)
        {
            Announce(news, values);
            village.Remove();
        }
    }

    /// <summary>
    /// Returns whether natives can survive in a village. A dome protects them from hunger and the climate, but not from lava and
    /// the sea.
    /// </summary>
    bool CanLiveIn(QVVillage village) => !IsUnderSeaOrLava(village) && (village.hasDome || CanNativesLiveOutside);

    /// <summary>Whether there is enough food for natives without a dome, and a climate that they can stand.</summary>
    internal bool CanNativesLiveOutside =>
        biomassRatio() > QVNatives.MinBiomassRatio && natives.totalToleranceScore() > 0;
}
