namespace Verdanova.Game;

/// <summary>Something floats past the world and may hold a treasure. Nothing does yet.</summary>
public sealed class SpecialAdvertisement : Component
{
    /// <summary>0: premium points. Else it is credits.</summary>
    public int rewardType;
    public int rewardAmountNumber;

    public static SpecialAdvertisement? Instanc { get; private set; }

    protected override void OnCreate() => Instanc = this;

    /// <summary>By how much a video multiplies it.</summary>
    public static int RandomMultiple() => Chance.Shared.Integer(1, 51) switch
    {
        <= 30 => 2,
        <= 45 => 3,
        <= 49 => 4,
        _ => 5,
    };
}
