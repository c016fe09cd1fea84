namespace Verdanova.Game;

/// <summary>A way of the people, between two opposite words. The more a world lives by the left one, the higher the value.</summary>
sealed record CultureSection(Func<QVGame, double> Value, Action<QVGame, double> Set, Action<QVGame, double> Move, QVFaction? NeverLeft, QVFaction? NeverRight = null)
{
    public const double Step = 0.1;

    static readonly string[][] texts = [.. Tables.Read("CultureTexts")];

    /// <summary>In the order of their texts.</summary>
    public static readonly CultureSection[] All =
    [
        new(static world => world.economy, static (world, value) => world.economy = value,
            static (world, step) => world.changeCultureEconomy(step), NeverLeft: QVFaction.Gaians),
        new(static world => world.environmentalism, static (world, value) => world.environmentalism = value,
            static (world, step) => world.changeCultureEnvironmentalism(step), NeverLeft: QVFaction.Sons),
        new(static world => world.politics, static (world, value) => world.politics = value,
            static (world, step) => world.changeCulturePolitics(step), NeverLeft: QVFaction.UNSA),
        new(static world => world.values, static (world, value) => world.values = value,
            static (world, step) => world.changeCultureValues(step), NeverLeft: QVFaction.Horizon, NeverRight: QVFaction.FFI),
    ];

    string[] Texts => texts[Array.IndexOf(All, this)];

    public string Topic => QVLocalization.stringForKey(Texts[0]);
    public string Left => QVLocalization.stringForKey(Texts[1]);
    public string Right => QVLocalization.stringForKey(Texts[2]);
    public string Title => Texts[4];
    public string Question => QVLocalization.stringForKey(Texts[5]);

    /// <summary>What one step to a side is called.</summary>
    public string Gain(bool toLeft) => QVLocalization.stringForKey(Texts[toLeft ? 6 : 7]);

    /// <summary>What a value gives and takes.</summary>
    public string Effect(double value)
    {
        var percent = value * QVConstants.QVCultureEffectRange * 100;
        return QVLocalization.stringForKey(Texts[3], QVConstants.QVAddPlusIfNecessary(percent), QVConstants.QVAddPlusIfNecessary(-percent));
    }

    /// <summary>The faction's people never go beyond the middle towards what it is against.</summary>
    public bool IsRefused(QVGame world, bool toLeft) =>
        world.factionID == (toLeft ? NeverLeft : NeverRight) && (toLeft ? Value(world) : -Value(world)) > -Step / 2;

    public bool IsAtEnd(QVGame world, bool toLeft) => (toLeft ? Value(world) : -Value(world)) > 1 - Step / 2;
}
