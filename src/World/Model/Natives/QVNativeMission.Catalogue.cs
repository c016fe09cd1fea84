namespace Verdanova.World;

// Creates the missions that a village is offered. NativeMissions.txt contains what is the same for all villages, and this file
// what depends on the village.
public sealed partial class QVNativeMission
{
    enum Stage { FirstContact, Contact, NoTreaty }

    /// <summary>Identifies a mission in the rules below. Saves identify it by its title instead.</summary>
    enum Operation
    {
        Scout, Greet, Threaten,
        Watch, Abduct, Persuade, Bribe, Divide, Prophesy, Assassinate, Steal, Sabotage, Infect, Poison,
        Talk, Give, Feast, Visit, Mourn, Research, Trade, Teach, Shield, Heal, BreakTreaty,
        MakePeace, Blackmail, Decimate, Occupy, Bombard, BreakDome, SpreadPlague, Resettle, Annihilate,
    }

    enum Basis { Familiarity, Happiness }

    /// <summary>The values that success or failure can change.</summary>
    enum MissionEffect
    {
        Familiarity, Happiness, GlobalHappiness, Villagers, Humans, Culture, Infrastructure, Aggression,
        Observed, Dome, PeaceTreaty, TradeTreaty, Plague,
    }

    /// <summary>
    /// A chance of success, in percent. It is the village's familiarity or happiness (0 to 1), multiplied by Percent and clamped
    /// to the range from Min to Max.
    /// </summary>
    sealed record Odds(Basis Basis, int Percent, int Min, int Max);

    sealed record Outcome(MissionEffect Effect, float Amount);

    sealed record Plan(Operation Operation, string Title, NativeMissionType Type, Stage When, Outcome[] Success,
        Outcome[] Failure, Odds? Chance = null);

    static readonly List<Plan> plans = Table.Read<Plan>("NativeMissions.txt");

    /// <summary>Whether success leaves nobody in the village, not even people who were born during the mission.</summary>
    bool EmptiesVillage => plans.Find(plan => IsCalled(plan.Title))?.Operation
        is Operation.Poison or Operation.Resettle or Operation.Annihilate;

    /// <summary>Creates all missions that are possible in a village at the moment.</summary>
    public static List<QVNativeMission> GetMissionsFor(QVVillage village)
    {
        var possiblePlans = plans.FindAll(plan => IsTimeFor(plan.When, village) && IsOpen(plan, village));
        return possiblePlans.ConvertAll(plan => new QVNativeMission(village, plan));
    }

    QVNativeMission(QVVillage village, Plan plan) : this(village)
    {
        titleKey = plan.Title;
        title = QVLocalization.stringForKey(plan.Title);
        type = plan.Type;
        chanceOfSuccess = CalculateChance(plan.Chance, village);

        foreach (var (effect, amount) in plan.Success)
            SetSuccessEffect(effect, amount);
        foreach (var (effect, amount) in plan.Failure)
            SetFailureEffect(effect, amount);

        var target = AdaptTo(plan.Operation, village);
        description = GetText($"Plan: {titleKey}", GetNames(plan.Operation, village, target));
        resultSuccess = GetText(GetSuccessTextID(), village.name, target?.name);
        resultFailure = GetText($"Failure: {titleKey}", village.name, target?.name);
    }

    /// <summary>Returns the chance of success in percent.</summary>
    static int CalculateChance(Odds? odds, QVVillage village)
    {
        if (odds == null) return 100;

        var value = odds.Basis == Basis.Familiarity ? village.familiarity : village.happiness();
        return (int)Math.Clamp(odds.Percent * value, odds.Min, odds.Max);
    }

    /// <summary>
    /// Returns the ID of the text about the mission's success. Some missions have another text for villagers who become less
    /// happy: aggressive ones despise gifts, and peaceful ones despise threats. Some have a second text that alternates with the
    /// first one.
    /// </summary>
    string GetSuccessTextID()
    {
        var unwelcomeKey = $"Unwelcome: {titleKey}";
        if (successHappiness < 0 && LanguageTables.Has(unwelcomeKey)) return unwelcomeKey;

        var alternative = $"Again: {titleKey}";
        return LanguageTables.Has(alternative) && CountSuccesses() % 2 == 1 ? alternative : $"Success: {titleKey}";
    }

    /// <summary>Returns how often this kind of mission has been successful on the whole world.</summary>
    int CountSuccesses()
    {
        var missions = World.natives.villages.SelectMany(static village => village.missions);
        return missions.Count(mission => mission.didSucceed && mission.IsCalled(titleKey));
    }

    static bool IsTimeFor(Stage stage, QVVillage village) => stage switch
    {
        Stage.FirstContact => !village.hasBeenContacted,
        Stage.Contact => village.hasBeenContacted,
        _ => village.hasBeenContacted && !village.hasPeaceTreaty,
    };

    static bool IsOpen(Plan plan, QVVillage village) => plan.Operation switch
    {
        Operation.Scout => !village.hasBeenScouted,
        Operation.Divide or Operation.Resettle => village.World.natives.villages.Count > 1,
        Operation.Prophesy => village.religionType != NativeReligionType.Athiesm,
        Operation.Assassinate => village.baseHappiness < 0.5f,
        Operation.Steal => !village.HasHadMission(plan.Title, mustBeSuccessful: false),
        Operation.Talk => !village.HasHadMission(plan.Title, mustBeSuccessful: true),
        Operation.Research => !village.HasHadMission(plan.Title, mustBeSuccessful: true) && village.baseHappiness > 0.25f,
        Operation.Mourn => village.World.currentYear() % 11 == 0,
        Operation.Trade => !village.hasTradeTreaty && village.happiness() > 0.5f,
        Operation.Teach => village.techLevel <= NativeTechnologyLevel.PreIndustrial && village.baseHappiness > 0.5f,
        Operation.Shield => !village.hasDome && village.baseHappiness > 0.75f
            && village.World.hasResearchedType(QVFacilityType.Habitations3HabDome),
        Operation.Sabotage or Operation.BreakDome => village.hasDome,
        Operation.Infect or Operation.SpreadPlague => !village.hasPlague,
        Operation.Heal => village.hasPlague,
        Operation.BreakTreaty => village.hasPeaceTreaty,
        Operation.Occupy => village.aggressionLevel >= NativeAggressionLevel.Defensive,
        Operation.Bombard => village.techLevel > NativeTechnologyLevel.StoneAge,
        _ => true,
    };

    void SetSuccessEffect(MissionEffect effect, float amount)
    {
        switch (effect)
        {
            case MissionEffect.Familiarity:
                successFamiliarity = amount;
                break;
            case MissionEffect.Happiness:
                successHappiness = amount;
                break;
            case MissionEffect.GlobalHappiness:
                successGlobalHappiness = amount;
                break;
            case MissionEffect.Villagers:
                successNativesPopChange = (int)amount;
                break;
            case MissionEffect.Culture:
                successCulturePoints = (int)amount;
                break;
            case MissionEffect.Infrastructure:
                successTechLevelChange = (int)amount;
                break;
            case MissionEffect.Aggression:
                successAggressionChange = (int)amount;
                break;
            case MissionEffect.Observed:
                scoutsVillage = true;
                break;
            case MissionEffect.Dome:
                addsDome = amount > 0;
                removesDome = amount < 0;
                break;
            case MissionEffect.PeaceTreaty:
                addsPeaceTreaty = amount > 0;
                breaksPeaceTreaty = amount < 0;
                break;
            case MissionEffect.TradeTreaty:
                addsTradeTreaty = true;
                break;
            case MissionEffect.Plague:
                addsPlague = amount > 0;
                removesPlague = amount < 0;
                break;
        }
    }

    void SetFailureEffect(MissionEffect effect, float amount)
    {
        switch (effect)
        {
            case MissionEffect.Happiness:
                failureHappiness = amount;
                break;
            case MissionEffect.GlobalHappiness:
                failureGlobalHappiness = amount;
                break;
            case MissionEffect.Humans:
                failureHumanPopChange = (int)amount;
                break;
        }
    }

    /// <summary>Adapts the chance, the price, and the results of the mission to the village.</summary>
    /// <returns>The second village that the mission involves, or null if there is none.</returns>
    QVVillage? AdaptTo(Operation operation, QVVillage village)
    {
        var natives = World.natives;
        var people = (float)village.population;
        QVVillage? target = null;
        switch (operation)
        {
            case Operation.Scout:
                chanceOfSuccess = Math.Clamp(50 + 5 * natives.ContactedVillages().Count, 50, 100);
                break;
            case Operation.Greet:
                successHappiness = -0.2f * (int)village.aggressionLevel;
                break;
            case Operation.Threaten:
                successHappiness = 0.2f * (int)village.aggressionLevel;
                break;
            case Operation.Divide:
                target = natives.villages.RandomObjectExcluding(village)!;
                var ownLevel = (float)village.techLevel;
                var targetLevel = (float)target.techLevel;
                // The more advanced village kills more people. Both numbers depend on the size of this village.
                var targetDeaths = RKConstants.RKRandBetween(10, 30) / 100f * ownLevel / targetLevel * people;
                var ownDeaths = RKConstants.RKRandBetween(10, 30) / 100f * targetLevel / ownLevel * people;
                successForeignNativePopChange = -ToPeople(Math.Min(target.population, targetDeaths));
                successNativesPopChange = -ToPeople(Math.Min(people, ownDeaths));
                break;
            case Operation.Poison:
                successNativesPopChange = -ToPeople(Numbers.Round(people));
                break;
            case Operation.Shield:
                chanceOfSuccess = 90;
                cost = Math.Max(cost, (int)QVFacility.GetBaseValue(QVFacilityType.Habitations3HabDome, "buildPrice", World));
                break;
            case Operation.Heal:
                chanceOfSuccess = (int)Math.Min(90, 200 * (village.happiness() + 0.05f));
                break;
            case Operation.MakePeace:
                chanceOfSuccess = (int)Numbers.Round(100 * village.happiness());
                break;
            case Operation.Blackmail:
                successCredits = 5 * cost;
                break;
            case Operation.Decimate:
                successNativesPopChange = -ToPeople(0.1f * people);
                failureHumanPopChange = -ToPeople(Numbers.Round(0.3f * ToPeople(0.1f * people)));
                break;
            case Operation.Occupy:
                failureHumanPopChange = -ToPeople(Numbers.Round(0.1f * people));
                break;
            case Operation.Bombard:
                failureHumanPopChange = -ToPeople(Numbers.Round(0.05f * people));
                break;
            case Operation.Resettle:
                target = natives.villages.RandomObjectExcluding(village)!;
                successNativesPopChange = -ToPeople(people);
                successForeignNativePopChange = ToPeople(people);
                failureHumanPopChange = -ToPeople(0.5f * people);
                break;
            case Operation.Annihilate:
                successNativesPopChange = -ToPeople(people);
                failureHumanPopChange = -ToPeople(people);
                break;
        }

        targetVillageID = target?.siteID ?? "";
        return target;
    }

    /// <summary>Converts a number of people to an integer, which is limited to the largest possible one.</summary>
    static int ToPeople(double number) => (int)Math.Min(number, int.MaxValue);

    /// <summary>Returns the values for the placeholders of the description.</summary>
    static string?[] GetNames(Operation operation, QVVillage village, QVVillage? target)
    {
        var planet = village.World.WorldNameInSentence();
        var level = village.techLevel;
        var policy = village.aggressionLevel;
        return operation switch
        {
            Operation.Teach => [village.name, QVVillage.localizedTechLevel(level), QVVillage.localizedTechLevel(level + 1)],
            Operation.Bombard => [village.name, QVVillage.localizedTechLevel(level), QVVillage.localizedTechLevel(level - 1)],
            Operation.Occupy =>
                [village.name, village.name, QVVillage.localizedAggressionLevel(policy),
                    QVVillage.localizedAggressionLevel(policy - 1)],
            Operation.Shield or Operation.BreakTreaty or Operation.BreakDome => [village.name, planet],
            Operation.Blackmail => [planet, village.name],
            _ => [village.name, target?.name ?? village.name],
        };
    }

    /// <summary>
    /// Returns a text in the player's language, with as many of the names as it has placeholders. Empty if there is no such text,
    /// for example about the failure of a mission that can't fail.
    /// </summary>
    static string GetText(string id, params string?[] names)
    {
        if (!LanguageTables.Has(id)) return "";

        var placeholders = LanguageTables.GetEnglish(id).Split("%@").Length - 1;
        return QVLocalization.stringForKey(id, [.. names.Take(placeholders)]);
    }
}
