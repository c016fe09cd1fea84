using System.Collections;
using System.Numerics;
using System.Reflection;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Verdanova.Engine;

namespace Verdanova.Tests;

public class RecordTests : GameTest
{
    [Fact]
    public void All_fields_survive_saving_and_loading()
    {
        string[] setByLoading = ["mineBoostFactor", "cultureBoostFactor", "birthrateBoostFactor", "researchType", "timeInterval",
            "randRadius"];
        AssertSurvivesSaving<QVSavedGame>(setByLoading);
        AssertSurvivesSaving<QVData>([.. setByLoading, "roster"]); // loading adds the missing governors
        AssertSurvivesSaving<BRDictEntry>();

        static void AssertSurvivesSaving<T>(params string[] setByLoading) where T : class, new()
        {
            var record = new T();
            FillFields(record);
            var written = Serialize(record);
            var rewritten = Serialize(Read<T>(written));
            Assert.Equal(setByLoading.Order(),
                FindDifferences(JsonNode.Parse(written), JsonNode.Parse(rewritten)).Distinct().Order());
        }
    }

    [Fact]
    public void Fields_are_written_in_order_and_never_null()
    {
        var moon = new QVMoon
        {
            siteID = "a",
            name = "Ätna \"+\"",
            x = 0.1,
            elevation = 1e9,
            effects = null!,
            tradeRoutes = null!,
            population = 1234567.5,
            size = QVPlanetSize.Huge,
        };
        Assert.Equal("""
            {"siteID":"a","name":"Ätna \"+\"","x":0.1,"y":0,"elevation":1000000000,"effects":{"effects":[]},"tradeRoutes":[],
            "facilities":[],"habitations":0,"population":1234567.5,"previousPopulation":0,"warnedAboutDrowning":false,
            "warnedAboutEvacuation":false,"purchasedFacilities":0,"governorID":999999,"size":5}
            """.ReplaceLineEndings(""), Serialize(moon));
    }

    [Fact]
    public void Missing_fields_have_their_default_values()
    {
        var data = Read<QVData>("""{"name" : "Verdanova"}""");
        Assert.Equal((20, 20, 0, 0), (data.op, data.orvexPoints, data.firstInstalled, data.stringEntries.Count));
        Assert.Equal(57, Read<QVData>("""{"orvexPoints":57,"deviceIDs":null}""").op);
        Assert.Equal(0, Read<QVData>("""{"op":0}""").op);
        Assert.Equal(1, Read<QVSavedGame>("{}").bioSpraed);
    }

    [Fact]
    public void An_invalid_number_does_not_prevent_saving()
    {
        var saved = new QVSavedGame { game = new("Mars"), bioSpraed = double.NaN, savedDate = Time.Now };
        saved.game.money = double.PositiveInfinity;
        saved.game.worldkillerRescueChance = float.NaN;
        using var log = new LogRecorder();
        var loaded = Read<QVSavedGame>(Serialize(saved));
        Assert.Equal((1, 0, 0, 218000),
            (loaded.bioSpraed, loaded.game.money, loaded.game.worldkillerRescueChance, loaded.game.baseHeat));
        Assert.Contains(log.Lines, line => line.Contains("QVGame.money"));
    }

    [Fact]
    public void A_loaded_world_is_consistent()
    {
        var world = new QVGame("Venus") { retrogradeRotation = false, mineBoostFactor = 9, researchType = QVFacilityType.Count };
        world.trappistTimer = new(60, () => { }, true);
        foreach (var title in (string[])["a", "b"])
            world.currentMissions.Add(new() { title = title, missionType = QVMissionType.ChangeWater });
        world.priorityMission = world.currentMissions[1];
        world.paused = true;
        var loaded = Read<QVGame>(Serialize(world));

        Assert.Same(loaded.currentMissions[1], loaded.priorityMission);
        Assert.Equal((true, true, 2), (loaded.paused, loaded.retrogradeRotation, loaded.mineBoostFactor));
        Assert.Equal(QVFacilityType.Empty, loaded.researchType);
        Assert.Equal(1800, loaded.trappistTimer.timeInterval);
        Assert.Equal((world.lastIncrement, DateTimeKind.Utc), (loaded.lastIncrement, loaded.lastIncrement.Kind));

        world.currentMissions.RemoveAt(1);
        Assert.Null(Read<QVGame>(Serialize(world)).priorityMission); // the pinned mission is no longer in the list
    }

    [Fact]
    public void Countdowns_are_correct_in_every_time_zone()
    {
        Time.Clock = new ClockInTimeZone(hours: 2);
        Assert.Equal(60, Time.Now.AddMinutes(1).TimeIntervalSinceNow());
        Assert.Equal(60, Time.UtcNow.AddMinutes(1).TimeIntervalSinceNow());
    }

    [Fact]
    public void Dates_are_saved_with_their_time_zone()
    {
        Time.Clock = new ClockInTimeZone(hours: 2);
        var saved = new QVSavedGame { savedDate = new DateTime(2030, 1, 1, 21, 30, 0, DateTimeKind.Local) };
        Assert.Equal(new DateTime(2030, 1, 1, 19, 30, 0), Read<QVSavedGame>(Serialize(saved)).savedDate);

        var local = new BRDateTime(new DateTime(2030, 1, 1, 21, 30, 0, DateTimeKind.Local));
        Assert.Equal("""{"ticks":640291302000000000,"dateTimeKind":2}""", Serialize(local));
        var loaded = Read<BRDateTime>(Serialize(local));
        Assert.Equal((local, DateTimeKind.Local), (loaded, loaded.value.Kind));
    }

    [Fact]
    public void Dictionaries_are_saved_as_two_lists()
    {
        Assert.Equal("""{"keys":[7,9],"values":[100,250]}""", Serialize(new LongLongDictionary { [7] = 100, [9] = 250 }));
        Assert.Equal(250, Read<LongLongDictionary>("""{"keys":[7,9],"values":[100,250]}""")[9]);
        var error = Assert.Throws<JsonException>(() => Read<LongLongDictionary>("""{"keys":[1,2,3],"values":[10,20]}"""));
        Assert.Contains("3 keys and 2 values", error.Message);
        Assert.Throws<ArgumentException>(() => Read<LongLongDictionary>("""{"keys":[5,5],"values":[1,2]}"""));
    }

    [Fact]
    public void Adding_a_key_again_replaces_its_value()
    {
        var ordered = new QVDictionary("k", "a");
        ordered.Add("j", "b");
        ordered.Add("k", "c");
        Assert.Equal([("j", "b"), ("k", "c")], ordered.entries.Select(e => (e.key, e.value)));

        var kept = new BRDictionary("k", "a");
        kept.Add("j", 2.5);
        kept.Add("k", true);
        kept.AddDefault("j", "x");
        Assert.Equal([("k", "True"), ("j", "2.5")], kept.entries.Select(e => (e.key, e.value)));
        Assert.Equal((true, 2.5), (kept.BoolForKey("k"), kept.DoubleforKey("j")));
    }

    [Fact]
    public void Victories_are_recorded_by_world()
    {
        var history = new QVVictoryHistory();
        history.Add(new() { planetName = "Mars", increments = 120000, faction = QVFaction.FFI });
        history.Add(new() { planetName = "Mars", increments = 95000, isUsingBiospheres = true });
        Assert.Equal((95000, 0), (history.FastestVictoryOnWorld("Mars"), history.FastestVictoryOnWorld("Venus")));
        Assert.True(history.HasAchievedVictoryOnWorld("Mars", QVFaction.FFI) && history.HasAchievedVictoryWithBiosphere(""));
        Assert.False(history.HasAchievedVictoryOnWorld("Mars", QVFaction.Sons)
            || history.HasAchievedVictoryWithBiosphere("Venus"));
    }

    sealed class ClockInTimeZone(int hours) : Clock
    {
        public override DateTime UtcNow => new(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        public override TimeSpan Monotonic => default;
        public override TimeZoneInfo Zone => TimeZoneInfo.CreateCustomTimeZone("x", TimeSpan.FromHours(hours), "x", "x");
    }

    static T Read<T>(string json) where T : class, new() => Records.Read<T>(Encoding.UTF8.GetBytes(json));

    static string Serialize<T>(T record) where T : class => Encoding.UTF8.GetString(Records.Write(record));

    static int count;

    /// <summary>
    /// Sets all fields of a record, including nested ones, to values other than their defaults. No number or text is used twice.
    /// </summary>
    static void FillFields(object record)
    {
        foreach (var field in record.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public))
            field.SetValue(record, CreateValue(field.FieldType));
        if (record is QVGame world)
            world.priorityMission = world.currentMissions[0]; // must be in the list, or loading drops it
        foreach (var date in record.GetType().GetProperties().Where(p => p.PropertyType == typeof(DateTime) && p.CanWrite))
            date.SetValue(record, new DateTime(2030, 1, 1, 0, 0, ++count % 60, DateTimeKind.Utc));
    }

    static object CreateValue(Type type)
    {
        count++;
        if (type == typeof(string)) return $"text {count}";
        if (type == typeof(bool)) return true;
        if (type == typeof(Vector2)) return new Vector2(count, count + 0.1f);
        if (type == typeof(DateTimeKind)) return DateTimeKind.Utc;
        if (type.IsEnum) return Enum.ToObject(type, 3);
        if (type.IsValueType) return Convert.ChangeType(count + 0.25, type);

        var instance = Activator.CreateInstance(type)!;
        if (instance is IList list)
            list.Add(CreateValue(type.GenericTypeArguments[0]));
        else
            FillFields(instance);
        return instance;
    }

    static IEnumerable<string> FindDifferences(JsonNode? a, JsonNode? b, string name = "") => (a, b) switch
    {
        (JsonObject x, JsonObject y) =>
            x.Union(y).Select(p => p.Key).Distinct().SelectMany(key => FindDifferences(x[key], y[key], key)),
        (JsonArray x, JsonArray y) when x.Count == y.Count => x.Zip(y).SelectMany(p => FindDifferences(p.First, p.Second, name)),
        _ => JsonNode.DeepEquals(a, b) ? [] : [name],
    };
}
