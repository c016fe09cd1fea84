namespace Verdanova.Game;

public sealed partial class QVGame
{
    public void addResearch(QVFacilityType researchID) => researchLog.AddIfAbsent(researchID);

    public double researchTimeForType(QVFacilityType type) => throw new NotImplementedException();
    public void beginResearchOfType(QVFacilityType type) => throw new NotImplementedException();
    public void finishResearchOfType(QVFacilityType type) => throw new NotImplementedException();
    public void researchResourceType(QVMineResource type) => throw new NotImplementedException();
    public bool hasResearchedType(QVFacilityType type) => throw new NotImplementedException();
    public void ResearchTasks(QVFacilityType type) => throw new NotImplementedException();
    public void IsComplete(string title) => throw new NotImplementedException();
}
