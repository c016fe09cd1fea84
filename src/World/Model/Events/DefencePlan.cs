namespace Verdanova.World;

/// <summary>
/// The player's plan for a mission against an asteroid: what to do with the asteroid, and how much to invest in the preparation.
/// Each choice is an index that starts at 0.
/// </summary>
public readonly record struct DefencePlan(int Approach, int Training, int Equipment, int Vehicle, int Teams)
{
    static readonly (float Cost, float Duration, float Chance)[] approaches = [(20000, 32400, 0.75f), (10000, 10800, 0.25f), (50000, 21600, 0.5f)];
    static readonly float[] care = [0.75f, 1, 1.25f], chanceOfTeams = [1, 1.25f, 1.4f];

    /// <summary>In thousands of credits.</summary>
    public float Cost => approaches[Approach].Cost * care[Equipment] * care[Vehicle] * (Teams + 1);

    /// <summary>In seconds.</summary>
    public float Duration => approaches[Approach].Duration * care[Training] * care[Vehicle];

    /// <summary>The chance of success, from 0 to 1.</summary>
    public float Chance =>
        Math.Clamp(approaches[Approach].Chance * care[Training] * care[Equipment] * care[Vehicle] * chanceOfTeams[Teams], 0, 1);
}
