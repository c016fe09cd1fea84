namespace Verdanova.World;

public sealed partial class BRDateTime
{
    public static BRDateTime Now => new(Time.Now);

    public BRDateTime AddSeconds(float seconds) => new(value.AddSeconds(seconds));

    public TimeSpan Subtract(BRDateTime comparison) => value - comparison.value;
}
