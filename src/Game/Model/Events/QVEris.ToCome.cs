namespace Verdanova.Game;

// These are not written yet: they never fit.
public sealed partial class QVEris
{
    internal Notice? newYear108BellRings() => null;
    internal Notice? newYearScottishFireball() => null;
    internal Notice? newYearFirstVisitor() => null;
    internal Notice? newYearGift() => null;
    internal Notice? lunarNewYearWardingOffDragonNian() => null;
    internal Notice? lunarNewYearTeaForThePlague() => null;
    internal Notice? lunarNewYearMoonRabbit() => null;
    internal Notice? lunarNewYearCandyForTheStoveGod() => null;
    internal Notice? lunarNewYearLanternFestival() => null;
    internal Notice? lunarNewYearMoonLady() => null;
    internal Notice? lunarNewYearFireworkDisplay() => null;
    internal Notice? lunarNewYearRedEnvelope() => null;
    internal Notice? brightwellOrvexPointsPresent() => null;
    internal Notice? earthDayNationalPark() => null;
    internal Notice? earthDayAgreement() => null;
    internal Notice? earthDayConcert() => null;
    internal Notice? earthDayGift() => null;
    internal Notice? moonLandingGift() => null;
    internal Notice? halloweenDeadRising() => null;
    internal Notice? halloweenMummyDiscovered() => null;
    internal Notice? halloweenSlayerGirl() => null;
    internal Notice? halloweenMoonsHaunted() => null;
    internal Notice? halloweenFrankenstein() => null;
    internal Notice? halloweenSupernatural() => null;
    internal Notice? halloweenKillerGame() => null;
    internal Notice? halloweenWolfman() => null;
    internal Notice? halloweenTrickOrTreat() => null;
    internal Notice? christmasSantaDetected() => null;
    internal Notice? christmasRudolphRetelling() => null;
    internal Notice? christmasWhiteChristmas() => null;
    internal Notice? christmasGrinch() => null;
    internal Notice? christmasHomeAlone() => null;
    internal Notice? christmasScrooge() => null;
    internal Notice? christmasOrvexPointsPresent() => null;
}
