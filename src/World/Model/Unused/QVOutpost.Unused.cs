namespace Verdanova.World;

public sealed partial class QVOutpost
{
    /// <summary>Returns whether events can hit the outpost, which is always the case.</summary>
    public bool isErisable() => true;
}
