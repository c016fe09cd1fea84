namespace Verdanova.World;

public sealed partial class ResearchProject
{
    public bool canHurryResearch() => QVArchiver.LoadAll().op >= HurryCost();

    public void hurryResearch()
    {
        if (canHurryResearch() && IsUnderWay)
            QVCurrentGame.Buy(new(Points: HurryCost()), FinishResearch);
    }
}
