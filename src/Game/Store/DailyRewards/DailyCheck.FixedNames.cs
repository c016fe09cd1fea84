namespace Verdanova.Game;

// Old names for members of the gifts. Tests still use some of them.
public sealed partial class DailyCheck
{
    public manyDay m_mayDay
    {
        get => LatestDay;
        set
        {
            Today = value;
            LatestDay = value;
        }
    }

    /// <summary>The configuration key of the gift for <see cref="LatestDay"/>, or an empty text if there is none.</summary>
    public string packageName => PackageOf(LatestDay);

    /// <summary>The factor by which the number of governor cards is multiplied.</summary>
    public static int doublereward
    {
        get => QVGovernorRoster.CardMultiplier;
        set => QVGovernorRoster.CardMultiplier = value;
    }

    /// <summary>Starts the seven days, unless they have already started.</summary>
    public void init() => StartIfNeeded();
}
