namespace Verdanova.World;

// Events for worlds with designed species.
public sealed partial class QVEris
{
    /// <param name="Sign">1 if the event is good for the species, -1 if it is bad.</param>
    /// <param name="NamesPlanet">Whether the story names the planet before the species.</param>
    sealed record SpeciesEvent(string Title, int Sign, bool NamesPlanet = false);

    const int MaxNameAttempts = 50;

    static readonly SpeciesEvent[] lasting =
    [
        new("Popular Pet", 1), new("New Disease", -1), new("Poaching", -1), new("New Niche", 1), new("Pests", -1, NamesPlanet: true),
        new("Anthropocentric Adaptation", 1),
    ];

    static readonly SpeciesEvent[] passing = [new("Favorable Summer", 1), new("Harsh Winter", -1), new("Rough Weather", -1)];
    static readonly string[] prefixes = ["Altered", "Mutant", "Mutated", "Native", "Neo", "New", "Variant"];

    /// <summary>
    /// Tells the player about a species. The notice has the icon of its phylum, because few names say what kind of life it is.
    /// </summary>
    static Notice TellOf(QVOrganism species, string title, params ReadOnlySpan<string?> values) =>
        TellText(Text(title), Story(title, values), QVOrganism.iconNameForGene(species.phylum));

    internal Notice? biosphereExtinctSpeciesRevived()
    {
        var life = World.biosphere;
        if (!World.isUsingBiospheres || life.randomExtinctOrganism() is not { } species || !RKConstants.RKRandPercent(10)) return null;
        if (!(species.totalProjectedHealth() > 0) || life.organismExists(species) || life.organismExistsWithName(species.name)) return null;
        life.extinctSpecies.Remove(species);
        life.addOrganism(species);
        return TellOf(species, "Resurrection", species.name, World.NameInSentence(), species.name);
    }

    internal Notice? biosphereNewEffect()
    {
        if (!World.isUsingBiospheres || World.biosphere.randomOrganism() is not { } species) return null;
        if (!RKConstants.RKRandPercent(50) || species.tier == QVOrganismTier.Micro) return null;
        var (turn, percent) = (lasting.RandomObject()!, RKConstants.RKRandBetween(10, 35));
        AddLastingEffect(species.effects, turn.Title, Effect.Health, turn.Sign * percent / 100.0);
        return turn.NamesPlanet ? TellOf(species, turn.Title, World.NameInSentence(), species.name, Numbers.Format(percent))
            : TellOf(species, turn.Title, species.name, Numbers.Format(percent));
    }

    internal Notice? biosphereNewInfluence()
    {
        if (!World.isUsingBiospheres || World.biosphere.randomOrganism() is not { } species) return null;
        var (turn, percent) = (passing.RandomObject()!, RKConstants.RKRandBetween(15, 50));
        species.changeCurrentHealth(turn.Sign * percent);
        return TellOf(species, turn.Title, species.name, Numbers.Format(percent));
    }

    internal Notice? biosphereSpeciesMutated()
    {
        var life = World.biosphere;
        if (!World.isUsingBiospheres || life.randomOrganism() is not { } parent || !RKConstants.RKRandPercent(30)) return null;
        var name = Enumerable.Range(0, MaxNameAttempts).Select(_ => Text(prefixes.RandomObject()) + parent.name)
            .FirstOrDefault(name => !life.organismExistsWithName(name));
        if (name == null) return null;
        var genes = QVOrganism.AttributesOf(parent.kingdom);
        QVOrganismGeneType[] attributes = [parent.attribute1, parent.attribute2, parent.attribute3];
        QVOrganism species;
        while (life.organismExists(species = Sister())) attributes[RKConstants.RKRandBetween(1, 3) - 1] = genes.RandomObject();
        if (parent.isAlienOrganism) species.BecomeNative();
        life.addOrganism(species);
        return TellOf(parent, "Mutation", parent.name, name);

        QVOrganism Sister() => new(name, parent.tier, parent.kingdom, parent.phylum, attributes);
    }
}
