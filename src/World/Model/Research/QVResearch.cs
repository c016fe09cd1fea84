namespace Verdanova.World;

/// <summary>What a world is researching, each project in a lab of its own.</summary>
public sealed partial class QVResearch
{
    /// <summary>In the order in which they were begun.</summary>
    public List<ResearchProject> projects = [];

    /// <summary>When the hired labs expire, in seconds of <see cref="Epoch"/>.</summary>
    public List<long> purchasedSlotThresholds = [];

    public void IncrementWithCount(int iterationCount)
    {
        foreach (var project in projects.ToArray())
        {
            project.incrementsRemaining -= iterationCount;
            if (project.incrementsRemaining > 0) continue;
            project.FinishResearch();
            projects.Remove(project);
        }
    }

    public void BeginResearch(QVFacilityType type, int incrementsRemaining) => projects.Add(new(type, incrementsRemaining));

    public bool IsResearching(QVFacilityType type) => projects.Exists(project => project.type == type);

    public void RemoveResearch(QVFacilityType type) => projects.RemoveAll(project => project.type == type);

    public ResearchProject? RandomResearch() => projects.RandomObject();
}
