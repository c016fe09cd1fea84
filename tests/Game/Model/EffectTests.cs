namespace Verdanova.Tests;

public class EffectTests : GameTest
{
    [Fact]
    public void An_exclusive_effect_is_only_added_once()
    {
        World();
        var effects = new QVBackgroundEffects();
        Assert.True(effects.addEntryWithEffectsIsExclusive("Festival", new("population", "100"), true));
        Assert.False(effects.addEntryWithEffectsIsExclusive("Festival", new("population", "100"), true));
        effects.AddEvent("Festival", Effect.Population, -30);
        Assert.Equal((70, 0), (effects.totalEffectForZone("population"), effects.totalEffectForZone("heat")));
        Assert.Equal("2035", effects.entryWithName("Festival")!.ValueForKey("year"));
    }

    /// <summary>Tests that totals, which are kept, follow each change, even if the number of effects stays the same.</summary>
    [Fact]
    public void The_total_follows_each_change()
    {
        var effects = World().effects;
        effects.AddEvent("Rain", Effect.Water, 1);
        effects.AddEvent("Flood", Effect.Water, 2);
        Assert.Equal(3, effects.totalEffectForZone(Effect.Water));
        effects.effects.RemoveAt(0);
        effects.AddEvent("Drought", Effect.Water, -4);
        Assert.Equal(-2, effects.totalEffectForZone(Effect.Water));
        effects.Clear();
        Assert.Equal(0, effects.totalEffectForZone(Effect.Water));
    }

    [Fact]
    public void A_culture_boost_doubles_the_income_from_events()
    {
        var world = World();
        world.effects.AddEvent("Trade", Effect.Money, 1.5);
        world.effects.AddEvent("Theft", Effect.Money, -1);
        world.cultureBoostSecondsRemaining = 1;
        Assert.Equal(1, world.effects.totalEffectForZone("money"));
        Assert.Equal("3.000", world.effects.entriesForZoneAndIsPositive("money", true).Single().ValueForKey("money"));
        Assert.Equal("-1", world.effects.entriesForZoneAndIsPositive("money", false).Single().ValueForKey("money"));
        Assert.Equal(["3.000", "-2.000"], world.effects.entriesForZone("money").Select(e => e.ValueForKey("money")));
        Assert.Equal("1.5", world.effects.entryWithName("Trade")!.ValueForKey("money"));
    }
}
