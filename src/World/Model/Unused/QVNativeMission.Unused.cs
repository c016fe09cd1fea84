namespace Verdanova.World;

public sealed partial class QVNativeMission
{
    /// <summary>Whoever asks for it has checked the price.</summary>
    public void beginMission() => QVGame.Current.Buy(new(Credits: cost), Start);

    /// <summary>Not where nobody lives any more.</summary>
    public bool canHurryMission() => IsUnderWay && village()!.IsInhabited && QVGame.Current.Has(new(Points: hurryMissionCost()));

    public void hurryMission()
    {
        if (canHurryMission()) QVGame.Current.Buy(new(Points: hurryMissionCost()), finishMission);
    }
}
