namespace Verdanova.World;

/// <summary>An aspect of a city that a governor can improve.</summary>
public enum Talent
{
    HeatGrowth, HeatReduction, PressureGrowth, PressureReduction, OxygenGrowth, OxygenReduction, WaterGrowth, WaterReduction,
    BiomassGrowth, Habitations, Population, Revenue, Birthrate, CultureRevenue,
    FacilityMaintenance, BiomassConsumption, ConstructionTime, ConstructionCost, UpgradeTime, UpgradeCost,
}

// The names, factions, and talents of all governors.
public sealed partial class QVGovernor
{
    sealed record Character(QVGovernorType Type, string Name, QVFaction Faction, Talent[] Talents);

    sealed record Gift(Talent Talent, QVGovernorEffect Effect, string Icon);

    static readonly Dictionary<QVGovernorType, Character> characters = Table.Read<QVGovernorType, Character>("Governors.txt");
    static readonly Dictionary<Talent, Gift> gifts = Table.Read<Talent, Gift>("Talents.txt");
    static readonly string[] names = [.. Enum.GetNames<Talent>().Select(Extensions_string.InsertSpaceBeforeUpperCase)];

    /// <summary>Stands in for the governor in a city that has none, and changes nothing.</summary>
    static readonly QVGovernor none = new(QVGovernorType.Unknown);

    Character Profile
    {
        get
        {
            if (!characters.TryGetValue(type, out var profile))
            {
                profile = CreatePlaceholder(type);
                characters[type] = profile;
            }
            return profile;
        }
    }

    /// <summary>Returns the governor's name, which is also its text key.</summary>
    public string Name() => Profile.Name;

    /// <summary>Returns the governor of a type from the player's collection.</summary>
    public static QVGovernor GovernorForType(QVGovernorType type)
    {
        if (type == QVGovernorType.Unknown) return none;

        var roster = QVArchiver.LoadAll().governorRoster.roster;
        foreach (var governor in roster)
        {
            if (governor.type == type) return governor;
        }
        roster.Add(new(type));
        return roster[^1];
    }

    /// <summary>Returns a short biography in the player's language.</summary>
    public string Biography() => QVLocalization.stringForKey($"About {Name()}");

    /// <summary>Returns the governor's faction, or <see cref="QVFaction.Count"/> if there is no such governor.</summary>
    public QVFaction Faction() => Profile.Faction;

    /// <summary>Returns the governor's talents, in the order in which all lists show them.</summary>
    public IReadOnlyList<Talent> EffectList() => Profile.Talents;

    /// <summary>
    /// Returns the sprites and colors for the governor's talents. Talents that increase a climate value are green, those that
    /// reduce one are red, and all others are blue.
    /// </summary>
    public List<(string Sprite, Color Color)> EffectIcons() =>
        [.. EffectList().Select(talent => (gifts[talent].Icon, ColorOf(talent)))];

    public static string EffectName(Talent talent) => QVLocalization.stringForKey(names[(int)talent]);

    // The names of sprites.
    public string FactionIcon() => $"Faction_{(int)Faction()}";
    public string TierHex() => $"GovernorHex_{(tier < QVGovernorTier.Count ? tier : QVGovernorTier.Common)}";
    public string Portrait() => $"Governor_{(int)type}";
    public string Headshot() => $"Governor_{(int)type}_Face";
    public string HeadshotWithHex() => $"Governor_{(int)type}_Hex";

    static Color ColorOf(Talent talent) => talent switch
    {
        Talent.HeatReduction or Talent.PressureReduction or Talent.OxygenReduction or Talent.WaterReduction =>
            QVConstants.QVBarrenRed,
        <= Talent.BiomassGrowth => QVConstants.QVParadiseGreen,
        _ => QVConstants.QVColorBlueGlow,
    };

    /// <summary>
    /// Returns a placeholder without talents. Logs an error if the type doesn't exist, which can only happen with a damaged save.
    /// </summary>
    static Character CreatePlaceholder(QVGovernorType type)
    {
        if (type != QVGovernorType.Unknown)
        {
            Ashgrove.Log($"=================  ERROR: NO GOVERNOR FOR THAT ID ({(int)type}) =================");
            Tracking.Log("ERROR: Governor Lookup", new() { ["GovernorID"] = $"{type}", ["Scene"] = Scenes.Active });
        }
        return new(type, "Placeholder", QVFaction.Count, []);
    }
}
