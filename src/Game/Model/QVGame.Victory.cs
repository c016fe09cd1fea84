namespace Verdanova.Game;

// What it takes to win, and what winning is called here.
public sealed partial class QVGame
{
    public bool MeetsFactionVictoryRequirement() => throw new NotImplementedException();
    public string VictoryRequirement() => VictoryRequirementForWorld(planetName, independence);
    public static string VictoryRequirementForWorld(string planetName, double independence = 0) => throw new NotImplementedException();
    public static string VictoryTerm(string planetName, double independence) => throw new NotImplementedException();
}
