namespace Verdanova.World;

// The alien artifact on most Trappist worlds. It strikes every half hour until the player has decrypted it. On these worlds, the
// value for independence is the progress of the decryption.
public sealed partial class QVGame
{
    // The largest changes that a single strike makes to the air.
    const int MaxOxygenLossInPercent = 15, MaxPressureRise = 30000;

    static readonly Dictionary<string, Action<QVGame>> strikes = new()
    {
        ["Damu"] = static world => world.trappistEventWarrior(),
        ["Aja"] = static world => world.trappistEventChemist(),
        ["Ruaumoko"] = static world => world.trappistEventSailor(),
        ["Asintmah"] = static world => world.trappistEventHealer(),
        ["Ostara"] = static world => world.trappistEventClimax(),
        ["Aranyani"] = static world => world.trappistEventTeacher(),
    };

    /// <summary>Whether the player has decrypted the artifact. From then on, it never strikes again.</summary>
    public bool IsArtifactDecrypted => independence >= 1;

    /// <summary>Lets the artifact strike, unless the player has decrypted it or the world stands still.</summary>
    /// <param name="sender">The countdown that triggers the strike. Nothing happens if another countdown has replaced it.</param>
    public void trappistEvent(RKCountdown sender)
    {
        var isCurrentCountdown = sender == trappistTimer;
        if (IsArtifactDecrypted || !isCurrentCountdown || paused || !IsInPlay) return;

        strikes.GetValueOrDefault(planetName)?.Invoke(this);
        ForgetForecast();
        Tracking.Log("TRAPPIST: Trappist Event", new() { ["Planet"] = planetName, ["Difficulty"] = $"{difficulty}" });
    }

    /// <summary>Destroys a facility.</summary>
    public void trappistEventWarrior()
    {
        if (randomFacility(isDisabled: false) is not { } facility) return;

        AnnounceArtifactStrike(NoticeKind.Threatening, "Facility Destroyed",
            RKConstants.stringWithRomanNumeral(facility.level), facility.name(translate: true), facility.city()?.name);
        facility.RemoveFromCity();
    }

    /// <summary>Lowers the oxygen or raises the pressure.</summary>
    public void trappistEventChemist()
    {
        var hasOxygen = Numbers.Round(oxygenContent) != 0;
        var isOxygenLost = hasOxygen && RKConstants.RKRand(1) == 1; // in half of the cases
        if (isOxygenLost)
        {
            var oxygenLoss = oxygenContent * RKConstants.RKRandBetween(5, MaxOxygenLossInPercent) / 100;
            if (IsNoticeable(oxygenLoss))
                AnnounceArtifactStrike(NoticeKind.Threatening, "Oxygen Depletion", Numbers.Format(oxygenLoss));
            oxygenContent -= oxygenLoss;
        }
        else
        {
            var pressureRise = RKConstants.RKRandBetween(10000, MaxPressureRise);
            AnnounceArtifactStrike(NoticeKind.Threatening, "Pressure Spiking", Numbers.Format(pressureRise));
            airPressure += pressureRise;
        }
    }

    /// <summary>
    /// Raises the sea, unless it already covers the highest mountain. On hot and cold worlds, the water turns into vapor or ice,
    /// and the sea never rises that far. There, the strikes end when the ice or vapor alone would cover the highest mountain.
    /// </summary>
    public void trappistEventSailor()
    {
        var dryHeight = elevationRange - seaLevel();
        var iceAndVapor = baseSeaLevel - seaLevel();
        if (dryHeight <= 0 || iceAndVapor >= elevationRange) return;

        var seaRise = dryHeight * RKConstants.RKRandBetween(5, 15) / 100;
        if (IsNoticeable(seaRise))
            AnnounceArtifactStrike(NoticeKind.Threatening, "Sea Levels Surging", Numbers.Format(seaRise));
        baseSeaLevel += seaRise;
    }

    /// <summary>Kills people in a city.</summary>
    public void trappistEventHealer()
    {
        if (randomCity(includeMoons: true) is not { } city) return;

        var deaths = city.population * RKConstants.RKRandBetween(30, 70) / 100;
        if (IsNoticeable(deaths))
            AnnounceArtifactStrike(NoticeKind.Fatal, "Killing With Kindness", city.name, Numbers.Format(deaths));
        city.population -= deaths;
    }

    /// <summary>Makes the player lose a technology.</summary>
    public void trappistEventTeacher()
    {
        if (researchLog.Count == 0) return;

        var lostTechnology = researchLog.RandomObject();
        AnnounceArtifactStrike(NoticeKind.Threatening, "Database Compromised", QVFacility.LocalizedName(lostTechnology, this));
        researchLog.Remove(lostTechnology);
    }

    /// <summary>Triggers one of the other strikes at random.</summary>
    public void trappistEventClimax()
    {
        Action[] otherStrikes =
        [
            trappistEventWarrior, trappistEventChemist, trappistEventSailor, trappistEventHealer, trappistEventTeacher,
        ];
        otherStrikes[RKConstants.RKRand(4)]();
    }

    /// <summary>Shows a message about the artifact.</summary>
    /// <param name="title">In the player's language, like the summary.</param>
    public static Notice newTrappistPopup(string title, string summary, NoticeKind kind)
    {
        var notice = new Notice(title, summary)
        {
            Size = new(400, 175),
            Icon = "Icon_Zorazovod",
            IsTinted = true,
            IsMessage = true,
            Kind = kind,
        };
        return notice.Show();
    }

    /// <summary>
    /// Returns what a climate value would be after the strongest strike on the air, or its current value if the artifact can't
    /// strike the air of this world.
    /// </summary>
    internal double GetValueAfterStrike(QVFacilityZone zone)
    {
        var value = valueForZone(zone);
        // Strikes on Aja always change the air, and those on Ostara can be of any kind.
        var canStrikeAir = planetName is "Aja" or "Ostara" && !IsArtifactDecrypted;
        if (!canStrikeAir) return value;

        return zone switch
        {
            QVFacilityZone.Oxygen => value * (100 - MaxOxygenLossInPercent) / 100,
            QVFacilityZone.Pressure => value + MaxPressureRise,
            _ => value,
        };
    }

    void StartTrappistTimer()
    {
        var interval = QVConstants.QVTrappistTimerInterval;
        trappistTimer = new(interval, () => trappistEvent(trappistTimer), repeats: true) { shouldCatchUp = false };
        trappistTimer.startCountdown();
    }

    /// <summary>
    /// Returns whether a change is large enough to tell the player about it. After many strikes, a notice would say "0".
    /// </summary>
    static bool IsNoticeable(double change) => Numbers.Round(change) != 0;

    /// <summary>Tells the player about a strike, and how to end the strikes.</summary>
    /// <param name="title">The key of the title, which is also the name of the story.</param>
    /// <param name="values">The values for the placeholders of the story.</param>
    void AnnounceArtifactStrike(NoticeKind kind, string title, params ReadOnlySpan<string?> values)
    {
        var shownTitle = QVLocalization.stringForKey(title);
        var message = $"{QVEris.GetStory(title, values)}\n\n{QVEris.GetStory("What ends the strikes")}";
        newTrappistPopup(shownTitle, message, kind);
        AddHistoryEntry(shownTitle, message);
    }
}
