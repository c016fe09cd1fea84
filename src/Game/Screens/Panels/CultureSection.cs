namespace Verdanova.Game;

/// <summary>
/// An aspect of a world's culture that lies between two opposites, such as plutocracy and democracy. Its value is 1 for the left
/// opposite, -1 for the right one, and 0 in the middle.
/// </summary>
sealed record CultureSection(Func<QVGame, double> Value, Action<QVGame, double> Set, Action<QVGame, double> Move, QVFaction? NeverLeft, QVFaction? NeverRight = null)
{
    public const double Step = 0.1;

    sealed record Wordings(string Topic, string Left, string Right, string Title, string LeftStep, string RightStep, string Effect,
        string Question);

    static readonly List<Wordings> texts = Table.Read<Wordings>("CultureTexts.txt");

    /// <summary>All aspects, in the same order as their texts in CultureTexts.txt.</summary>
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

    /// <summary>
    /// Returns how a step changes the number of people that the world's homes can hold. Most aspects don't change it.
    /// </summary>
    public Func<QVGame, double, HousingFactor> Room { get; init; } = static (_, _) => QVGame.UnchangedHousing;

    Wordings Texts => texts[Array.IndexOf(All, this)];

    /// <summary>The name of the aspect in tracked events, which is also the translation key of <see cref="Topic"/>.</summary>
    public string Id => Texts.Topic;
    public string Topic => QVLocalization.stringForKey(Id);
    public string Left => QVLocalization.stringForKey(Texts.Left);
    public string Right => QVLocalization.stringForKey(Texts.Right);
    public string Title => Texts.Title;
    public string Question => QVLocalization.stringForKey(Texts.Question);

    /// <summary>Returns the name of a step toward one of the sides, such as "+5% Democracy".</summary>
    public string GetStepName(bool toLeft) => QVLocalization.stringForKey(toLeft ? Texts.LeftStep : Texts.RightStep);

    /// <summary>Describes the effects of a value: a bonus, and a penalty of the same size.</summary>
    public string Effect(double value)
    {
        var percent = value * QVConstants.QVCultureEffectRange * 100;
        return QVLocalization.stringForKey(Texts.Effect, QVConstants.QVAddPlusIfNecessary(percent), QVConstants.QVAddPlusIfNecessary(-percent));
    }

    /// <summary>
    /// Returns whether the world's faction refuses a step, because it would lead beyond the middle toward a side that it opposes.
    /// </summary>
    public bool IsRefused(QVGame world, bool toLeft) =>
        world.factionID == (toLeft ? NeverLeft : NeverRight) && (toLeft ? Value(world) : -Value(world)) > -Step / 2;

    public bool IsAtEnd(QVGame world, bool toLeft) => (toLeft ? Value(world) : -Value(world)) > 1 - Step / 2;
}
