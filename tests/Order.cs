using Xunit.Abstractions;
using Xunit.Sdk;

// The engine keeps its state in static fields. Each process can only run one game, so tests can't run in parallel.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Verdanova.Tests;

/// <summary>
/// Runs tests in the same order on every machine. No test may depend on that order: if the environment variable TEST_ORDER is a
/// number, it is the seed for shuffling the tests. TEST_PART=2/4 runs the second of four parts, so that several processes can
/// share the tests. Neighboring tests stay in the same part, because they mostly need the same screens and worlds.
/// </summary>
public sealed class Order : ITestCollectionOrderer, ITestCaseOrderer
{
    const int GroupSize = 8;

    static readonly string? seed = Environment.GetEnvironmentVariable("TEST_ORDER");

    static readonly int[] part = [.. (Environment.GetEnvironmentVariable("TEST_PART") ?? "1/1").Split('/').Select(int.Parse)];
    static int caseCount;

    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> collections) =>
        Sort(collections, c => c.DisplayName);

    public IEnumerable<T> OrderTestCases<T>(IEnumerable<T> cases) where T : ITestCase =>
        Array.FindAll(Sort(cases, c => c.DisplayName), static _ => caseCount++ / GroupSize % part[1] == part[0] - 1);

    static T[] Sort<T>(IEnumerable<T> all, Func<T, string> name)
    {
        var sorted = all.OrderBy(name, StringComparer.Ordinal).ToArray();
        if (int.TryParse(seed, out var order))
            new Random(order).Shuffle(sorted);
        return sorted;
    }
}
