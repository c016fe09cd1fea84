using Verdanova.Game;
using static Verdanova.World.QVOrganismGeneType;

namespace Verdanova.Tests;

/// <summary>Tests which species live on a world before the player's people arrive.</summary>
public class OriginTests : GameTest
{
    static QVBiosphere CreateOriginalLife(string planet)
    {
        var world = World(planet);
        world.SetupPlanetSpecifics();
        QVBiosphere.setupBiosphereOnWorld(world);
        return world.biosphere;
    }

    /// <summary>
    /// Returns the numbers of microorganisms, plants, herbivores, and carnivores in the sea, followed by those on land.
    /// </summary>
    static int[] CountSpecies(QVBiosphere life) =>
    [
        .. from terrain in Enum.GetValues<QVOrganismTerrainType>()
           from tier in Enum.GetValues<QVOrganismTier>()
           select life.GetSpecies(terrain, tier).Count,
    ];

    [Theory]
    [InlineData("Earth", false, 12, 11, 8, 6, 12, 13, 9, 7)]
    [InlineData("Lethe", false, 12, 11, 8, 6, 12, 13, 9, 7)]
    [InlineData("Vaalbara", true, 1, 0, 0, 0, 0, 0, 0, 0)]
    [InlineData("Rodinia", true, 12, 0, 0, 0, 0, 0, 0, 0)]
    [InlineData("Cretacea", true, 12, 11, 8, 7, 12, 13, 8, 11)]
    [InlineData("Chibania", true, 12, 11, 8, 6, 12, 13, 9, 6)]
    [InlineData("Mars", false, 0, 0, 0, 0, 0, 0, 0, 0)]
    public void Named_worlds_have_their_original_species(string planet, bool areNative, params int[] counts)
    {
        var life = CreateOriginalLife(planet);
        Assert.Equal(counts, CountSpecies(life));
        Assert.All(life.allOrganisms(), organism =>
        {
            Assert.Equal((100, areNative), (organism.currentHealth, organism.IsNative));
            Assert.True(organism.totalToleranceScore() > 0, organism.name);
        });
    }

    [Fact]
    public void Original_species_have_names_in_the_language_of_the_new_game()
    {
        QVLocalization.currentLanguage = "Portuguese";
        var names = CreateOriginalLife("Cretacea").allOrganisms().ConvertAll(organism => organism.name);
        Assert.Contains("Peixe-boi", names);
        Assert.Contains("Tyranosaurus Rex", names);
        Assert.Equal("Stromatolite", CreateOriginalLife("Vaalbara").allOrganisms()[0].name);
    }

    [Fact]
    public void On_Dania_many_species_are_extinct_but_not_the_small_mammals()
    {
        var life = CreateOriginalLife("Dania");
        Assert.Equal(82, life.allOrganisms().Count + life.extinctSpecies.Count);
        Assert.InRange(life.extinctSpecies.Count, 18, 46);
        Assert.True(life.organismExistsWithName("Repenomamus") && life.organismExistsWithName("Cronopio"));
    }

    [Fact]
    public void Cambria_has_life_in_its_sea_but_not_on_land()
    {
        var counts = CountSpecies(CreateOriginalLife("Cambria"));
        Assert.All(counts[..4], count => Assert.True(count > 0));
        Assert.All(counts[4..], count => Assert.Equal(0, count));
    }

    /// <summary>
    /// Tests that predators don't destroy their prey, and with it the plants that the natives live on. A species may only die out
    /// because of the climate, as two do on Earth.
    /// </summary>
    [Theory]
    [InlineData("Earth")]
    [InlineData("Cambria")]
    [InlineData("Cretacea")]
    [InlineData("Dania")]
    [InlineData("Chibania")]
    [InlineData("Ultima")]
    public void Original_life_survives_a_day_on_Expert_difficulty(string planet)
    {
        var life = CreateOriginalLife(planet);
        var world = QVGame.Current;
        world.isUsingBiospheres = true;
        world.difficulty = QVGameDifficulty.Expert;
        var nativesBefore = world.natives.totalPopulation();
        world.AdvanceHours(24);
        Assert.DoesNotContain(life.allOrganisms(), static species => species.CanLive && species.IsExtinct);
        Assert.True(world.natives.totalPopulation() >= nativesBefore);
    }

    [Fact]
    public void Generated_worlds_have_original_species_if_plants_can_live_there()
    {
        var generated = new QVGeneratedWorld
        {
            planetName = "Xanadu",
            planetSize = QVPlanetSize.Huge,
            elevationRange = 2000000,
            idealSeaLevel = 1000000,
            baseSeaLevel = 1000000,
            airPressure = 80000,
            oxygenContent = 190000,
            baseHeat = 285000,
        };

        QVArchiver.Save(generated, generated.planetName);
        var world = AppDelegate.currentGame = NewGame.CreateWorld(generated.planetName);
        world.isUsingBiospheres = true;
        world.SetupPlanetSpecifics();
        QVBiosphere.setupBiosphereOnWorld(world);
        Assert.Equal([98, 74, 49, 24, 98, 74, 49, 24], CountSpecies(world.biosphere));

        var attributes = world.biosphere.landHerbivores.SelectMany(o => new[] { o.attribute1, o.attribute2, o.attribute3 })
            .Distinct().Order();
        Assert.Equal(
            [
                AttributeLarge, AttributeSmall, AttributeHighMetabolism, AttributeLowMetabolism, AttributeDomesticated,
                AttributeBeautiful, AttributeInvasive, AttributeDelicate, AttributeExtremophile, AttributeSocialBehavior,
                AttributePairBonding, AttributeScavenger,
            ],
            attributes);

        world.incrementResources(1, 1);
        Assert.Empty(Notice.Open); // species that have always lived there aren't news

        world.airPressure = 0;
        QVBiosphere.setupBiosphereOnWorld(world);
        Assert.Empty(world.biosphere.allOrganisms());
    }
}
