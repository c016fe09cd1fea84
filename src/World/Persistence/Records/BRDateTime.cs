namespace Verdanova.World;

/// <summary>
/// A date that can be saved. Comparisons only use the ticks, and ignore whether a date is in local time or in UTC.
/// </summary>
public sealed partial class BRDateTime : IRecordHooks
{
    /// <summary>Only valid while the record is being saved or loaded. At all other times, use <see cref="value"/>.</summary>
    public long ticks;
    public DateTimeKind dateTimeKind;

    public BRDateTime() { }

    public BRDateTime(DateTime date) => value = date;

    public BRDateTime(long ticks, DateTimeKind kind) => value = new DateTime(ticks, kind);

    public static BRDateTime UtcNow => new(Time.UtcNow);
    public static BRDateTime MinValue => new();

    public DateTime value { get; set; }

    /// <summary>
    /// Returns the current time in UTC. If this date is in the future, because the clock was ahead, the method returns a date
    /// right after this one.
    /// </summary>
    public BRDateTime GetNextDate()
    {
        var nextTicks = Math.Clamp(value.Ticks + 1, min: Time.UtcNow.Ticks, max: DateTime.MaxValue.Ticks);
        return new(nextTicks, DateTimeKind.Utc);
    }

    public double TimeIntervalSinceNow() => value.TimeIntervalSinceNow();

    public static bool operator <(BRDateTime a, BRDateTime b) => a.value < b.value;
    public static bool operator >(BRDateTime a, BRDateTime b) => a.value > b.value;
    public static bool operator <=(BRDateTime a, BRDateTime b) => a.value <= b.value;
    public static bool operator >=(BRDateTime a, BRDateTime b) => a.value >= b.value;
    public static bool operator ==(BRDateTime? a, BRDateTime? b) => a?.value == b?.value;
    public static bool operator !=(BRDateTime? a, BRDateTime? b) => !(a == b);

    public override bool Equals(object? other) => this == other as BRDateTime;

    public override int GetHashCode() => value.GetHashCode();

    public void OnBeforeSerialize()
    {
        ticks = value.Ticks;
        dateTimeKind = value.Kind;
    }

    public void OnAfterDeserialize() => value = new DateTime(ticks, dateTimeKind);
}
