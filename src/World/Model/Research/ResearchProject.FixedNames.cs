namespace Verdanova.World;

// Fixed names of members that have a clearer name, too.
public sealed partial class ResearchProject
{
    /// <inheritdoc cref="WorldPart.World"/>
    public QVGame QVCurrentGame => World;
}
