namespace Verdanova.Game;

/// <summary>The knowledge of how to mine a resource. Mining can begin as soon as the research has been paid for.</summary>
public sealed record MiningMethod(QVMineResource Resource) : ResearchSubject
{
    public override string Name => QVMine.nameForResource(Resource);
    public override string Icon => "Icon_Outpost";
    public override string Benefits => QVMine.tagForResource(Resource).Replace("\n", QVLocalization.ListSeparator);

    public override string Description
    {
        get
        {
            var mainBenefit = QVMine.tagForResource(Resource).Split('\n')[0];
            var resourcePrice = QVConstants.QVFormatCurrency(QVMine.priceForResource(Resource));
            var researchPrice = QVConstants.QVFormatCurrency(Price);
            return QVLocalization.stringForKey("What an ore is worth", mainBenefit, resourcePrice, researchPrice);
        }
    }

    public override string UsageHint =>
        QVLocalization.stringForKey("Ore is researched", QVMine.lowercaseNameForResource(Resource));

    public override double Price => QVMine.researchPriceforResource(Resource);
    public override bool IsKnown => World.resourceLog.Contains(Resource);
    public override ResearchSubject? Prerequisite => Resource == QVMineResource.Carbon ? null : new MiningMethod(Resource - 1);

    public override TrackedAction TrackedAction => new("research_resource", Resource);

    public override void Begin()
    {
        if (Resource == QVMineResource.Rhodium)
            Achievement.Unlock(Achievement.Rhodium);
        World.UnlockResource(Resource);
    }
}
