namespace Verdanova.World;

/// <summary>
/// The player's plan for a mission against an asteroid: what to do with the asteroid, and how much to invest in the preparation.
/// Each choice is an index that starts at 0.
/// </summary>
public readonly record struct DefensePlan(int Approach, int Training, int Equipment, int Vehicle, int Teams)
{
    /// <summary>The base values of each approach.</summary>
    static readonly (float Cost, float Duration, float Chance)[] approaches =
    [
        (20000, 32400, 0.75f),
        (10000, 10800, 0.25f),
        (50000, 21600, 0.5f),
    ];

    /// <summary>
    /// The factors for a small, a normal, and a large investment. They apply to the cost, duration, and chance alike.
    /// </summary>
    static readonly float[] investmentFactors = [0.75f, 1, 1.25f];

    /// <summary>The factors by which one, two, or three teams change the chance.</summary>
    static readonly float[] teamFactors = [1, 1.25f, 1.4f];

    /// <summary>In thousands of credits.</summary>
    public float Cost => approaches[Approach].Cost * investmentFactors[Equipment] * investmentFactors[Vehicle] * (Teams + 1);

    /// <summary>In seconds.</summary>
    public float Duration => approaches[Approach].Duration * investmentFactors[Training] * investmentFactors[Vehicle];

    /// <summary>The chance of success, from 0 to 1.</summary>
    public float Chance
    {
        get
        {
            var chance = approaches[Approach].Chance
                * investmentFactors[Training]
                * investmentFactors[Equipment]
                * investmentFactors[Vehicle]
                * teamFactors[Teams];
            return Math.Clamp(chance, 0, 1);
        }
    }
}
