namespace Verdanova.World;

/// <summary>The length of a step, or of a part of a step, in increments of two seconds.</summary>
/// <param name="World">The time that passes in the world: the real time multiplied by the game speed.</param>
/// <param name="Real">The real time. Construction and all other countdowns advance by this amount.</param>
readonly record struct StepLength(int World, int Real)
{
    /// <summary>Returns the length of a step that never ends, so that a forecast can look ahead as far as necessary.</summary>
    /// <param name="speed">The game speed, at least 1.</param>
    public static StepLength GetEndless(int speed)
    {
        var real = int.MaxValue / speed;
        return new(real * speed, real);
    }

    /// <summary>
    /// Returns whether a step is longer than a minute. Values that were cached before such a step are outdated.
    /// </summary>
    public static bool IsLong(int increments) => increments > QVConstants.QVGameIncrementCountPerMin;

    /// <summary>Returns the length of the part between two moments. All parts add up to the whole step.</summary>
    /// <param name="start">The start of the part, in increments of the world.</param>
    /// <param name="end">The end of the part, in increments of the world.</param>
    public StepLength GetPart(int start, int end) => new(end - start, GetRealTime(end) - GetRealTime(start));

    /// <summary>Returns how much time passes in the world during an amount of real time.</summary>
    public int GetWorldTime(int realTime) => (int)((long)World * realTime / Real);

    int GetRealTime(int worldTime) => (int)((long)Real * worldTime / World);
}
