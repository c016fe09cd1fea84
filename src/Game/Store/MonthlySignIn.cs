namespace Verdanova.Game;

/// <summary>Rewards for thirty days. There are none yet.</summary>
public sealed class MonthlySignIn : Component
{
    public enum RewardOptions
    {
        None, Credits, OP, Fastforward, GovernorsRandomOnce, GiftBagOneRandomQuadratic, GiftBagOne, GiftBagTwo, GiftBagThree,
    }

    // What today brings, and a day that was missed.
    public RewardOptions ContentsGiftBag, signContentsGiftBag;
    public int number, signNumber;

    public static MonthlySignIn? Instanc { get; private set; }

    protected override void OnCreate() => Instanc = this;

    public void SignInReward(RewardOptions contents, int reward) => throw new NotImplementedException();
}
