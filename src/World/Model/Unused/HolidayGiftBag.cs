namespace Verdanova.World;

/// <summary>In the days around Christmas 2020 each of the store's six packs of points was worth four times as much, once.</summary>
public sealed class HolidayGiftBag : Component
{
    /// <summary>How many points they have, in the order of the store and of the file.</summary>
    static readonly int[] packs = [10, 50, 200, 500, 1500, 3500];

    static HolidayGiftBag? instanc;

    readonly LineFile bonuses = new("Christmas.txt", LineFile.Kind.Flag(true).Times(packs.Length));

    /// <summary>The pack that was last worth more.</summary>
    public int purchaseValue;

    public static HolidayGiftBag Instanc => instanc.Exists()
        ? instanc
        : new Node(nameof(HolidayGiftBag)) { SurvivesSceneChanges = true }.Add<HolidayGiftBag>();

    protected override void OnCreate() => instanc = this;

    protected override void OnStart() => DeleteTxt();

    /// <summary>What other holidays may have left among the saves.</summary>
    public static void DeleteTxt()
    {
        foreach (var holiday in (string[])["WeekendCarnival", "WeekendCarnivalFour", "WeekendCarnivalFive"]) QVArchiver.DeleteTextFile($"{holiday}.txt");
    }

    /// <summary>Whether these are the days.</summary>
    public static bool NationalDayAndMidAutumnFestival() => Time.Now is { Year: 2020, Month: 12, Day: >= 18 and <= 25 };

    /// <summary>Whether the bonus of a pack is still to be had.</summary>
    /// <param name="index">Its place in the store, where the amount is 0.</param>
    public bool NationalDaySpecial(int index, int amount)
    {
        if (!bonuses.Exists) bonuses.Reset();
        var pack = amount == 0 ? index : Array.IndexOf(packs, amount);
        return pack >= 0 && pack < packs.Length && bonuses[pack] == "true";
    }

    /// <summary>The pack has been delivered.</summary>
    public void TextRestructure()
    {
        var pack = Array.IndexOf(packs, purchaseValue);
        if (bonuses.Exists && pack >= 0) bonuses[pack] = "false";
    }
}
