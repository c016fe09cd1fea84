namespace Verdanova.World;

// Events in native villages.
public sealed partial class QVEris
{
    static bool HasVillages => World.natives.villages.Count > 0;

    internal Notice? nativesBoonAggressionDecrease()
    {
        if (PickVillage() is not { aggressionLevel: not NativeAggressionLevel.Pacifist } village) return null;

        var chance = MathF.Min(0.95f, village.happiness());
        return ChangeAggression(village, village.aggressionLevel - 1, chance, "The Way of the Peacemaker");
    }

    internal Notice? nativesDisasterAggressionIncrease()
    {
        if (PickVillage() is not { aggressionLevel: not NativeAggressionLevel.Hyperaggressive } village) return null;

        var chance = MathF.Max(0.05f, 1 - village.happiness());
        return ChangeAggression(village, village.aggressionLevel + 1, chance, "The Way of the Warrior");
    }

    internal Notice? nativesBoonPlagueEnds()
    {
        if (PickVillage() is not { hasPlague: true } village) return null;
        if (!RKConstants.RKRandPercent((int)village.techLevel / 6f * 100)) return null;

        village.hasPlague = false;
        return ReportVillageEvent(village, village.IsInfrastructureKnown, "Salvation",
            QVVillage.localizedTechLevel(village.techLevel));
    }

    internal Notice? nativesDisasterNaturalPlague()
    {
        if (PickVillage() is not { hasPlague: false } village) return null;
        if (!RKConstants.RKRandPercent((6 - (int)village.techLevel) / 6f * 100)) return null;

        village.hasPlague = true;
        return ReportVillageEvent(village, village.IsInfrastructureKnown, "Pestilence",
            QVVillage.localizedTechLevel(village.techLevel));
    }

    internal Notice? nativesBoonTechLevelIncrease()
    {
        if (PickVillage() is not { techLevel: < NativeTechnologyLevel.Industrial } village) return null;
        if (!RKConstants.RKRandPercent(20)) return null;

        var formerLevel = village.techLevel;
        village.techLevel++;
        return ReportVillageEvent(village, village.IsInfrastructureKnown, "One Giant Leap",
            QVVillage.localizedTechLevel(formerLevel), QVVillage.localizedTechLevel(village.techLevel));
    }

    internal Notice? nativesChoosePunishHomicide()
    {
        if (PickVillage() is not { } village || !RKConstants.RKRandPercent(50)) return null;

        return Ask("Xenocide", [village.name],
            new("Punish the Villager", "You chose to punish the villager.", () => village.ChangeHappiness(-0.1f)),
            new("Release the Villager", ReleaseVillager));

        string ReleaseVillager()
        {
            var canGetWorse = village.aggressionLevel < NativeAggressionLevel.Hyperaggressive;
            if (!canGetWorse || !RKConstants.RKRandPercent(30)) return GetStory("Released");

            village.aggressionLevel++;
            return GetStory("Released, and encouraged", QVVillage.localizedAggressionLevel(village.aggressionLevel));
        }
    }

    internal Notice? nativesFlavorAccidentalFirstContact()
    {
        if (PickVillage() is not { hasBeenContacted: false } village || !RKConstants.RKRandPercent(50)) return null;

        var isDeadly = RKConstants.RKRandPercent(50);
        village.ChangeHappiness(isDeadly ? -0.2f : 0.2f);
        var outcome = isDeadly
            ? GetStory("A deadly first contact", village.name)
            : GetStory("A friendly first contact");
        var notice = Enlarge(ReportEvent("First Contact", village.name, outcome));
        village.FirstContact(isCelebrated: false);
        return notice;
    }

    internal Notice? nativesFlavorGovernmentChange()
    {
        if (PickVillage() is not { } village || !RKConstants.RKRandPercent(30)) return null;

        var isImitatingPlayer = village.happiness() > 0.9f;
        var newGovernment = isImitatingPlayer ? GetGovernmentOfPlayer() : PickOtherGovernment(village);
        if (newGovernment == village.governmentStructure) return null;

        var outcome = DescribeOutcome();
        village.governmentStructure = newGovernment;
        return Enlarge(ReportEvent("Revolution", village.name, outcome));

        string DescribeOutcome()
        {
            if (isImitatingPlayer) return GetStory($"Like you: {newGovernment}");
            if (!village.IsGovernmentKnown) return GetStory("Revolution, from afar");

            return Translate("Preparations are already being made for the new %@ society.",
                QVVillage.localizedGovernmentStructure(newGovernment));
        }
    }

    internal Notice? nativesFlavorNewVillage()
    {
        if (PickVillage() is not { } village || !RKConstants.RKRandPercent(20)) return null;
        if (!World.CanNativesLiveOutside) return null; // the new village has no dome
        if (village.FoundChildVillage() is not { } childVillage) return null;
        return Enlarge(ReportEvent("A Fresh Start", village.name, childVillage.name, childVillage.name));
    }

    internal Notice? nativesFlavorReligionChange()
    {
        if (PickVillage() is not { } village || !RKConstants.RKRandPercent(30)) return null;

        var formerReligion = village.religionType;
        while (village.religionType == formerReligion)
        {
            village.religionType = (NativeReligionType)RKConstants.RKRandBetween(0, 7);
        }
        return Enlarge(ReportVillageEvent(village, village.IsReligionKnown, "A Leap of Faith",
            QVVillage.localizedReligionType(village.religionType), village.name));
    }

    static QVVillage? PickVillage() => World.natives.villages.RandomObject();

    static NativeGovernmentStructure GetGovernmentOfPlayer() =>
        World.politics <= 0 ? NativeGovernmentStructure.Democracy : NativeGovernmentStructure.Plutocracy;

    static NativeGovernmentStructure PickOtherGovernment(QVVillage village)
    {
        var government = village.governmentStructure;
        while (government == village.governmentStructure)
        {
            government = (NativeGovernmentStructure)RKConstants.RKRandBetween(0, 8);
        }
        return government;
    }

    /// <summary>
    /// Makes a village more peaceful or more aggressive. Returns null if the player hardly knows the village, or by
    /// chance.
    /// </summary>
    /// <param name="chance">From 0 to 1.</param>
    static Notice? ChangeAggression(QVVillage village, NativeAggressionLevel newLevel, float chance, string title)
    {
        if (!RKConstants.RKRandPercent(chance * 100) || village.familiarity <= 0.3f) return null;

        var formerPolicy = QVVillage.localizedAggressionLevel(village.aggressionLevel);
        village.aggressionLevel = newLevel;
        return ReportEvent(title, village.name, village.name, formerPolicy, QVVillage.localizedAggressionLevel(newLevel));
    }

    /// <summary>Tells the player about an event in a village.</summary>
    /// <param name="isKnown">
    /// Whether the player knows the village well enough for the full story. Otherwise, the story leaves out the details.
    /// </param>
    static Notice ReportVillageEvent(QVVillage village, bool isKnown, string title, params ReadOnlySpan<string?> values)
    {
        if (isKnown) return ReportEvent(title, [village.name, .. values]);
        return ReportTranslated(Translate(title), GetStory($"{title}, from afar", village.name));
    }
}
