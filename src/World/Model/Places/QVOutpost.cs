namespace Verdanova.World;

/// <summary>A place without people, for mining.</summary>
public sealed partial class QVOutpost : QVSite
{
    public List<QVMine> modules = [];
    public double treasury;

    public QVOutpost() { }

    public QVOutpost(string? name, double xPos, double yPos) : base(name, xPos, yPos) { }
}
