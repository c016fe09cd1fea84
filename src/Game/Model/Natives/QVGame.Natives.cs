namespace Verdanova.Game;

// What the world does to those who have always lived on it.
public sealed partial class QVGame
{
    internal void AnnounceFirstContact(QVVillage contacted) => Announce(firstContact, contacted.name);

    /// <summary>A dome keeps bad air out, but neither lava nor the sea.</summary>
    internal void CheckVillage(QVVillage village)
    {
        if (village.elevation < lavaRatio()) Drown(villageMelted);
        else if (village.heightAboveSeaLevel() < 0) Drown(villageDrowned);
        else if (village.population < 1 || !village.hasDome && (biomassRatio() <= QVNatives.MinBiomassRatio || natives.totalToleranceScore() <= 0))
        {
            Lose(villageAbandoned, village.name, QVConstants.QVFormatPopulation(village.originalPopulation),
                village.population < 1 ? "" : Unbearable(FormatList(natives.Unbearable())));
            Tracking.Log("NATIVES: Village Abandoned");
        }
        else WarnAboutFlood(village);

        void Drown(News news) => Lose(news, village.name, NameInSentence(), QVConstants.QVFormatPopulation(village.population));

        void Lose(News news, params ReadOnlySpan<string?> values)
        {
            TakeBack(villageThreatened, NameInSentence(), village.name);
            Announce(news, values);
            village.Remove();
        }
    }
}
