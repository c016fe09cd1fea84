using System.Globalization;
using System.Text.Json.Nodes;
using Verdanova.Engine;
using Verdanova.Look;

namespace Verdanova.Compare;

/// <summary>Simulates a generated world for an hour, a night, and a week, and describes its state after each of them.</summary>
static class WorldRecorder
{
    static readonly TimeSpan step = TimeSpan.FromSeconds(2);

    static readonly QVFacilityZone[] zones =
        [QVFacilityZone.Heat, QVFacilityZone.Pressure, QVFacilityZone.Oxygen, QVFacilityZone.Water, QVFacilityZone.Biomass];

    static readonly Effect[] effects =
        [Effect.Heat, Effect.Pressure, Effect.Oxygen, Effect.Water, Effect.Biomass, Effect.Money, Effect.Population];

    /// <summary>The times for which forecasts are compared.</summary>
    static readonly double[] minutesAhead = [15, 100.5, 720, 1440];

    public static List<string> Record(int seed)
    {
        using var host = new HeadlessHost();
        InitialState.StartNewInstallation();
        var world = new GeneratedWorld(seed).Create();
        world.FillEventDeck();

        var lines = new List<string>();
        AddState(lines, world, "beginning");
        PlayForAnHour(host.Clock, world);
        AddState(lines, world, "hour");
        StayAway(host.Clock, world, TimeSpan.FromHours(9));
        AddState(lines, world, "night");
        StayAway(host.Clock, world, TimeSpan.FromDays(7));
        AddState(lines, world, "week");

        Situations.CloseNotices();
        return lines;
    }

    static void PlayForAnHour(ManualClock clock, QVGame world)
    {
        for (var time = TimeSpan.Zero; time < TimeSpan.FromHours(1); time += step)
        {
            clock.Advance(step);
            world.incrementResourcesFromLast();
        }
    }

    static void StayAway(ManualClock clock, QVGame world, TimeSpan time)
    {
        clock.Advance(time);
        world.incrementResourcesFromLast();
    }

    /// <summary>Adds lines with everything that the world would save, the open notices, and the forecasts.</summary>
    static void AddState(List<string> lines, QVGame world, string moment)
    {
        AddSavedValues(lines, moment, JsonNode.Parse(Records.Write(world)));
        foreach (var notice in Notice.Open)
        {
            lines.Add($"{moment}: notice {notice.Title}: {notice.Text.ReplaceLineEndings(" ")}");
        }
        lines.AddRange(DescribeForecast(world).Select(line => $"{moment}: {line}"));
    }

    /// <summary>Adds a line for each value of a save, such as "night.cities[0].population = 1200".</summary>
    static void AddSavedValues(List<string> lines, string path, JsonNode? node)
    {
        switch (node)
        {
            case JsonObject record:
                foreach (var (name, value) in record)
                    AddSavedValues(lines, $"{path}.{name}", value);
                break;
            case JsonArray list:
                for (var i = 0; i < list.Count; i++)
                    AddSavedValues(lines, $"{path}[{i}]", list[i]);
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
            var target = danger.Species?.name ?? danger.City?.name ?? $"{danger.Target}";
            yield return $"danger to {target} in {danger.MinutesLeft} minutes: {danger.Zone}";
        }
        foreach (var zone in zones)
        {
            yield return $"forecast {zone}: {Join(minutesAhead.Select(minutes => forecast.GetValue(minutes, zone)))}";
        }
        yield return $"forecast people without a home: {Join(minutesAhead.Select(forecast.CountHomeless))}";
        yield return $"forecast food: {Join(minutesAhead.Select(minutes => forecast.GetFood(minutes)))}";

        foreach (var effect in effects)
        {
            var causes = world.GetInfluences(effect).Select(static influence => $"{influence.Cause} {Format(influence.Amount)}");
            yield return $"causes of {effect}: {string.Join(", ", causes)}";
        }
        yield return $"habitability: {Format(world.habitabilityScore())} {world.habitabilityDesc()}";
    }

    static string Join(IEnumerable<double> values) => string.Join(" ", values.Select(Format));

    /// <summary>Formats a number so that no digit is lost.</summary>
    static string Format(double value) => value.ToString("R", CultureInfo.InvariantCulture);
}
