namespace Verdanova.World;

/// <summary>
/// A promotion around Christmas 2020. For each of the six packs of premium points in the store, the first purchase brought
/// four times as many points.
/// </summary>
public sealed class HolidayGiftBag : Component
{
    /// <summary>The number of premium points in each pack, in the order of the store and of the lines in the file.</summary>
    static readonly int[] packs = [10, 50, 200, 500, 1500, 3500];

    static HolidayGiftBag? instanc;

    readonly LineFile bonuses = new("Christmas.txt", LineFile.LineType.Flag(true).Times(packs.Length));

    /// <summary>The number of premium points in the last pack for which the promotion applied.</summary>
    public int purchaseValue;

    public static HolidayGiftBag Instanc => instanc.Exists()
        ? instanc
        : new Node(nameof(HolidayGiftBag)) { SurvivesSceneChanges = true }.Add<HolidayGiftBag>();

    protected override void OnCreate() => instanc = this;

    protected override void OnStart() => DeleteTxt();

    /// <summary>Deletes the files that promotions on other holidays may have left in the save folder.</summary>
    public static void DeleteTxt()
    {
        foreach (var holiday in (string[])["WeekendCarnival", "WeekendCarnivalFour", "WeekendCarnivalFive"])
            QVArchiver.DeleteTextFile($"{holiday}.txt");
    }

    /// <summary>Returns whether the promotion is active today.</summary>
    public static bool NationalDayAndMidAutumnFestival() => Time.Now is { Year: 2020, Month: 12, Day: >= 18 and <= 25 };

    /// <summary>Returns whether the bonus of a pack is still available.</summary>
    /// <param name="index">The position of the pack in the store. It is only used if the amount is 0.</param>
    public bool NationalDaySpecial(int index, int amount)
    {
        if (!bonuses.Exists)
            bonuses.Reset();
        var pack = amount == 0 ? index : Array.IndexOf(packs, amount);
        return pack >= 0 && pack < packs.Length && bonuses[pack] == "true";
    }

    /// <summary>Marks the bonus of the last pack as used.</summary>
    public void TextRestructure()
    {
        var pack = Array.IndexOf(packs, purchaseValue);
        if (bonuses.Exists && pack >= 0)
            bonuses[pack] = "false";
    }
}
