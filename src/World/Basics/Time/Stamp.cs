namespace Verdanova.World;

/// <summary>
/// The time at which something happened, such as the calculation of a cached value. Changes to the system clock don't affect it.
/// The default value means "never", and its age is infinite.
/// </summary>
public readonly struct Stamp
{
    /// <summary>The time since the game started. Null for "never".</summary>
    readonly TimeSpan? time;

    Stamp(TimeSpan time) => this.time = time;

    public static Stamp Now => new(Time.Monotonic);
    public static Stamp Ago(TimeSpan age) => new(Time.Monotonic - age);

    /// <summary>In seconds.</summary>
    public double Age => AgeAt(Now);

    /// <summary>
    /// Returns the age at a given time, in seconds. For many stamps, this is much faster than <see cref="Age"/>, which reads the
    /// clock each time.
    /// </summary>
    public double AgeAt(Stamp now)
    {
        if (time == null) return double.PositiveInfinity;
        return (now.time!.Value - time.Value).TotalSeconds;
    }
}
