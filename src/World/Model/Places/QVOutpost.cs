namespace Verdanova.World;

/// <summary>An uninhabited place for mines.</summary>
public sealed partial class QVOutpost : QVSite
{
    public List<QVMine> modules = [];
    public double treasury;

    public QVOutpost() { }

    public QVOutpost(string? name, double xPos, double yPos) : base(name, xPos, yPos) { }

    /// <summary>Returns a copy of the outpost and its mines for a copy of the world.</summary>
    internal QVOutpost Copy()
    {
        var copy = (QVOutpost)MemberwiseClone();
        copy.modules = modules.ConvertAll(static mine => mine.Copy());
        return copy;
    }
}
