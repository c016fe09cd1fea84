namespace Verdanova.World;

/// <summary>The length of a step, or of a part of a step, in increments of two seconds.</summary>
/// <param name="World">The time that passes in the world: the real time multiplied by the game speed.</param>
/// <param name="Real">The real time. Construction and all other countdowns advance by this amount.</param>
readonly record struct StepLength(int World, int Real)
{
    /// <summary>An absence that never ends, at normal speed.</summary>
    public static readonly StepLength Endless = new(int.MaxValue, int.MaxValue);

    /// <summary>Returns whether a step is longer than a minute. Values that were cached before such a step are outdated.</summary>
    public static bool IsLong(int increments) => increments > QVConstants.QVGameIncrementCountPerMin;

    /// <summary>Returns the length of the part between two moments. All parts add up to the whole step.</summary>
    /// <param name="start">The start of the part, in increments of the world.</param>
    /// <param name="end">The end of the part, in increments of the world.</param>
    public StepLength GetPart(int start, int end) => new(end - start, GetRealTime(end) - GetRealTime(start));

    int GetRealTime(int worldTime) => (int)((long)Real * worldTime / World);
}
