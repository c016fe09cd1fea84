namespace Verdanova.World;

/// <summary>
/// The time at which something happened, such as the calculation of a cached value. Changes to the system clock don't affect it.
/// The default value means "never", and its age is infinite.
/// </summary>
public readonly struct Stamp
{
    readonly TimeSpan? moment;

    Stamp(TimeSpan moment) => this.moment = moment;

    public static Stamp Now => new(Time.Monotonic);
    public static Stamp Ago(TimeSpan time) => new(Time.Monotonic - time);

    /// <summary>In seconds.</summary>
    public double Age => AgeAt(Now);

    /// <summary>
    /// Returns the age at a given time, in seconds. For many stamps, this is much faster than <see cref="Age"/>, which reads the
    /// clock each time.
    /// </summary>
    public double AgeAt(Stamp now) => moment is { } then ? (now.moment!.Value - then).TotalSeconds : double.PositiveInfinity;
}
