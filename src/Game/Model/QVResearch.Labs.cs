namespace Verdanova.Game;

public sealed partial class QVResearch
{
    public void IncrementWithCount(int iterationCount) => throw new NotImplementedException();
    public int AvailableLabs() => throw new NotImplementedException();
    public bool IsResearching(QVFacilityType type) => throw new NotImplementedException();
    public void CullSlots() => throw new NotImplementedException();
}

public sealed partial class ResearchProject
{
    public int SecondsRemaining() => throw new NotImplementedException();
    public void FinishResearch() => throw new NotImplementedException();
}
