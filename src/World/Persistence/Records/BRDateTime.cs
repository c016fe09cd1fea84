namespace Verdanova.World;

/// <summary>A date that can be saved. Two of them are compared by their ticks, whatever their kind.</summary>
public sealed partial class BRDateTime : IRecordHooks
{
    /// <summary>Current only in what is written: <see cref="value"/> is the date.</summary>
    public long ticks;
    public DateTimeKind dateTimeKind;

    public BRDateTime() { }

    public BRDateTime(DateTime date) => value = date;

    public BRDateTime(long ticks, DateTimeKind kind) => value = new DateTime(ticks, kind);
    public static BRDateTime UtcNow => new(Time.UtcNow);
    public static BRDateTime MinValue => new();

    public DateTime value { get; set; }

    /// <summary>Now, but later than this one, even if the clock was ahead then.</summary>
    public BRDateTime Next() => new(Math.Clamp(value.Ticks + 1, Time.UtcNow.Ticks, DateTime.MaxValue.Ticks), DateTimeKind.Utc);

    public double TimeIntervalSinceNow() => value.TimeIntervalSinceNow();

    public static bool operator <(BRDateTime a, BRDateTime b) => a.value < b.value;
    public static bool operator >(BRDateTime a, BRDateTime b) => a.value > b.value;
    public static bool operator <=(BRDateTime a, BRDateTime b) => a.value <= b.value;
    public static bool operator >=(BRDateTime a, BRDateTime b) => a.value >= b.value;
    public static bool operator ==(BRDateTime? a, BRDateTime? b) => a?.value == b?.value;
    public static bool operator !=(BRDateTime? a, BRDateTime? b) => !(a == b);

    public override bool Equals(object? other) => this == other as BRDateTime;

    public override int GetHashCode() => value.GetHashCode();

    public void OnBeforeSerialize() => (ticks, dateTimeKind) = (value.Ticks, value.Kind);

    public void OnAfterDeserialize() => value = new DateTime(ticks, dateTimeKind);
}
