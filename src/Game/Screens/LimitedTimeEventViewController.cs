namespace Verdanova.Game;

/// <summary>What a limited-time event asks for and gives.</summary>
public static class LimitedTimeEventViewController
{
    public static void ShowMilestoneDetails(QVLimitedTimeEventMilestone milestone) => throw new NotImplementedException();
}
