using System.Globalization;
using System.Text.Json.Nodes;
using Verdanova.Engine;
using Verdanova.Game;
using Verdanova.Look;

namespace Verdanova.Compare;

/// <summary>Lets a generated world live for an hour, a night, and a week, and writes down how it is after each of them.</summary>
static class WorldRecorder
{
    static readonly TimeSpan step = TimeSpan.FromSeconds(2);

    static readonly QVFacilityZone[] zones =
        [QVFacilityZone.Heat, QVFacilityZone.Pressure, QVFacilityZone.Oxygen, QVFacilityZone.Water, QVFacilityZone.Biomass];

    static readonly double[] minutesAhead = [15, 100.5, 720, 1440];

    public static List<string> Record(int seed)
    {
        using var host = new HeadlessHost();
        FirstStart.Restore();
        GameScenes.AddAll();
        SeededRandom.Shared.Seed(1);
        VNRemoteResources.Instance.DefineResources();
        PluginZephra.Plugin = new();
        var world = new GeneratedWorld(seed).Make();

        var lines = new List<string>();
        AddState("beginning");
        for (var time = TimeSpan.Zero; time < TimeSpan.FromHours(1); time += step)
        {
            host.Clock.Advance(step);
            world.incrementResourcesFromLast();
        }
        AddState("hour");
        StayAway(host.Clock, world, TimeSpan.FromHours(9));
        AddState("night");
        StayAway(host.Clock, world, TimeSpan.FromDays(7));
        AddState("week");

        foreach (var notice in Notice.Open.ToArray()) notice.Close();
        return lines;

        void AddState(string moment)
        {
            AddSave(lines, moment, JsonNode.Parse(Records.Write(world)));
            foreach (var notice in Notice.Open) lines.Add($"{moment}: notice {notice.Title}: {notice.Text.ReplaceLineEndings(" ")}");
            foreach (var line in DescribeForecast(world)) lines.Add($"{moment}: {line}");
        }
    }

    static void StayAway(ManualClock clock, QVGame world, TimeSpan time)
    {
        clock.Advance(time);
        world.incrementResourcesFromLast();
    }

    /// <summary>Adds a line for each value of a save, such as "night.cities[0].population = 1200".</summary>
    static void AddSave(List<string> lines, string path, JsonNode? node)
    {
        switch (node)
        {
            case JsonObject record:
                foreach (var (name, value) in record) AddSave(lines, $"{path}.{name}", value);
                break;
            case JsonArray list:
                for (var i = 0; i < list.Count; i++) AddSave(lines, $"{path}[{i}]", list[i]);
                break;
            default:
                lines.Add($"{path} = {node?.ToJsonString()}");
                break;
        }
    }

    static IEnumerable<string> DescribeForecast(QVGame world)
    {
        var forecast = world.GetForecast();
        foreach (var danger in world.GetDangers())
        {
            yield return $"danger {danger.Target} {danger.Zone} in {danger.MinutesLeft} minutes {danger.Species?.name} {danger.City?.name}";
        }
        foreach (var zone in zones)
        {
            yield return $"forecast {zone}: {Join(minutesAhead.Select(minutes => forecast.GetValue(minutes, zone)))}";
        }
        yield return $"forecast people without a home: {Join(minutesAhead.Select(forecast.CountHomeless))}";
        yield return $"forecast food: {Join(minutesAhead.Select(minutes => forecast.GetFood(minutes)))}";

        Effect[] effects = [Effect.Heat, Effect.Pressure, Effect.Oxygen, Effect.Water, Effect.Biomass, Effect.Money, Effect.Population];
        foreach (var effect in effects)
        {
            yield return $"causes of {effect}: {string.Join(", ", world.GetInfluences(effect).Select(static one => $"{one.Cause} {Format(one.Amount)}"))}";
        }
        yield return $"habitability: {Format(world.habitabilityScore())} {world.habitabilityDesc()}";
    }

    static string Join(IEnumerable<double> values) => string.Join(" ", values.Select(Format));

    /// <summary>Formats a number so that no digit is lost.</summary>
    static string Format(double value) => value.ToString("R", CultureInfo.InvariantCulture);
}
