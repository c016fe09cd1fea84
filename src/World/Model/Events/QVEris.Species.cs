namespace Verdanova.World;

// Events for worlds with designed species.
public sealed partial class QVEris
{
    const int MaxNameAttempts = 50;

    /// <summary>Events that change the health of a species forever.</summary>
    static readonly SpeciesEvent[] lastingSpeciesEvents =
    [
        new("Popular Pet", IsGood: true),
        new("New Disease", IsGood: false),
        new("Poaching", IsGood: false),
        new("New Niche", IsGood: true),
        new("Pests", IsGood: false, StoryNamesPlanet: true),
        new("Anthropocentric Adaptation", IsGood: true),
    ];

    /// <summary>Events from which a species recovers.</summary>
    static readonly SpeciesEvent[] passingSpeciesEvents =
    [
        new("Favorable Summer", IsGood: true),
        new("Harsh Winter", IsGood: false),
        new("Rough Weather", IsGood: false),
    ];

    static readonly string[] mutantPrefixes = ["Altered", "Mutant", "Mutated", "Native", "Neo", "New", "Variant"];

    internal Notice? biosphereExtinctSpeciesRevived()
    {
        var biosphere = World.biosphere;
        if (!World.isUsingBiospheres) return null;
        if (biosphere.randomExtinctOrganism() is not { } species) return null;
        if (!RKConstants.RKRandPercent(10)) return null;

        var canSurvive = species.totalProjectedHealth() > 0;
        if (!canSurvive || biosphere.organismExists(species) || biosphere.organismExistsWithName(species.name)) return null;

        biosphere.extinctSpecies.Remove(species);
        biosphere.addOrganism(species);
        return ReportSpeciesEvent(species, "Resurrection", species.name, World.WorldNameInSentence(), species.name);
    }

    internal Notice? biosphereNewEffect()
    {
        if (!World.isUsingBiospheres) return null;
        if (World.biosphere.randomOrganism() is not { } species) return null;
        if (!RKConstants.RKRandPercent(50) || species.tier == QVOrganismTier.Micro) return null;

        var change = lastingSpeciesEvents.RandomObject()!;
        var percent = RKConstants.RKRandBetween(10, 35);
        AddLastingEffect(species.effects, change.Title, Effect.Health, (change.IsGood ? percent : -percent) / 100.0);
        return change.StoryNamesPlanet
            ? ReportSpeciesEvent(species, change.Title, World.WorldNameInSentence(), species.name, Numbers.Format(percent))
            : ReportSpeciesEvent(species, change.Title, species.name, Numbers.Format(percent));
    }

    internal Notice? biosphereNewInfluence()
    {
        if (!World.isUsingBiospheres) return null;
        if (World.biosphere.randomOrganism() is not { } species) return null;

        var change = passingSpeciesEvents.RandomObject()!;
        var percent = RKConstants.RKRandBetween(15, 50);
        species.changeCurrentHealth(change.IsGood ? percent : -percent);
        return ReportSpeciesEvent(species, change.Title, species.name, Numbers.Format(percent));
    }

    internal Notice? biosphereSpeciesMutated()
    {
        if (!World.isUsingBiospheres) return null;
        if (World.biosphere.randomOrganism() is not { } parent) return null;
        if (!RKConstants.RKRandPercent(30) || PickMutantName(parent) is not { } name) return null;

        var mutant = CreateMutant(parent, name);
        if (parent.IsNative)
            mutant.BecomeNative();
        World.biosphere.addOrganism(mutant);
        return ReportSpeciesEvent(parent, "Mutation", parent.name, name);
    }

    /// <summary>Returns a name that no species has yet, or null if all attempts to find one have failed.</summary>
    static string? PickMutantName(QVOrganism parent)
    {
        for (var attempt = 0; attempt < MaxNameAttempts; attempt++)
        {
            var name = Translate(mutantPrefixes.RandomObject()) + parent.name;
            if (!World.biosphere.organismExistsWithName(name)) return name;
        }
        return null;
    }

    /// <summary>Creates a species like another, and changes random attributes until there is no such species yet.</summary>
    static QVOrganism CreateMutant(QVOrganism parent, string name)
    {
        var possibleAttributes = QVOrganism.AttributesOf(parent.kingdom);
        QVOrganismGeneType[] attributes = [parent.attribute1, parent.attribute2, parent.attribute3];
        while (true)
        {
            var mutant = new QVOrganism(name, parent.tier, parent.kingdom, parent.phylum, attributes);
            if (!World.biosphere.organismExists(mutant)) return mutant;

            var changedIndex = RKConstants.RKRandBetween(1, 3) - 1;
            attributes[changedIndex] = possibleAttributes.RandomObject();
        }
    }

    /// <summary>
    /// Tells the player about a species. The notice has the icon of its phylum, because few names say what kind of life it is.
    /// </summary>
    static Notice ReportSpeciesEvent(QVOrganism species, string title, params ReadOnlySpan<string?> values) =>
        ReportTranslated(Translate(title), GetStory(title, values), QVOrganism.iconNameForGene(species.phylum));

    /// <summary>An event that changes the health of a species.</summary>
    /// <param name="StoryNamesPlanet">Whether the story names the planet before the species.</param>
    sealed record SpeciesEvent(string Title, bool IsGood, bool StoryNamesPlanet = false);
}
