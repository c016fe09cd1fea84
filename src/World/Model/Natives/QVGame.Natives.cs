namespace Verdanova.World;

// How changes to the world affect its natives.
public sealed partial class QVGame
{
    internal void AnnounceFirstContact(QVVillage contacted) => Announce(News.FirstContact, contacted.name);

    /// <summary>
    /// Removes a village if nobody can live there anymore, or warns the player if the sea threatens it. A dome only protects a
    /// village from the climate, not from lava and the sea.
    /// </summary>
    internal void CheckVillage(QVVillage village)
    {
        if (village.elevation < lavaRatio())
        {
            Drown(News.VillageMelted);
        }
        else if (village.heightAboveSeaLevel() < 0)
        {
            Drown(News.VillageDrowned);
        }
        else if (village.population < 1
            || !village.hasDome && (biomassRatio() <= QVNatives.MinBiomassRatio || natives.totalToleranceScore() <= 0))
        {
            Lose(News.VillageAbandoned, village.name, QVConstants.QVFormatPopulation(village.originalPopulation),
                village.population < 1 ? "" : FormatCauses(FormatZones(natives.FindDeadlyZones())));
            Tracking.Log("NATIVES: Village Abandoned");
        }
        else
        {
            WarnAboutFlood(village);
        }

        void Drown(News news) =>
            Lose(news, village.name, WorldNameInSentence(), QVConstants.QVFormatPopulation(village.population));

        void Lose(News news, params ReadOnlySpan<string?> values)
        {
            Withdraw(News.VillageThreatened, WorldNameInSentence(), village.name);
            Announce(news, values);
            village.Remove();
        }
    }
}
