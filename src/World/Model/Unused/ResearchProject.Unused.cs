namespace Verdanova.World;

public sealed partial class ResearchProject
{
    public bool canHurryResearch() => QVArchiver.LoadAll().op >= HurryCost();

    public void hurryResearch()
    {
        if (canHurryResearch() && IsUnderWay)
            World.Buy(new(Points: HurryCost()), FinishResearch);
    }
}
