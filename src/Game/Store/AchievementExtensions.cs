using System.Collections;

namespace Verdanova.Game;

// What achievements bring. And what players had achieved before there were any.
public static class AchievementExtensions
{
    /// <summary>By their pictures: the kinds of products that they are.</summary>
    static readonly Dictionary<string, string> products = new()
    {
        ["Currency_Credits"] = "credits",
        ["Currency_OP"] = "OP",
        ["Currency_FastForward"] = "fastforward",
    };

    extension(Achievement)
    {
        /// <summary>At the start.</summary>
        public static void IninAchievementState()
        {
            if (Achievement.ReloadOrCreate()) GlobalCoroutines.Start(Achievement.OnLinePlayerAchievementInit());
        }

        public static void Collect(int i)
        {
            if (Achievement.StatusOf(i) != Achievement.ClaimStatus.Available) return;
            QVGame.Current.SaveAfter(() =>
            {
                // Points come first, as the player is only told of them there.
                foreach (var (kind, amount) in Achievement.table[i].Rewards.OrderByDescending(static reward => reward.Kind == "Currency_OP"))
                    Achievement.AchievementAwardCollection(kind, amount);
                Achievement.StorageStatus(i);
            });
        }

        public static void AchievementAwardCollection(string content, int number)
        {
            if (products.TryGetValue(content, out var kind)) AppDelegate.deliverProduct($"{kind}.{number}", false);
            else if (content == "GovernorPack_1")
                MonthlySignIn.Instanc!.SignInReward(number == 1
                    ? MonthlySignIn.RewardOptions.GovernorsRandomOnce : MonthlySignIn.RewardOptions.GiftBagOneRandomQuadratic, 0);
        }

        /// <summary>Looks once at what the player has, and at the first world that he opens.</summary>
        public static IEnumerator OnLinePlayerAchievementInit()
        {
            yield return Wait.Seconds(2);
            if (AppDelegate.HasSignalTower) Achievement.StorageStatu(Achievement.MonthlyCard);
            if (AppDelegate.hasBoughtAllPlanets()) Achievement.StorageStatu(Achievement.AllWorlds);
            if (QVArchiver.CountGames() == 0) yield break; // the first world is still to come
            yield return Wait.Until(static () => QVGame.Current.hasStarted);
            var world = QVGame.Current;
            if (world.resourceLog.Contains(QVMineResource.Rhodium)) Achievement.StorageStatu(Achievement.Rhodium);
            foreach (var (type, achievement) in QVGame.researchAchievements)
                if (world.hasResearchedType(type)) Achievement.StorageStatu(achievement);
            if (world.HasCompletedTutorial) Achievement.StorageStatu(Achievement.Tutorial);
        }
    }
}
