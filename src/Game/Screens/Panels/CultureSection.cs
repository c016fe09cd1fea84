namespace Verdanova.Game;

/// <summary>A way of the people, between two opposite words. The more a world lives by the left one, the higher the value.</summary>
sealed record CultureSection(Func<QVGame, double> Value, Action<QVGame, double> Set, Action<QVGame, double> Move, QVFaction? NeverLeft, QVFaction? NeverRight = null)
{
    public const double Step = 0.1;

    sealed record Wordings(string Topic, string Left, string Right, string Title, string LeftStep, string RightStep, string Effect,
        string Question);

    static readonly List<Wordings> texts = Table.Read<Wordings>("CultureTexts.txt");

    /// <summary>In the order of their texts.</summary>
    public static readonly CultureSection[] All =
    [
        new(static world => world.economy, static (world, value) => world.economy = value,
            static (world, step) => world.changeCultureEconomy(step), NeverLeft: QVFaction.Gaians),
        new(static world => world.environmentalism, static (world, value) => world.environmentalism = value,
            static (world, step) => world.changeCultureEnvironmentalism(step), NeverLeft: QVFaction.Sons) { Room = static (world, step) => world.GetHousingAfter(step) },
        new(static world => world.politics, static (world, value) => world.politics = value,
            static (world, step) => world.changeCulturePolitics(step), NeverLeft: QVFaction.UNSA),
        new(static world => world.values, static (world, value) => world.values = value,
            static (world, step) => world.changeCultureValues(step), NeverLeft: QVFaction.Horizon, NeverRight: QVFaction.FFI),
    ];

    /// <summary>What a step leaves of the homes.</summary>
    public Func<QVGame, double, HousingFactor> Room { get; init; } = static (_, _) => QVGame.UnchangedHousing;

    Wordings Texts => texts[Array.IndexOf(All, this)];

    /// <summary>Its name for what is counted, and the id of the shown one.</summary>
    public string Id => Texts.Topic;
    public string Topic => QVLocalization.stringForKey(Id);
    public string Left => QVLocalization.stringForKey(Texts.Left);
    public string Right => QVLocalization.stringForKey(Texts.Right);
    public string Title => Texts.Title;
    public string Question => QVLocalization.stringForKey(Texts.Question);

    /// <summary>What one step to a side is called.</summary>
    public string GetStepName(bool toLeft) => QVLocalization.stringForKey(toLeft ? Texts.LeftStep : Texts.RightStep);

    /// <summary>What a value gives and takes.</summary>
    public string Effect(double value)
    {
        var percent = value * QVConstants.QVCultureEffectRange * 100;
        return QVLocalization.stringForKey(Texts.Effect, QVConstants.QVAddPlusIfNecessary(percent), QVConstants.QVAddPlusIfNecessary(-percent));
    }

    /// <summary>The faction's people never go beyond the middle towards what it is against.</summary>
    public bool IsRefused(QVGame world, bool toLeft) =>
        world.factionID == (toLeft ? NeverLeft : NeverRight) && (toLeft ? Value(world) : -Value(world)) > -Step / 2;

    public bool IsAtEnd(QVGame world, bool toLeft) => (toLeft ? Value(world) : -Value(world)) > 1 - Step / 2;
}
