namespace Verdanova.Game;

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
    public double Age => moment is { } then ? (Time.Monotonic - then).TotalSeconds : double.PositiveInfinity;
}
