namespace Verdanova.World;

/// <summary>
/// A countdown that takes a different, random time on each run. Only the first run takes exactly
/// <see cref="RKCountdown.timeInterval"/> seconds.
/// </summary>
public sealed class RKVariableCountdown : RKCountdown
{
    /// <summary>The maximum difference between a random time and <see cref="RKCountdown.timeInterval"/>, in seconds.</summary>
    public int randRadius;

    public RKVariableCountdown() { }

    public RKVariableCountdown(int timeInterval, int randRadius, Action action, bool repeats)
        : base(timeInterval, action, repeats)
    {
        this.randRadius = randRadius;
    }

    public override void startCountdown()
    {
        var interval = hasFired ? RKConstants.RKRandRadius(timeInterval, randRadius) : timeInterval;
        base.startCountdown();
        iterationThreshold = interval / QVConstants.QVGameIncrementTimeInterval;
    }
}
