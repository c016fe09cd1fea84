namespace Verdanova.Game;

/// <summary>
/// A row of RoadTexts.txt, with the texts for a road to victory. All texts are translation keys. The road has 20 steps, but the
/// texts may be for only a part of it.
/// </summary>
/// <param name="Id">The name that victory has on the worlds with this road.</param>
/// <param name="Step">The name of one step.</param>
/// <param name="Steps">The name of several steps, with a placeholder for their percentage.</param>
/// <param name="Start">The number of completed steps from which these texts are used.</param>
/// <param name="End">The number of completed steps up to which these texts are used.</param>
/// <param name="First">The question before each step in the first quarter.</param>
/// <param name="Last">A special question before the last step, or null if there is none.</param>
sealed record RoadTexts(string Id, string Step, string Steps, int Start, int End,
    string First, string Second, string Third, string Fourth, string? Last = null)
{
    static readonly Dictionary<string, RoadTexts> all = Table.Read<string, RoadTexts>("RoadTexts.txt");

    /// <summary>Returns the texts for the road to victory on a world.</summary>
    public static RoadTexts Of(QVGame world) => all[world.VictoryName()];

    /// <summary>
    /// Returns the question to ask before the next step. It changes after each quarter of the road, so that the questions tell a
    /// story.
    /// </summary>
    public string GetQuestion(int completedSteps)
    {
        var quarter = 4 * (completedSteps - Start) / (End - Start);
        return quarter switch
        {
            0 => First,
            1 => Second,
            2 => Third,
            _ => Fourth,
        };
    }
}
