namespace Verdanova.World;

public sealed partial class QVOutpost
{
    /// <summary>Any of them may be struck by events.</summary>
    public bool isErisable() => true;
}
