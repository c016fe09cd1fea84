using static Verdanova.World.QVOrganismGeneType;

namespace Verdanova.Tests;

/// <summary>The base class for tests of designed species.</summary>
public abstract class SpeciesTest : GameTest
{
    protected readonly QVGame world;

    /// <summary>Creates a world with ideal conditions.</summary>
    protected SpeciesTest()
    {
        world = World();
        world.isUsingBiospheres = true;
        world.idealSeaLevel = 1000;
        world.money = 0;
        world.airPressure = 100000;
        world.oxygenContent = 210000;
        world.SetHeat(287000);
        world.baseSeaLevel = 1000 / world.seaLevelHeatModifier();
    }

    protected static QVOrganism CreateSpecies(
        QVOrganismTier tier, QVOrganismGeneType phylum, params QVOrganismGeneType[] attributes)
    {
        var kingdom = QVOrganism.infoForGeneType(phylum).Kingdoms.FirstOrDefault(Empty);
        return new("Test", tier, kingdom, phylum, [.. attributes, .. Enumerable.Repeat(Empty, 3 - attributes.Length)]);
    }

    protected QVOrganism AddSpecies(QVOrganismTier tier, QVOrganismGeneType phylum, params QVOrganismGeneType[] attributes)
    {
        var species = CreateSpecies(tier, phylum, attributes);
        world.biosphere.addOrganism(species);
        return species;
    }

    protected void AdvanceBiosphere(int steps) => world.biosphere.incrementWithCount(steps, false);
}
