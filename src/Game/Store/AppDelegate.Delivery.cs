namespace Verdanova.Game;

public enum StorePage { Featured, OrvexPoints }

// Goods that reach the player.
public sealed partial class AppDelegate
{
    public static void showStore(StorePage page) => throw new NotImplementedException();

    /// <summary>Hours belong to the installation; a negative amount spends them.</summary>
    public static void DeliverFastForwardHours(int amount, bool showPopup)
    {
        if (showPopup && hasCompletedTutorial())
            ShowCountingPopup(amount, "Fast-Forward Hours Added",
                "Congratulations! You just added %@ fast-forward hours. I'll have it transfered to our primary holdings immediately.");
        var hours = QVArchiver.LoadInt(QVConstants.QVFastForwardTokens) + amount;
        QVArchiver.Save(Math.Max(0, hours), QVConstants.QVFastForwardTokens);
    }

    public static void deliverOrvexPointsWasPurchase(int amount, bool wasPurchase, bool shouldGetFirstPurchaseBonus, bool wasFromAd,
        bool allowPopup)
    {
        if (wasPurchase) throw new NotImplementedException();
        currentGame.changeOrvexPoints(amount, true, wasFromAd);
        if (allowPopup && amount > 0 && hasCompletedTutorial() && Notice.Open.Count == 0)
            ShowCountingPopup(amount, "Orvex Points Obtained",
                "Congratulations! You have successfully obtained %d Orvex Points. They're all logged and ready to use on whatever you'd like.");
    }

    static void ShowCountingPopup(double amount, string title, string text) =>
        new Notice(QVLocalization.stringForKey(title), QVLocalization.stringForKey(text, Notice.Count))
        {
            Icon = currentGame.factionIcon(),
            CountTo = amount,
        }.Show();
}
