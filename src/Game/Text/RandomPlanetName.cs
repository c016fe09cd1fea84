namespace Verdanova.Game;

/// <summary>Names for new places, each handed out once.</summary>
public sealed class RandomPlanetName
{
    static readonly string[] names = """
        AIO, Dibu, pagi, Star, Arden, Siye, night God, Colin, kEz, LAK, Karl, Saji, Shenyu, Fangling, Random fang, Dailin,
        Walden, Regge, stonehoof, mans, Shiwen, little, Lazer, gewo, totripp, Davian, Chris, ska, Parana, apaton, card,
        eyebenefit, princessindistress, Trish, Mila, Crescent, gonda, riler, Sandra, simu, Nell, mole, Zeus, norcui, isaro,
        GNER, Mongo, Lake, Kahn, vian, Leviathan, nesha, lufa, moonmark, Jasmine, Lena, spirits, scue, Karl, jacelo, Annie,
        horn, hecat, Gaia, Euler noth, rheao, Nass, Ryan, Sydney, Themis, Feibi, koizz, Medes, Titano, Apolloy, Lotter, hull,
        Lotte, Kepler's star, violet, Hades, Eriso, dawn goddess, Holly, Heleno, Medea, Paris, Modong, Iran Russia, memnon,
        daros, shadow, indicate, ghosting, alienation, hot weather, Liusu, Qingquan
        """.Split(',', StringSplitOptions.TrimEntries);

    readonly HashSet<string> planetNameList = [];

    public static RandomPlanetName Instanc { get; } = new();

    /// <summary>The next place keeps the name that it is given.</summary>
    public bool notAutomaticCreation { get; set; }

    /// <summary>None when all have been handed out.</summary>
    public string? PlanetName() =>
        names.shuffledArray().Find(planetNameList.Add) is { } name ? QVLocalization.stringForKey(name) : null;
}
