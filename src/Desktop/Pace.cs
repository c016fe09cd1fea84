namespace Verdanova.Desktop;

/// <summary>Says how many steps of the game are due, so that it keeps up with real time, and a display of 60 Hz shows each one once.</summary>
struct Pace
{
    // After a hang the game goes on where it was: catching up with more would only make the next hang.
    const double Most = 15;

    double owed;

    /// <param name="elapsed">What has passed since the last call, in steps.</param>
    public int Due(double elapsed)
    {
        owed = Math.Min(owed + elapsed, Most);
        // A picture that comes a little early counts as on time, and a little of every difference is forgotten: so neither the
        // display's jitter nor its own idea of a second ever adds up to a step shown twice or left out.
        var due = (int)(owed + 0.25);
        owed = (owed - due) * 0.98;
        return due;
    }

    /// <summary>Until the next step, in steps.</summary>
    public readonly double Left => 1 - owed;
}
