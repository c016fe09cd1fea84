namespace Verdanova.World;

/// <summary>The traits of a species that genes can change.</summary>
public enum Trait
{
    // How far below (Low) and above (High) the ideal values a species can live. The order has to match QVFacilityZone.
    LowTempTolerance, HighTempTolerance, LowPressureTolerance, HighPressureTolerance,
    LowOxygenTolerance, HighOxygenTolerance, LowWaterTolerance, HighWaterTolerance,

    SupportRequired, SupportOffered, Birthrate,

    // How much a species changes these values of its world per minute, at full health.
    Heat, Oxygen, Population, Money,

    // Groups of the traits above.
    AllTolerances, AllTolerancesButWater,
}

/// <summary>
/// How much a gene changes a trait, such as "low temp tolerance -30" in a data table. In percent, except for effects on the
/// world, which are amounts per minute.
/// </summary>
public readonly record struct GeneEffect(Trait Trait, int Amount)
{
    public bool Changes(Trait trait) => Trait switch
    {
        Trait.AllTolerances => trait is <= Trait.HighWaterTolerance or Trait.AllTolerances,
        Trait.AllTolerancesButWater => trait is < Trait.LowWaterTolerance or Trait.AllTolerancesButWater,
        _ => trait == Trait,
    };

    /// <summary>Returns the effect as text, such as "-30% Low Temp Tolerance".</summary>
    public string Format() => Trait switch
    {
        Trait.Heat => Format("%@ mK/min"),
        Trait.Oxygen => Format("%@ oxygen ppm/min"),
        Trait.Population => Format("%@ population/min"),
        Trait.Money => Format("%@c/min", QVConstants.QVCurrencyModifier),
        Trait.AllTolerancesButWater => Format("%@%% All Tolerances"),
        _ => Format($"%@%% {Trait.ToString().InsertSpaceBeforeUpperCase()}"),
    };

    string Format(string key, double unit = 1) =>
        QVLocalization.stringForKey(key, QVConstants.QVAddPlusIfNecessary(Amount * unit));
}

/// <summary>One of the five genes that make up a species.</summary>
/// <param name="Name">In English.</param>
/// <param name="Kingdoms">The kingdoms whose species can have the gene. Empty if all of them can.</param>
public sealed record Gene(QVOrganismGeneType Type, string Name, QVOrganismGeneType[] Kingdoms, GeneEffect[] Effects,
    string Icon = Gene.PlainIcon)
{
    public const string PlainIcon = "Icon_Genetics";

    readonly int[] amounts = Array.ConvertAll(Enum.GetValues<Trait>(),
        trait => Effects.Sum(e => e.Changes(trait) ? e.Amount : 0));

    public int Amount(Trait trait) => amounts[(int)trait];

    /// <summary>Returns the factor by which the gene changes a trait, such as 1.3 for 30% more.</summary>
    public double Factor(Trait trait) => 1 + Amount(trait) / 100.0;

    /// <summary>
    /// Returns a description of a phylum or an attribute and a list of its effects, in the player's language. Kingdoms have no
    /// description.
    /// </summary>
    public string Describe()
    {
        var description = QVLocalization.stringForKey($"About {Type}");
        var effects = string.Join('\n', Effects.Select(static effect => effect.Format()));
        return $"{description}\n\n{effects}";
    }
}
