using System.Collections;
using System.Numerics;
using System.Reflection;
using System.Text;
using System.Text.Json.Nodes;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class RecordTests
{
    [Fact]
    public void All_fields_of_all_records_come_back()
    {
        // These are set anew by loading.
        ComesBack<QVSavedGame>("mineBoostFactor", "cultureBoostFactor", "birthrateBoostFactor", "researchType", "timeInterval", "randRadius");
        ComesBack<QVData>("mineBoostFactor", "cultureBoostFactor", "birthrateBoostFactor", "researchType", "timeInterval", "randRadius");
        ComesBack<BRDictEntry>();

        static void ComesBack<T>(params string[] setAnew) where T : class, new()
        {
            var record = new T();
            Fill(record);
            var written = Text(record);
            var again = Text(Records.Read<T>(Encoding.UTF8.GetBytes(written)));
            Assert.Equal(setAnew.Order(), Differences(JsonNode.Parse(written), JsonNode.Parse(again)).Distinct().Order());
        }
    }

    [Fact]
    public void A_record_is_its_fields_in_order_the_base_first_and_nothing_is_null()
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
        Assert.Equal("""{"siteID":"a","name":"Ätna \"+\"","x":0.1,"y":0,"elevation":1000000000,"effects":{"effects":[]},"tradeRoutes":[],"""
            + """ "facilities":[],"habitations":0,"population":1234567.5,"previousPopulation":0,"warnedAboutDrowning":false,"""[1..]
            + """ "warnedAboutEvacuation":false,"purchasedFacilities":0,"governorID":999999,"size":5}"""[1..], Text(moon));
    }

    static string Text<T>(T record) where T : class => Encoding.UTF8.GetString(Records.Write(record));

    static int count;

    /// <summary>Gives every field a value of its own that no new record has.</summary>
    static void Fill(object record)
    {
        foreach (var field in record.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public)) field.SetValue(record, Value(field.FieldType));
        foreach (var date in record.GetType().GetProperties().Where(p => p.PropertyType == typeof(DateTime) && p.CanWrite))
            date.SetValue(record, new DateTime(2030, 1, 1, 0, 0, ++count % 60, DateTimeKind.Utc));
    }

    static object Value(Type type)
    {
        count++;
        if (type == typeof(string)) return $"text {count}";
        if (type == typeof(bool)) return true;
        if (type == typeof(Vector2)) return new Vector2(count, count + 0.1f);
        if (type == typeof(DateTimeKind)) return DateTimeKind.Utc;
        if (type.IsEnum) return Enum.ToObject(type, 3);
        if (type.IsValueType) return Convert.ChangeType(count + 0.25, type);
        var made = Activator.CreateInstance(type)!;
        if (made is IList list) list.Add(Value(type.GenericTypeArguments[0]));
        else Fill(made);
        return made;
    }

    static IEnumerable<string> Differences(JsonNode? a, JsonNode? b, string name = "") => (a, b) switch
    {
        (JsonObject x, JsonObject y) => x.Select(p => p.Key).Union(y.Select(p => p.Key)).SelectMany(key => Differences(x[key], y[key], key)),
        (JsonArray x, JsonArray y) when x.Count == y.Count => x.Zip(y).SelectMany(p => Differences(p.First, p.Second, name)),
        _ => JsonNode.DeepEquals(a, b) ? [] : [name],
    };
}
