using System.Numerics;
using Verdanova.Game;
using static Verdanova.Game.QVOrganismGeneType;

namespace Verdanova.Tests;

public class SpeciesTests : GameTest
{
    readonly QVGame world = World();

    static QVOrganism Species(QVOrganismTier tier, QVOrganismGeneType phylum, params QVOrganismGeneType[] attributes) =>
        new("Test", tier, QVOrganism.infoForGeneType(phylum).Kingdoms[0], phylum,
            [.. attributes, .. Enumerable.Repeat(Empty, 3 - attributes.Length)]);

    [Fact]
    public void Genes_stand_in_the_table_by_their_numbers_and_have_codes_of_their_own()
    {
        var genes = Enum.GetValues<QVOrganismGeneType>();
        Assert.Equal(genes, genes.Select(gene => QVOrganism.infoForGeneType(gene).Type));
        Assert.Equal(65, genes.Select(QVOrganism.geneStringForType).Distinct().Count());
        Assert.Equal("ATATTCGGAGGTGCT",
            Species(QVOrganismTier.Plant, PhylumLandPlantGrass, AttributeLarge, AttributeSmall, AttributeDomesticated).fullGeneString());
        Assert.Equal([PhylumSeaPlantStonewort, PhylumSeaPlantGreenAlgae, PhylumSeaPlantKelp, PhylumSeaPlantSeaweed],
            QVOrganism.PhylaOf(KingdomSeaPlants));
        Assert.Equal([23, 25, 24], new[] { KingdomLandMicros, KingdomSeaPlants, KingdomLandAnimals }.Select(k => QVOrganism.AttributesOf(k).Count));
    }
}
