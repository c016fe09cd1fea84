namespace Verdanova.World;

/// <summary>
/// When a kept value was computed, by a clock that no change of the date touches. The default is never: such a value is older
/// than any limit.
/// </summary>
public readonly struct Stamp
{
    readonly TimeSpan? moment;

    Stamp(TimeSpan moment) => this.moment = moment;

    public static Stamp Now => new(Time.Monotonic);
    public static Stamp Ago(TimeSpan time) => new(Time.Monotonic - time);

    /// <summary>In seconds.</summary>
    public double Age => AgeAt(Now);

    /// <summary>For many at once: to look at the clock takes longer than the rest.</summary>
    public double AgeAt(Stamp now) => moment is { } then ? (now.moment!.Value - then).TotalSeconds : double.PositiveInfinity;
}
