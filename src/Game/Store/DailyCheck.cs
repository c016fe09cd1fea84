namespace Verdanova.Game;

/// <summary>Rewards for the first seven days. There are none yet.</summary>
public sealed class DailyCheck : Component
{
    public enum manyDay { none, one, two, three, four, five, six, seven }

    public enum signInAndDailyReward
    {
        none, signIn, dailyReward, transmittingInformation, SpecialAdvertisement, research, monthlySingIn, monthlySingInSignature,
    }

    /// <summary>What the next video that is watched is for.</summary>
    public static signInAndDailyReward signInReward;

    public manyDay m_mayDay;

    public static DailyCheck? Instanc { get; private set; }

    protected override void OnCreate() => Instanc = this;

    public void DailyReward(manyDay day) => throw new NotImplementedException();
    public void DoubleDailyReward(manyDay day) => throw new NotImplementedException();
}
