namespace Verdanova.Game;

// Old names for members of the gifts. Tests still use some of them.
public sealed partial class DailyCheck
{
    public manyDay m_mayDay { get => Today; set => Today = value; }

    /// <summary>The configuration key of today's gift, or an empty text if today isn't one of the seven days.</summary>
    public string packageName => PackageOf(Today);

    /// <summary>The factor by which the number of governor cards is multiplied.</summary>
    public static int doublereward
    {
        get => QVGovernorRoster.CardMultiplier;
        set => QVGovernorRoster.CardMultiplier = value;
    }

    /// <summary>Starts the seven days, unless they have already started.</summary>
    public void init() => StartIfNeeded();
}
