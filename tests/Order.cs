using Xunit.Abstractions;
using Xunit.Sdk;

// The engine is one running game in one process: tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Verdanova.Tests;

/// <summary>
/// Tests run in the same order everywhere. No test may need it: TEST_ORDER=1 (or any other number) shuffles them.
/// TEST_PART=2/4 runs the second of four parts: one process has one game, but a machine can run several. Neighbours stay together,
/// as they mostly need the same screens and worlds.
/// </summary>
public sealed class Order : ITestCollectionOrderer, ITestCaseOrderer
{
    const int Together = 8;

    static readonly string? seed = Environment.GetEnvironmentVariable("TEST_ORDER");

    static readonly int[] part = [.. (Environment.GetEnvironmentVariable("TEST_PART") ?? "1/1").Split('/').Select(int.Parse)];
    static int seen;

    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> collections) =>
        Sort(collections, c => c.DisplayName);

    public IEnumerable<T> OrderTestCases<T>(IEnumerable<T> cases) where T : ITestCase =>
        Array.FindAll(Sort(cases, c => c.DisplayName), static _ => seen++ / Together % part[1] == part[0] - 1);

    static T[] Sort<T>(IEnumerable<T> all, Func<T, string> name)
    {
        var sorted = all.OrderBy(name, StringComparer.Ordinal).ToArray();
        if (int.TryParse(seed, out var order)) new Random(order).Shuffle(sorted);
        return sorted;
    }
}
