using System.Collections;

namespace Verdanova.Game;

// Delivers the rewards of achievements, and finds achievements that players have reached before the game recorded them.
public static partial class AchievementExtensions
{
    /// <summary>The kinds of products that the icons of rewards stand for.</summary>
    static readonly Dictionary<string, string> productsByIcon = new()
    {
        ["Currency_Credits"] = "credits",
        ["Currency_OP"] = "OP",
        ["Currency_FastForward"] = "fastforward",
    };

    extension(Achievement)
    {
        /// <summary>Loads the achievements when the game starts.</summary>
        public static void Initialize()
        {
            if (Achievement.ReloadOrCreate())
                GlobalCoroutines.Start(Achievement.UnlockEarlierAchievements());
        }

        /// <summary>Delivers the rewards of an achievement, unless the player already has them.</summary>
        public static void Collect(int achievement)
        {
            if (Achievement.StatusOf(achievement) != Achievement.ClaimStatus.Available) return;

            QVGame.Current.SaveAfter(() =>
            {
                // Premium points come first, because the message about them only appears if no other one is open.
                var rewards = Achievement.table[achievement].Rewards;
                foreach (var (icon, amount) in rewards.OrderByDescending(static reward => reward.Kind == "Currency_OP"))
                    Achievement.DeliverReward(icon, amount);
                Achievement.MarkCollected(achievement);
            });
        }

        /// <summary>Delivers a reward.</summary>
        /// <param name="icon">The name of the icon, which also determines what the player gets.</param>
        public static void DeliverReward(string icon, int amount)
        {
            if (productsByIcon.TryGetValue(icon, out var kind))
            {
                AppDelegate.deliverProduct($"{kind}.{amount}", isPurchase: false);
            }
            else if (icon == "GovernorPack_1")
            {
                var pack = amount == 1
                    ? MonthlySignIn.RewardOptions.GovernorsRandomOnce
                    : MonthlySignIn.RewardOptions.GiftBagOneRandomQuadratic;
                MonthlySignIn.Instanc.DeliverGift(pack, amount: 0);
            }
        }

        /// <summary>
        /// Checks which achievements the player has already reached: first those that apply to all worlds, and then those of the
        /// world that they open first.
        /// </summary>
        public static IEnumerator UnlockEarlierAchievements()
        {
            yield return Wait.Seconds(2);
            if (AppDelegate.HasSignalTower)
                Achievement.Unlock(Achievement.MonthlyCard);
            if (AppDelegate.hasBoughtAllPlanets())
                Achievement.Unlock(Achievement.AllWorlds);
            if (QVArchiver.CountGames() == 0) yield break; // the player has no world yet

            yield return Wait.Until(static () => QVGame.Current.hasStarted);
            var world = QVGame.Current;
            if (world.resourceLog.Contains(QVMineResource.Rhodium))
                Achievement.Unlock(Achievement.Rhodium);
            foreach (var (type, achievement) in QVGame.researchAchievements)
            {
                if (world.hasResearchedType(type))
                    Achievement.Unlock(achievement);
            }
            if (world.HasCompletedTutorial)
                Achievement.Unlock(Achievement.Tutorial);
        }
    }
}
