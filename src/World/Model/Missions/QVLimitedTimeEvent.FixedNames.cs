namespace Verdanova.World;

// A fixed name of a method that has a clearer one, too.
public sealed partial class QVLimitedTimeEvent
{
    /// <inheritdoc cref="GetProgress"/>
    public float PercentComplete() => GetProgress();
}
