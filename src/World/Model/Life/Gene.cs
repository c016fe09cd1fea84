namespace Verdanova.World;

/// <summary>What a gene changes.</summary>
public enum Trait
{
    // How far below and above the ideal a species can live, in the order of the zones.
    LowTempTolerance, HighTempTolerance, LowPressureTolerance, HighPressureTolerance,
    LowOxygenTolerance, HighOxygenTolerance, LowWaterTolerance, HighWaterTolerance,

    SupportRequired, SupportOffered, Birthrate,

    // What a species in full health does to its world in a minute.
    Heat, Oxygen, Population, Money,

    // Several at once.
    AllTolerances, AllTolerancesButWater,
}

/// <summary>"low temp tolerance -30": in percent, or so much in a minute.</summary>
public readonly record struct GeneEffect(Trait Trait, int Amount)
{
    public bool Changes(Trait trait) => trait == Trait
        || Trait == Trait.AllTolerances && trait <= Trait.HighWaterTolerance
        || Trait == Trait.AllTolerancesButWater && trait < Trait.LowWaterTolerance;

    /// <summary>"-30% Low Temp Tolerance".</summary>
    public string Format() => Trait switch
    {
        Trait.Heat => Format("%@ mK/min"),
        Trait.Oxygen => Format("%@ oxygen ppm/min"),
        Trait.Population => Format("%@ population/min"),
        Trait.Money => Format("%@c/min", QVConstants.QVCurrencyModifier),
        Trait.AllTolerancesButWater => Format("%@%% All Tolerances"),
        _ => Format($"%@%% {Trait.ToString().InsertSpaceBeforeUpperCase()}"),
    };

    string Format(string key, double unit = 1) => QVLocalization.stringForKey(key, QVConstants.QVAddPlusIfNecessary(Amount * unit));
}

/// <summary>One of the five that make a species, with its English name.</summary>
/// <param name="Kingdoms">Whose species can have it; none: all.</param>
public sealed record Gene(QVOrganismGeneType Type, string Name, QVOrganismGeneType[] Kingdoms, GeneEffect[] Effects,
    string Icon = Gene.PlainIcon)
{
    public const string PlainIcon = "Icon_Genetics";

    readonly int[] amounts = Array.ConvertAll(Enum.GetValues<Trait>(), trait => Effects.Sum(e => e.Changes(trait) ? e.Amount : 0));

    public int Amount(Trait trait) => amounts[(int)trait];

    /// <summary>What it makes of a species' share: 1.3 for 30 % more.</summary>
    public double Factor(Trait trait) => 1 + Amount(trait) / 100.0;

    /// <summary>What it is and, below, what it does, in the shown language. Only of phyla and attributes.</summary>
    public string Summary() =>
        $"{QVLocalization.stringForKey($"About {Type}")}\n\n{string.Join('\n', Effects.Select(static effect => effect.Format()))}";
}
