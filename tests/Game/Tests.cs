// The engine is one running game in one process: tests take turns.
[assembly: CollectionBehavior(DisableTestParallelization = true)]
