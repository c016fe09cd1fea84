using Verdanova.Bench;
using Verdanova.Engine;
using Verdanova.Look;

Culture.UseInvariant();
InitialState.Restore(); // records the game's initial state before a benchmark changes it
foreach (var name in args.Length > 0 ? args : [.. Benchmarks.All.Keys])
{
    if (Benchmarks.All.TryGetValue(name, out var run))
        Console.WriteLine($"{name + ":",-12}{run()}");
    else
        return Fail($"There is no benchmark '{name}', only {string.Join(", ", Benchmarks.All.Keys)}.");
}
return 0;

static int Fail(string message)
{
    Console.Error.WriteLine(message);
    return 2;
}
