namespace Verdanova.World;

/// <summary>Takes another interval after each time it has fired.</summary>
public sealed class RKVariableCountdown : RKCountdown
{
    /// <summary>Seconds by which the interval may be longer or shorter.</summary>
    public int randRadius;

    public RKVariableCountdown() { }

    public RKVariableCountdown(int timeInterval, int randRadius, Action action, bool repeats) : base(timeInterval, action, repeats) =>
        this.randRadius = randRadius;

    public override void startCountdown()
    {
        var interval = hasFired ? RKConstants.RKRandRadius(timeInterval, randRadius) : timeInterval;
        base.startCountdown();
        iterationThreshold = interval / QVConstants.QVGameIncrementTimeInterval;
    }
}
