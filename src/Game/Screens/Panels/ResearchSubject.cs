namespace Verdanova.Game;

/// <summary>What the world in play can learn. To an open one there is nothing in the way but its price and a free lab.</summary>
public abstract record ResearchSubject
{
    public abstract string Name { get; }
    public abstract string Icon { get; }

    /// <summary>What it brings, in a line.</summary>
    public abstract string Benefits { get; }
    public abstract string Description { get; }

    /// <summary>What to do with it once it is known.</summary>
    public abstract string UsageHint { get; }
    public abstract double Price { get; }

    /// <summary>How long it takes. Nothing for what is known at once.</summary>
    public virtual string Duration => "";
    public abstract bool IsKnown { get; }
    public virtual bool IsUnderWay => false;

    /// <summary>Has to be known before this one can be learned.</summary>
    public abstract ResearchSubject? Previous { get; }
    public bool IsOpen => !IsKnown && Previous is not { IsKnown: false };

    protected static QVGame World => AppDelegate.currentGame;

    public abstract TrackedAction Deed { get; }

    /// <summary>It has been paid for, and there is a lab.</summary>
    public abstract void Begin();
}

/// <summary>How to build a type of facility. Each zone has two chains of three.</summary>
public sealed record Technology(QVFacilityType Type) : ResearchSubject
{
    public override string Name => QVFacility.LocalizedName(Type);
    public override string Icon => QVFacility.IconOf(Type);
    public override string Benefits => QVFacility.effectsForType(Type, QVLocalization.ListSeparator, null, 1, true, false, false);

    public override string Description => QVLocalization.stringForKey("What it is, costs and takes",
        QVLocalization.stringForKey(QVFacility.infoForType(Type)!["summary"]), Benefits, QVConstants.QVFormatCurrency(Price), Duration);

    public override string UsageHint => QVLocalization.stringForKey("Facility is researched", Name);

    public override double Price => QVFacility.GetBaseValue(Type, "researchPrice");
    public override string Duration => RKConstants.Duration(World.researchTimeForType(Type));
    public override bool IsKnown => World.hasResearchedType(Type);
    public override bool IsUnderWay => World.research.IsResearching(Type);
    public override ResearchSubject? Previous => QVFacility.TierOf(Type) == 1 ? null : new Technology(Type - 1);

    public override TrackedAction Deed => new("research_facility", Type);
    public override void Begin() => World.StartResearch(Type);
}

/// <summary>How to mine a resource: known as soon as it is paid for.</summary>
public sealed record MiningMethod(QVMineResource Resource) : ResearchSubject
{
    public override string Name => QVMine.nameForResource(Resource);
    public override string Icon => "Icon_Outpost";
    public override string Benefits => QVMine.tagForResource(Resource).Replace("\n", QVLocalization.ListSeparator);

    public override string Description => QVLocalization.stringForKey(
        "What an ore is worth", QVMine.tagForResource(Resource).Split('\n')[0],
        QVConstants.QVFormatCurrency(QVMine.priceForResource(Resource)), QVConstants.QVFormatCurrency(Price));

    public override string UsageHint => QVLocalization.stringForKey("Ore is researched", QVMine.lowercaseNameForResource(Resource));

    public override double Price => QVMine.researchPriceforResource(Resource);
    public override bool IsKnown => World.resourceLog.Contains(Resource);
    public override ResearchSubject? Previous => Resource == QVMineResource.Carbon ? null : new MiningMethod(Resource - 1);

    public override TrackedAction Deed => new("research_resource", Resource);

    public override void Begin()
    {
        if (Resource == QVMineResource.Rhodium) Achievement.StorageStatu(Achievement.Rhodium);
        World.UnlockResource(Resource);
    }
}
