namespace Verdanova.Game;

/// <summary>
/// The knowledge of how to build a type of facility. Each zone has two chains of three technologies, which have to be researched
/// in order.
/// </summary>
public sealed record Technology(QVFacilityType Type) : ResearchSubject
{
    public override string Name => QVFacility.LocalizedName(Type);
    public override string Icon => QVFacility.IconOf(Type);

    public override string Benefits => QVFacility.effectsForType(
        Type, QVLocalization.ListSeparator, governor: null, level: 1, addPerMin: true, isMoon: false, isUpgrading: false);

    public override string Description
    {
        get
        {
            var summary = QVLocalization.stringForKey(QVFacility.GetSummaryKey(Type, World));
            var price = QVConstants.QVFormatCurrency(Price);
            return QVLocalization.stringForKey("What it is, costs and takes", summary, Benefits, price, Duration);
        }
    }

    public override string UsageHint => QVLocalization.stringForKey("Facility is researched", Name);

    public override double Price => QVFacility.GetBaseValue(Type, "researchPrice", World);
    public override string Duration => RKConstants.Duration(World.researchTimeForType(Type));
    public override bool IsKnown => World.hasResearchedType(Type);
    public override bool IsUnderWay => World.research.IsResearching(Type);
    public override ResearchSubject? Prerequisite => QVFacility.TierOf(Type) == 1 ? null : new Technology(Type - 1);

    public override TrackedAction TrackedAction => new("research_facility", Type);
    public override void Begin() => World.StartResearch(Type);
}
