namespace Verdanova.World;

// The alien artifact on most Trappist worlds. It strikes every half hour until the player has decrypted it. On these worlds, the
// value for independence is the progress of the decryption.
public sealed partial class QVGame
{
    static readonly Dictionary<string, Action<QVGame>> strikes = new()
    {
        ["Damu"] = static world => world.trappistEventWarrior(),
        ["Aja"] = static world => world.trappistEventChemist(),
        ["Ruaumoko"] = static world => world.trappistEventSailor(),
        ["Asintmah"] = static world => world.trappistEventHealer(),
        ["Ostara"] = static world => world.trappistEventClimax(),
        ["Aranyani"] = static world => world.trappistEventTeacher(),
    };

    /// <param name="sender">The countdown that triggers the strike. Nothing happens if another countdown has replaced it.</param>
    public void trappistEvent(RKCountdown sender)
    {
        if (independence >= 1 || sender != trappistTimer || paused || Current != this) return;
        strikes.GetValueOrDefault(planetName)?.Invoke(this);
        Tracking.Log("TRAPPIST: Trappist Event", new() { ["Planet"] = planetName, ["Difficulty"] = $"{difficulty}" });
    }

    public void trappistEventWarrior()
    {
        if (randomFacility(isDisabled: false) is not { } facility) return;
        AnnounceArtifactStrike(NoticeKind.Threatening, "Facility Destroyed", RKConstants.stringWithRomanNumeral(facility.level), facility.name(translate: true),
            facility.city()?.name);
        facility.RemoveFromCity();
    }

    public void trappistEventChemist()
    {
        if (Numbers.Round(oxygenContent) != 0 && RKConstants.RKRand(1) == 1)
        {
            var drop = oxygenContent * RKConstants.RKRandBetween(5, 15) / 100;
            AnnounceArtifactStrike(NoticeKind.Threatening, "Oxygen Depletion", Numbers.Whole(drop));
            oxygenContent -= drop;
        }
        else
        {
            var rise = RKConstants.RKRandBetween(10000, 30000);
            AnnounceArtifactStrike(NoticeKind.Threatening, "Pressure Spiking", Numbers.Whole(rise));
            airPressure += rise;
        }
    }

    public void trappistEventSailor()
    {
        var dryHeight = elevationRange - seaLevel();
        if (dryHeight <= 0) return;
        var rise = dryHeight * RKConstants.RKRandBetween(5, 15) / 100;
        AnnounceArtifactStrike(NoticeKind.Threatening, "Sea Levels Surging", Numbers.Whole(rise));
        baseSeaLevel += rise;
    }

    public void trappistEventHealer()
    {
        if (randomCity(includeMoons: true) is not { } city) return;
        var killed = city.population * RKConstants.RKRandBetween(30, 70) / 100;
        AnnounceArtifactStrike(NoticeKind.Fatal, "Killing With Kindness", city.name, Numbers.Whole(killed));
        city.population -= killed;
    }

    public void trappistEventTeacher()
    {
        if (researchLog.Count == 0) return;
        var lost = researchLog.RandomObject();
        AnnounceArtifactStrike(NoticeKind.Threatening, "Database Compromised", QVFacility.LocalizedName(lost));
        researchLog.Remove(lost);
    }

    /// <summary>Triggers one of the other strikes at random.</summary>
    public void trappistEventClimax()
    {
        Action[] others = [trappistEventWarrior, trappistEventChemist, trappistEventSailor, trappistEventHealer, trappistEventTeacher];
        others[RKConstants.RKRand(4)]();
    }

    public static Notice newTrappistPopup(string title, string summary, NoticeKind kind)
    {
        var notice = new Notice(title, summary) { Size = new(400, 175), Icon = "Icon_Zorazovod", IsTinted = true, IsMessage = true, Kind = kind };
        notice.Show();
        return notice;
    }

    void StartTrappistTimer()
    {
        trappistTimer = new(QVConstants.QVTrappistTimerInterval, () => trappistEvent(trappistTimer), true) { shouldCatchUp = false };
        trappistTimer.startCountdown();
    }

    void AnnounceArtifactStrike(NoticeKind kind, string title, params ReadOnlySpan<string?> values)
    {
        var (shownTitle, message) = (QVLocalization.stringForKey(title), $"{QVEris.Story(title, values)}\n\n{QVEris.Story("What ends the strikes")}");
        newTrappistPopup(shownTitle, message, kind);
        AddHistoryEntry(shownTitle, message);
    }
}
