namespace Verdanova.Game;

/// <summary>Something that can be researched on the current world.</summary>
public abstract record ResearchSubject
{
    public abstract string Name { get; }
    public abstract string Icon { get; }

    /// <summary>The effects, in one line.</summary>
    public abstract string Benefits { get; }
    public abstract string Description { get; }

    /// <summary>A text that tells the player how to use the subject once it is known.</summary>
    public abstract string UsageHint { get; }
    public abstract double Price { get; }

    /// <summary>The duration of the research. Empty for subjects that are known as soon as they have been paid for.</summary>
    public virtual string Duration => "";
    public abstract bool IsKnown { get; }
    public virtual bool IsUnderWay => false;

    /// <summary>The subject that must be known before this one can be researched, or null.</summary>
    public abstract ResearchSubject? Previous { get; }

    /// <summary>Whether the player can research the subject as soon as they have the money and a free lab.</summary>
    public bool IsOpen => !IsKnown && Previous is not { IsKnown: false };

    protected static QVGame World => AppDelegate.currentGame;

    public abstract TrackedAction Deed { get; }

    /// <summary>Starts the research. The price must have been paid, and a lab must be free.</summary>
    public abstract void Begin();
}

/// <summary>
/// The knowledge of how to build a type of facility. Each zone has two chains of three technologies, which have to be researched
/// in order.
/// </summary>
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

/// <summary>The knowledge of how to mine a resource. Mining can begin as soon as the research has been paid for.</summary>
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
