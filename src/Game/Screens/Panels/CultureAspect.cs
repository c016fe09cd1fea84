namespace Verdanova.Game;

/// <summary>
/// An aspect of a world's culture that lies between two opposites, such as plutocracy and democracy. Its value is 1 for the left
/// opposite, -1 for the right one, and 0 in the middle.
/// </summary>
sealed class CultureAspect
{
    /// <summary>The change of the value for which the player pays one culture point.</summary>
    public const double Step = 0.1;

    /// <summary>All aspects, in the same order as their texts in CultureTexts.txt.</summary>
    public static readonly CultureAspect[] All =
    [
        new()
        {
            GetValue = static world => world.economy,
            SetValue = static (world, value) => world.economy = value,
            ChangeValue = static (world, change) => world.changeCultureEconomy(change),
            OpponentOfLeft = QVFaction.Gaians,
        },
        new()
        {
            GetValue = static world => world.environmentalism,
            SetValue = static (world, value) => world.environmentalism = value,
            ChangeValue = static (world, change) => world.changeCultureEnvironmentalism(change),
            GetHousingAfter = static (world, change) => world.GetHousingAfterPolicyChange(change),
            OpponentOfLeft = QVFaction.Sons,
        },
        new()
        {
            GetValue = static world => world.politics,
            SetValue = static (world, value) => world.politics = value,
            ChangeValue = static (world, change) => world.changeCulturePolitics(change),
            OpponentOfLeft = QVFaction.UNSA,
        },
        new()
        {
            GetValue = static world => world.values,
            SetValue = static (world, value) => world.values = value,
            ChangeValue = static (world, change) => world.changeCultureValues(change),
            OpponentOfLeft = QVFaction.Horizon,
            OpponentOfRight = QVFaction.FFI,
        },
    ];

    static readonly List<AspectTexts> texts = Table.Read<AspectTexts>("CultureTexts.txt");

    /// <summary>A row of CultureTexts.txt. All texts are translation keys.</summary>
    sealed record AspectTexts(
        string Topic, string Left, string Right, string Title, string LeftStep, string RightStep, string Effect, string Question);

    public required Func<QVGame, double> GetValue { get; init; }
    public required Action<QVGame, double> SetValue { get; init; }

    /// <summary>Adds to the value. This costs a culture point, unless the academy in orbit makes it free.</summary>
    public required Action<QVGame, double> ChangeValue { get; init; }

    /// <summary>
    /// Returns how a change of the value changes the number of people that the world's homes can hold. Most aspects don't change
    /// it.
    /// </summary>
    public Func<QVGame, double, HousingFactor> GetHousingAfter { get; init; } = static (_, _) => QVGame.UnchangedHousing;

    /// <summary>The faction that refuses to go beyond the middle toward the left opposite.</summary>
    public required QVFaction OpponentOfLeft { get; init; }

    /// <summary>The faction that refuses to go beyond the middle toward the right opposite, or null if there is none.</summary>
    public QVFaction? OpponentOfRight { get; init; }

    /// <summary>The name of the aspect in tracked events, which is also the translation key of <see cref="Topic"/>.</summary>
    public string Id => Texts.Topic;
    public string Topic => QVLocalization.stringForKey(Id);
    public string Left => QVLocalization.stringForKey(Texts.Left);
    public string Right => QVLocalization.stringForKey(Texts.Right);

    /// <summary>The title of the question before a step, as a translation key.</summary>
    public string Title => Texts.Title;
    public string Question => QVLocalization.stringForKey(Texts.Question);

    AspectTexts Texts => texts[Array.IndexOf(All, this)];

    /// <summary>Returns the name of a step toward one of the sides, such as "+5% Democracy".</summary>
    public string GetStepName(bool toLeft) => QVLocalization.stringForKey(toLeft ? Texts.LeftStep : Texts.RightStep);

    /// <summary>Describes the effects of a value: a bonus, and a penalty of the same size.</summary>
    public string DescribeEffect(double value)
    {
        var percent = value * QVConstants.QVCultureEffectRange * 100;
        var bonus = QVConstants.QVAddPlusIfNecessary(percent);
        var penalty = QVConstants.QVAddPlusIfNecessary(-percent);
        return QVLocalization.stringForKey(Texts.Effect, bonus, penalty);
    }

    /// <summary>
    /// Returns whether the world's faction refuses a step, because it would lead beyond the middle toward a side that it opposes.
    /// </summary>
    public bool IsRefused(QVGame world, bool toLeft)
    {
        var opponent = toLeft ? OpponentOfLeft : OpponentOfRight;
        return world.factionID == opponent && GetValueToward(world, toLeft) > -Step / 2;
    }

    /// <summary>Returns whether the value has already reached one of the sides.</summary>
    public bool IsAtEnd(QVGame world, bool toLeft) => GetValueToward(world, toLeft) > 1 - Step / 2;

    /// <summary>Returns the value as seen from one of the sides: 1 for that side, and -1 for the opposite one.</summary>
    double GetValueToward(QVGame world, bool toLeft) => toLeft ? GetValue(world) : -GetValue(world);
}
