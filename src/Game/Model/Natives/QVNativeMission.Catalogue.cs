namespace Verdanova.Game;

// What a village is offered. What is the same for all villages stands in the table, what depends on them here.
public sealed partial class QVNativeMission
{
    enum Stage { FirstContact, Contact, NoTreaty }

    enum Basis { Familiarity, Happiness }

    enum Trait
    {
        Familiarity, Happiness, GlobalHappiness, Villagers, Humans, Culture, Infrastructure, Aggression,
        Observed, Dome, PeaceTreaty, TradeTreaty, Plague,
    }

    /// <summary>So many percent of what is felt or known there.</summary>
    sealed record Odds(Basis Basis, int Percent, int Least, int Most);

    sealed record Outcome(Trait Trait, float Amount);

    sealed record Plan(string Title, NativeMissionType Type, Stage When, Outcome[] Success, Outcome[] Failure, Odds? Chance = null);

    static readonly List<Plan> plans = Table.Read<Plan>("NativeMissions.txt");

    /// <summary>New ones, as the village and the world are now.</summary>
    public static List<QVNativeMission> OfferedTo(QVVillage village) =>
        [.. plans.Where(plan => IsTimeFor(plan.When, village) && IsOpen(plan.Title, village)).Select(plan => new QVNativeMission(village, plan))];

    QVNativeMission(QVVillage village, Plan plan) : this(village)
    {
        (titleKey, title, type) = (plan.Title, QVLocalization.stringForKey(plan.Title), plan.Type);
        chanceOfSuccess = plan.Chance is { } odds
            ? (int)Math.Clamp(odds.Percent * (odds.Basis == Basis.Familiarity ? village.familiarity : village.happiness()), odds.Least, odds.Most)
            : 100;
        foreach (var (trait, amount) in plan.Success) Promise(trait, amount);
        foreach (var (trait, amount) in plan.Failure) Risk(trait, amount);
        var target = Adapt(village);
        description = Text($"Plan: {titleKey}", Names(village, target));
        resultSuccess = Text($"Success: {titleKey}", village.name, target?.name);
        resultFailure = Text($"Failure: {titleKey}", village.name, target?.name);
    }

    static bool IsTimeFor(Stage stage, QVVillage village) => stage switch
    {
        Stage.FirstContact => !village.hasBeenContacted,
        Stage.Contact => village.hasBeenContacted,
        _ => village.hasBeenContacted && !village.hasPeaceTreaty,
    };

    static bool IsOpen(string title, QVVillage village) => title switch
    {
        "Scouting Ahead" => !village.hasBeenScouted,
        "False Flag Operation" or "Trail of Tears" => QVGame.Current.natives.villages.Count > 1,
        "Word from On High" => village.religionType != NativeReligionType.Athiesm,
        "A Knife in the Dark" => village.baseHappiness < 0.5f,
        "It Belongs in a Museum" => !village.HasHadMission(title, mustBeSuccessful: false),
        "Open Communication" => !village.HasHadMission(title, mustBeSuccessful: true),
        "Ivory Towers" => !village.HasHadMission(title, mustBeSuccessful: true) && village.baseHappiness > 0.25f,
        "In Memoriam" => QVGame.Current.currentYear() % 11 == 0,
        "Trade Treaty" => !village.hasTradeTreaty && village.happiness() > 0.5f,
        "Uplift" => village.techLevel <= NativeTechnologyLevel.PreIndustrial && village.baseHappiness > 0.5f,
        "The Shield" => !village.hasDome && village.baseHappiness > 0.75f
            && QVGame.Current.hasResearchedType(QVFacilityType.Habitations3HabDome),
        "Sabotage" or "Exposed" => village.hasDome,
        "Death on the Wind" or "Bio-Weapon" => !village.hasPlague,
        "The Cure" => village.hasPlague,
        "Things Fall Apart" => village.hasPeaceTreaty,
        "Occupation" => village.aggressionLevel >= NativeAggressionLevel.Defensive,
        "Bombardment" => village.techLevel > NativeTechnologyLevel.StoneAge,
        _ => true,
    };

    void Promise(Trait trait, float amount)
    {
        switch (trait)
        {
            case Trait.Familiarity: successFamiliarity = amount; break;
            case Trait.Happiness: successHappiness = amount; break;
            case Trait.GlobalHappiness: successGlobalHappiness = amount; break;
            case Trait.Villagers: successNativesPopChange = (int)amount; break;
            case Trait.Culture: successCulturePoints = (int)amount; break;
            case Trait.Infrastructure: successTechLevelChange = (int)amount; break;
            case Trait.Aggression: successAggressionChange = (int)amount; break;
            case Trait.Observed: scoutsVillage = true; break;
            case Trait.Dome: (addsDome, removesDome) = (amount > 0, amount < 0); break;
            case Trait.PeaceTreaty: (addsPeaceTreaty, breaksPeaceTreaty) = (amount > 0, amount < 0); break;
            case Trait.TradeTreaty: addsTradeTreaty = true; break;
            case Trait.Plague: (addsPlague, removesPlague) = (amount > 0, amount < 0); break;
        }
    }

    void Risk(Trait trait, float amount)
    {
        switch (trait)
        {
            case Trait.Happiness: failureHappiness = amount; break;
            case Trait.GlobalHappiness: failureGlobalHappiness = amount; break;
            case Trait.Humans: failureHumanPopChange = (int)amount; break;
        }
    }

    /// <summary>Returns the other village that it is about, if there is one.</summary>
    QVVillage? Adapt(QVVillage village)
    {
        var natives = QVGame.Current.natives;
        var people = (float)village.population;
        QVVillage? target = null;
        switch (titleKey)
        {
            case "Scouting Ahead":
                chanceOfSuccess = Math.Clamp(50 + 5 * natives.ContactedVillages().Count, 50, 100);
                break;
            case "We Come in Peace":
                successHappiness = -0.2f * (int)village.aggressionLevel;
                break;
            case "A Show of Strength":
                successHappiness = 0.2f * (int)village.aggressionLevel;
                break;
            case "False Flag Operation":
                target = natives.villages.RandomObjectExcluding(village)!;
                var (mine, theirs) = ((float)village.techLevel, (float)target.techLevel);
                successForeignNativePopChange = -People(RKConstants.RKRandBetween(10, 30) / 100f * mine / theirs * people);
                successNativesPopChange = -People(RKConstants.RKRandBetween(10, 30) / 100f * theirs / mine * people);
                break;
            case "Tainted Water":
                successNativesPopChange = -People(Numbers.Round(people));
                break;
            case "The Shield":
                chanceOfSuccess = 90;
                cost = Math.Max(cost, (int)QVFacility.Listed(QVFacilityType.Habitations3HabDome, "buildPrice"));
                break;
            case "The Cure":
                chanceOfSuccess = (int)Math.Min(90, 200 * (village.happiness() + 0.05f));
                break;
            case "Peace in Our Time":
                chanceOfSuccess = (int)Numbers.Round(100 * village.happiness());
                break;
            case "Protection Money":
                successCredits = 5 * cost;
                break;
            case "Decimation":
                successNativesPopChange = -People(0.1f * people);
                failureHumanPopChange = -People(Numbers.Round(0.3f * People(0.1f * people)));
                break;
            case "Occupation":
                failureHumanPopChange = -People(Numbers.Round(0.1f * people));
                break;
            case "Bombardment":
                failureHumanPopChange = -People(Numbers.Round(0.05f * people));
                break;
            case "Trail of Tears":
                target = natives.villages.RandomObjectExcluding(village)!;
                successNativesPopChange = -People(people);
                successForeignNativePopChange = People(people);
                failureHumanPopChange = -People(0.5f * people);
                break;
            case "Annihilation":
                successNativesPopChange = failureHumanPopChange = -People(people);
                break;
        }
        targetVillageID = target?.siteID ?? "";
        return target;
    }

    /// <summary>Whole ones, as many as can be counted.</summary>
    static int People(double number) => (int)Math.Min(number, int.MaxValue);

    /// <summary>What the description names, in its order.</summary>
    string?[] Names(QVVillage village, QVVillage? target)
    {
        var planet = QVGame.Current.localizedPlanetName();
        var (level, policy) = (village.techLevel, village.aggressionLevel);
        return titleKey switch
        {
            "Uplift" => [village.name, QVVillage.localizedTechLevel(level), QVVillage.localizedTechLevel(level + 1)],
            "Bombardment" => [village.name, QVVillage.localizedTechLevel(level), QVVillage.localizedTechLevel(level - 1)],
            "Occupation" =>
                [village.name, village.name, QVVillage.localizedAggressionLevel(policy), QVVillage.localizedAggressionLevel(policy - 1)],
            "The Shield" or "Things Fall Apart" or "Exposed" => [village.name, planet],
            "Protection Money" => [planet, village.name],
            _ => [village.name, target?.name ?? village.name],
        };
    }

    /// <summary>With as many of the names as it has room for. What cannot fail has no text for that.</summary>
    static string Text(string id, params string?[] names) => LanguageTables.Has(id)
        ? QVLocalization.stringForKey(id, [.. names.Take(LanguageTables.English(id).Split("%@").Length - 1)])
        : "";
}
