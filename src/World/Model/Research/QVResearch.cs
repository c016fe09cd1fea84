namespace Verdanova.World;

/// <summary>The research projects of a world. Each of them takes up a lab.</summary>
public sealed partial class QVResearch : WorldPart
{
    /// <summary>Sorted from oldest to newest.</summary>
    public List<ResearchProject> projects = [];

    /// <summary>When each hired lab expires, in seconds since 1970 by the clock of <see cref="Epoch"/>.</summary>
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
