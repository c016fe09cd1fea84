namespace Verdanova.World;

// Events in native villages.
public sealed partial class QVEris
{
    static QVVillage? AnyVillage => World.natives.villages.RandomObject();

    internal Notice? nativesBoonAggressionDecrease() => ChangeAggression("The Way of the Peacemaker", -1, static happiness => MathF.Min(0.95f, happiness));

    internal Notice? nativesDisasterAggressionIncrease() => ChangeAggression("The Way of the Warrior", 1, static happiness => MathF.Max(0.05f, 1 - happiness));

    internal Notice? nativesBoonPlagueEnds()
    {
        if (AnyVillage is not { hasPlague: true } village || !RKConstants.RKRandPercent((int)village.techLevel / 6f * 100)) return null;
        village.hasPlague = false;
        return TellOf(village, village.IsInfrastructureKnown, "Salvation", QVVillage.localizedTechLevel(village.techLevel));
    }

    internal Notice? nativesDisasterNaturalPlague()
    {
        if (AnyVillage is not { hasPlague: false } village || !RKConstants.RKRandPercent((6 - (int)village.techLevel) / 6f * 100)) return null;
        village.hasPlague = true;
        return TellOf(village, village.IsInfrastructureKnown, "Pestilence", QVVillage.localizedTechLevel(village.techLevel));
    }

    internal Notice? nativesBoonTechLevelIncrease()
    {
        if (AnyVillage is not { techLevel: < NativeTechnologyLevel.Industrial } village || !RKConstants.RKRandPercent(20)) return null;
        return TellOf(village, village.IsInfrastructureKnown, "One Giant Leap",
            QVVillage.localizedTechLevel(village.techLevel), QVVillage.localizedTechLevel(++village.techLevel));
    }

    internal Notice? nativesChoosePunishHomicide()
    {
        if (AnyVillage is not { } village || !RKConstants.RKRandPercent(50)) return null;
        return Ask("Xenocide", [village.name],
            new("Punish the Villager", "You chose to punish the villager.", () => village.ChangeHappiness(-0.1f)),
            new("Release the Villager", () =>
                village.aggressionLevel < NativeAggressionLevel.Hyperaggressive && RKConstants.RKRandPercent(30)
                    ? Story("Released, and encouraged", QVVillage.localizedAggressionLevel(++village.aggressionLevel))
                    : Story("Released")));
    }

    internal Notice? nativesFlavorAccidentalFirstContact()
    {
        if (AnyVillage is not { hasBeenContacted: false } village || !RKConstants.RKRandPercent(50)) return null;
        var isDeadly = RKConstants.RKRandPercent(50);
        village.ChangeHappiness(isDeadly ? -0.2f : 0.2f);
        var notice = Tell("First Contact", village.name, isDeadly ? Story("A deadly first contact", village.name) : Story("A friendly first contact"));
        village.FirstContact(isCelebrated: false);
        return notice;
    }

    internal Notice? nativesFlavorGovernmentChange()
    {
        if (AnyVillage is not { } village || !RKConstants.RKRandPercent(30)) return null;
        string outcome;
        var government = village.governmentStructure;
        if (village.happiness() > 0.9f)
        {
            government = World.politics <= 0 ? NativeGovernmentStructure.Democracy : NativeGovernmentStructure.Plutocracy;
            outcome = Story($"Like you: {government}");
        }
        else
        {
            while (government == village.governmentStructure) government = (NativeGovernmentStructure)RKConstants.RKRandBetween(0, 8);
            outcome = village.IsGovernmentKnown
                ? Text("Preparations are already being made for the new %@ society.", QVVillage.localizedGovernmentStructure(government))
                : Story("Revolution, from afar");
        }
        if (government == village.governmentStructure) return null;
        village.governmentStructure = government;
        return Tell("Revolution", village.name, outcome);
    }

    internal Notice? nativesFlavorNewVillage() =>
        AnyVillage is { } village && RKConstants.RKRandPercent(20) && village.FoundChildVillage() is { } child
            ? Tell("A Fresh Start", village.name, child.name, child.name) : null;

    internal Notice? nativesFlavorReligionChange()
    {
        if (AnyVillage is not { } village || !RKConstants.RKRandPercent(30)) return null;
        var former = village.religionType;
        while (village.religionType == former) village.religionType = (NativeReligionType)RKConstants.RKRandBetween(0, 7);
        return TellOf(village, village.IsReligionKnown, "A Leap of Faith", QVVillage.localizedReligionType(village.religionType), village.name);
    }

    /// <summary>Tells the player about an event in a village.</summary>
    /// <param name="isKnown">
    /// Whether the player knows the village well enough for the full story. Otherwise, the story leaves out the details.
    /// </param>
    static Notice TellOf(QVVillage village, bool isKnown, string title, params ReadOnlySpan<string?> values) =>
        isKnown ? Tell(title, [village.name, .. values]) : TellText(Text(title), Story($"{title}, from afar", village.name));

    /// <summary>Makes a random village one level more peaceful or more aggressive.</summary>
    /// <param name="step">-1 for more peaceful, 1 for more aggressive.</param>
    /// <param name="chance">Returns the chance of the event, from 0 to 1, given the happiness of the village.</param>
    static Notice? ChangeAggression(string title, int step, Func<float, float> chance)
    {
        if (AnyVillage is not { } village || village.aggressionLevel == (step > 0 ? NativeAggressionLevel.Hyperaggressive : NativeAggressionLevel.Pacifist)) return null;
        if (!RKConstants.RKRandPercent(chance(village.happiness()) * 100) || village.familiarity <= 0.3f) return null;
        var policy = QVVillage.localizedAggressionLevel(village.aggressionLevel);
        village.aggressionLevel += step;
        return Tell(title, village.name, village.name, policy, QVVillage.localizedAggressionLevel(village.aggressionLevel));
    }
}
