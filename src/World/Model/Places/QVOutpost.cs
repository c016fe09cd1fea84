namespace Verdanova.World;

/// <summary>An uninhabited place for mines.</summary>
public sealed partial class QVOutpost : QVSite
{
    public List<QVMine> modules = [];
    public double treasury;

    public QVOutpost() { }

    public QVOutpost(string? name, double xPos, double yPos) : base(name, xPos, yPos) { }
}
