using Xunit.Abstractions;
using Xunit.Sdk;

// The engine is one running game in one process: tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Verdanova.Tests;

/// <summary>
/// Tests run in the same order everywhere. No test may need it: TEST_ORDER=1 (or any other number) shuffles them.
/// </summary>
public sealed class Order : ITestCollectionOrderer, ITestCaseOrderer
{
    static readonly string? seed = Environment.GetEnvironmentVariable("TEST_ORDER");

    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> collections) =>
        Sort(collections, c => c.DisplayName);

    public IEnumerable<T> OrderTestCases<T>(IEnumerable<T> cases) where T : ITestCase => Sort(cases, c => c.DisplayName);

    static IEnumerable<T> Sort<T>(IEnumerable<T> all, Func<T, string> name)
    {
        var sorted = all.OrderBy(name, StringComparer.Ordinal).ToArray();
        if (int.TryParse(seed, out var order)) new Random(order).Shuffle(sorted);
        return sorted;
    }
}
