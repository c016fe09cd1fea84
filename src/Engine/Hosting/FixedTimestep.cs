namespace Verdanova.Engine;

/// <summary>Says how many steps of the game are due, so that it keeps up with real time and a display of 60 Hz shows each step once.</summary>
public struct FixedTimestep
{
    // After a hang the game goes on where it was: catching up with all of it would be the next hang.
    const double MaxSteps = 15;

    double owed;

    /// <summary>Until the next step, in steps.</summary>
    public readonly double Left => 1 - owed;

    /// <param name="elapsed">What has passed since the last call, in steps.</param>
    public int Advance(double elapsed)
    {
        owed = Math.Min(owed + elapsed, MaxSteps);
        // A picture that comes a little early counts as on time, and with one picture for each step, a little of the difference
        // is forgotten: so neither the display's jitter nor its own idea of a second ever shows a step twice or leaves one out.
        var due = (int)(owed + 0.25);
        owed -= due;
        if (Math.Abs(elapsed - 1) < 0.25) owed *= 0.98;
        return due;
    }
}
