namespace Verdanova.World;

// A fixed name of a method that has a clearer one, too.
public partial class RKCountdown
{
    /// <inheritdoc cref="GetProgress"/>
    public float PercentComplete() => GetProgress();
}
