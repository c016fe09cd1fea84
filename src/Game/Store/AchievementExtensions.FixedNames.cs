using System.Collections;

namespace Verdanova.Game;

// Fixed names of members that have a clearer name, too.
public static partial class AchievementExtensions
{
    extension(Achievement)
    {
        public static void IninAchievementState() => Achievement.Initialize();
        public static void AchievementAwardCollection(string icon, int amount) => Achievement.DeliverReward(icon, amount);
        public static IEnumerator OnLinePlayerAchievementInit() => Achievement.UnlockEarlierAchievements();
    }
}
