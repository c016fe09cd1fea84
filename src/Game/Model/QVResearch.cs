namespace Verdanova.Game;

/// <summary>What a world is researching, each project in a lab of its own.</summary>
public sealed partial class QVResearch
{
    public List<ResearchProject> projects = [];

    /// <summary>When the hired labs expire, in seconds of <see cref="Epoch"/>.</summary>
    public List<long> purchasedSlotThresholds = [];
}

public sealed partial class ResearchProject
{
    public QVFacilityType type;
    public int incrementsTotal;
    public int incrementsRemaining;

    public ResearchProject() { }
}
