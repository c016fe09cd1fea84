using System.Collections;

namespace Verdanova.Game;

// Delivers the rewards of achievements, and finds achievements that players have reached before the game recorded them.
public static class AchievementExtensions
{
    /// <summary>The kinds of products that the icons of rewards stand for.</summary>
    static readonly Dictionary<string, string> products = new()
    {
        ["Currency_Credits"] = "credits",
        ["Currency_OP"] = "OP",
        ["Currency_FastForward"] = "fastforward",
    };

    extension(Achievement)
    {
        /// <summary>Loads the achievements when the game starts.</summary>
        public static void IninAchievementState()
        {
            if (Achievement.ReloadOrCreate())
                GlobalCoroutines.Start(Achievement.OnLinePlayerAchievementInit());
        }

        public static void Collect(int i)
        {
            if (Achievement.StatusOf(i) != Achievement.ClaimStatus.Available) return;

            QVGame.Current.SaveAfter(() =>
            {
                // Premium points come first, because the message about them only appears if no other one is open.
                var rewards = Achievement.table[i].Rewards.OrderByDescending(static reward => reward.Kind == "Currency_OP");
                foreach (var (kind, amount) in rewards)
                    Achievement.AchievementAwardCollection(kind, amount);
                Achievement.MarkCollected(i);
            });
        }

        public static void AchievementAwardCollection(string content, int number)
        {
            if (products.TryGetValue(content, out var kind))
            {
                AppDelegate.deliverProduct($"{kind}.{number}", false);
            }
            else if (content == "GovernorPack_1")
            {
                var pack = number == 1
                    ? MonthlySignIn.RewardOptions.GovernorsRandomOnce
                    : MonthlySignIn.RewardOptions.GiftBagOneRandomQuadratic;
                MonthlySignIn.Instanc!.SignInReward(pack, 0);
            }
        }

        /// <summary>
        /// Checks which achievements the player has already reached: first those that apply to all worlds, and then those of the
        /// world that they open first.
        /// </summary>
        public static IEnumerator OnLinePlayerAchievementInit()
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
