using Verdanova.Engine;
using Verdanova.Game;
using static Verdanova.World.QVFacilityType;

namespace Verdanova.Tests;

public class StartingWorldTests : GameTest
{
    [Theory]
    [InlineData("Mars", QVPlanetSize.Small, 218000, 610, 1740, 100000, 0, 3000000, 600000, HeatIncrease1HeatingCluster)]
    [InlineData("Venus", QVPlanetSize.Normal, 322800, 9000000, 0, 0, 0, 1400000, 300000, PressureDecrease1SequestrationPlant)]
    [InlineData("Europa", QVPlanetSize.Tiny, 102000, 1, 1000000, 1800000, 0, 1200000, 330000, HeatIncrease1HeatingCluster)]
    [InlineData("Titan", QVPlanetSize.Small, 86952, 146700, 0, 502500, 0, 335000, 214065, HeatIncrease1HeatingCluster)]
    [InlineData("Asintmah", QVPlanetSize.Normal, 219000, 31000, 190000, 3300000, 0, 2200000, 1078000,
        WaterDecrease2ElectrolysisPlant)]
    [InlineData("Cretacea", QVPlanetSize.Normal, 290000, 127000, 253000, 594858, 900000, 1500000, 500000,
        HeatDecrease1CoolingPlant)]
    [InlineData("Ragnarok", QVPlanetSize.Huge, 350000, 2350000, 0, 0, 0, 5000000, 2650000, PressureDecrease1SequestrationPlant)]
    [InlineData("Lethe", QVPlanetSize.Small, 279127, 105629, 209127, 750847, 391764, 1500000, 630000, Empty)]
    public void Named_worlds_start_with_their_own_climate(string name, QVPlanetSize size, double heat, double pressure,
        double oxygen, double sea, double biomass, double range, double ideal, QVFacilityType research)
    {
        var world = new QVGame(name);
        Assert.Equal((size, heat, pressure, oxygen, sea, biomass, range, ideal),
            (world.planetSize, world.baseHeat, world.airPressure,
                world.oxygenContent, world.baseSeaLevel, world.biomass, world.elevationRange, world.idealSeaLevel));
        Assert.Equal(research == Empty ? [Habitations1HabUnit] : [Habitations1HabUnit, research], world.researchLog);
    }

    [Fact]
    public void There_are_45_worlds_in_nine_bundles()
    {
        var bundles = Enum.GetValues<QVWorldBundle>().Select(AppDelegate.planetsInBundleAtIndex);
        Assert.Equal([5, 4, 5, 5, 1, 6, 7, 7, 5, 0], bundles.Select(worlds => worlds.Count));
        Assert.Equal(20, AppDelegate.iceWorlds().Count);
        Assert.Equal(["Venus", "Triton", "Huanca"], StartingWorlds.All.Where(w => w.IsRetrograde).Select(w => w.Name));
        Assert.Equal(QVWorldBundle.Count, AppDelegate.bundleForPlanet("mars"));
    }

    [Fact]
    public void A_new_world_starts_with_default_values()
    {
        var world = new QVGame("Mars");
        Assert.Matches("^Mars-[a-zA-Z0-9]{32}$", world.gameID);
        Assert.Equal((10000, -7200, TutorialStep.Infinity), (world.money, world.lastIndependenceIncrement, world.tutorialStep));
        Assert.Equal(QVGameDifficulty.Normal, world.difficulty);
        Assert.Equal([QVMineResource.Carbon], world.resourceLog);
        Assert.Equal([("Phobos", QVPlanetSize.Small), ("Deimos", QVPlanetSize.Tiny)],
            world.orbit.moons.Select(m => (m.name, m.size)));
        Assert.False(world.trappistTimer.isActive());
    }

    [Fact]
    public void Native_values_are_the_original_climate()
    {
        var world = World("Pontus");
        world.SetupPlanetSpecifics();
        Assert.Equal(334700 + 75000 * 0.046, world.baseHeatNative, 1e-6);
        // The sea level is 5,052,037 cm at 300 K. It falls by 1/99,500 of that with each millikelvin of difference.
        Assert.Equal(5052037 * (1 - (334700 + 3450 - 300000) / 99500.0), world.baseSeaLevelNative, 2.0);
    }

    [Fact]
    public void Earth_starts_with_its_cities()
    {
        var world = World("Earth");
        world.SetupPlanetSpecifics();
        Assert.Equal(12, world.cities.Count);
        Assert.Equal(("Northern Africa", "Oceania"), (world.cities[0].name, world.cities[^1].name));
        Assert.Equal((2367839000, 0.6468921569), (world.cities[7].population, world.cities[7].elevation));
        Assert.All(world.cities, city => Assert.True(city.warnedAboutDrowning && city.facilities.Count == 0));
        Assert.Equal(750, world.cities[4].effects.totalEffectForZone("biomass"));
        Assert.Equal((10, 30), (world.effects.totalEffectForZone("heat"), world.cultureSpent));
    }

    [Theory]
    [InlineData("Mars", "Fobos")] // the Spanish name of Phobos, but the player uses other languages
    [InlineData("Earth", "Meine Stadt")]
    [InlineData("Lethe", "Meine Stadt")]
    [InlineData("Chibania", "Mein Phobos")]
    [InlineData("Dania", "Mein Phobos")]
    public void Names_are_translated_when_the_language_changes_unless_the_player_chose_them(string planet, string customName)
    {
        var names = new[] { "Japanese", "English", "German" }.ToDictionary(static language => language, language =>
        {
            SetLanguage(language);
            SeededRandom.Shared.Seed(1);
            var world = World(planet);
            world.SetupPlanetSpecifics();
            QVBiosphere.setupBiosphereOnWorld(world);
            return GetNames(world);
        });
        var world = AppDelegate.currentGame;
        // Stores the language of the names. The other worlds are like old saves, which don't contain it.
        if (customName == "Fobos")
            world.TranslateNames();
        (world.allCitiesAndMoons(false).Find(city => city is QVMoon == customName.EndsWith("obos"))
            ?? throw new InvalidOperationException()).name = customName;
        world.hasStarted = true;
        foreach (var language in (string[])["Japanese", "English", "German"])
        {
            world.SaveChange();
            if (language == "English")
            {
                LanguageSelectionTable.Instanc.SetSelectedLanguage(language);
            }
            else
            {
                SetLanguage(language);
                AppDelegate.setCurrentGame(world = QVArchiver.LoadGame(world.gameID)!.game, false);
            }
            Assert.Equal([customName], GetNames(world).Except(names[language]));
            Assert.Equal(names[language].Length, GetNames(world).Length);
        }

        static string[] GetNames(QVGame world) =>
        [
            .. world.allCitiesAndMoons(false).Select(static city => city.name),
            .. world.natives.villages.Select(static village => village.name),
            .. world.biosphere.allOrganisms().Concat(world.biosphere.extinctSpecies).Select(static species => species.name),
        ];

        static void SetLanguage(string language)
        {
            QVArchiver.Save(language, QVConstants.QVLanguageSelectionUDKey);
            QVLocalization.currentLanguage = "";
        }
    }

    [Theory]
    [InlineData("Damu", true)]
    [InlineData("Huanca", false)]
    [InlineData("Mars", false)]
    public void Some_worlds_have_an_alien_artifact(string name, bool hasArtifact)
    {
        var world = World(name);
        world.SetupPlanetSpecifics();
        Assert.Equal((hasArtifact, hasArtifact), (world.trappistTimer.isActive(), world.zorazovodTimer.isActive()));
    }

    [Fact]
    public void Chibania_is_inhabited_by_early_humans()
    {
        var world = World("Chibania");
        world.SetupPlanetSpecifics();
        Assert.Equal([("Neanderthal", "Homo neanderthalensis"), ("Denisova", "Homo denisova"), ("Omo Kibish", "Homo sapiens")],
            world.natives.villages.Select(v => (v.name, v.GetTraits()[1].Value)));
        Assert.All(world.natives.villages, v => Assert.InRange(v.population, 5000, 10000));
        Assert.Equal((3, "Homo"), (world.natives.originalVillageCount, world.natives.speciesName));
        Assert.Equal(world.natives.totalPopulation(), world.natives.originalNativePopulation);
    }

    [Fact]
    public void Names_of_original_places_are_translated()
    {
        QVLocalization.currentLanguage = "German";
        var chibania = World("Chibania");
        var lethe = World("Lethe");
        chibania.SetupPlanetSpecifics();
        lethe.SetupPlanetSpecifics();
        Assert.Equal("Neandertal", chibania.natives.villages[0].name);
        Assert.Contains("Neu-Mumbai", lethe.cities.Select(city => city.name));
    }

    [Fact]
    public void The_elevation_range_of_unknown_worlds_depends_on_their_names()
    {
        var a = GetHeights("Kepler-442b");
        var b = GetHeights("Kepler-4");
        var c = GetHeights("Gliese");
        Assert.Equal(a, b);
        Assert.NotEqual(a, c);
        Assert.InRange(a.Range, 1500000, 6000000);
        Assert.InRange(a.Ideal / a.Range, 0.3, 0.7);

        static (double Range, double Ideal) GetHeights(string name)
        {
            var world = World(name);
            world.SetupPlanetSpecifics();
            Assert.Equal(QVPlanetSize.Normal, world.planetSize);
            return (world.elevationRange, world.idealSeaLevel);
        }
    }
}
