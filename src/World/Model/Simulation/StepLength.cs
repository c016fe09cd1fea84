namespace Verdanova.World;

/// <summary>The length of a step, or of a part of a step, in increments of two seconds.</summary>
/// <param name="World">The time that passes in the world: the real time multiplied by the game speed.</param>
/// <param name="Real">The real time. Construction and all other countdowns advance by this amount.</param>
readonly record struct StepLength(int World, int Real)
{
    /// <summary>Returns the length of one part if the step is split. All parts add up to the whole step.</summary>
    public StepLength GetPart(int index, int partCount) => new(GetPart(World, index, partCount), GetPart(Real, index, partCount));

    static int GetPart(int increments, int index, int partCount)
    {
        var start = (long)increments * index / partCount;
        var end = (long)increments * (index + 1) / partCount;
        return (int)(end - start);
    }
}
