namespace Verdanova.Game;

// Lets the player finish construction and upgrades at once for premium points, or cancel them for a partial refund.
public sealed partial class ExamineCityViewController
{
    public void hurryConstructionTapped(QVFacility facility)
    {
        var type = facility.constructionType;
        var offer = new Offer("Hurry Construction", QVFacility.IconOf(type))
        {
            Question = new("Hurry this construction?", QVFacility.LocalizedName(type), site.name)
            {
                IfFree = "Hurry this construction for free?",
            },
            Refusal = "No points to hurry this construction",
            AlternativeAnswer = CreateHurryAllAnswer(),
            Price = () => new(Points: facility.hurryConstructionCost()),
            IsStillRelevant = facility.isBuilding,
            Deliver = () =>
            {
                ShowGoBackTutorial(); // first, so that the notice about the finished facility appears in front
                facility.finishConstruction();
            },
            TrackedAction = new("hurry_facility_construction", type),
        };
        WithChecks(facility, offer).ShowTo(QVCurrentGame);
    }

    public void hurryUpgradeTapped(QVFacility facility)
    {
        var newLevel = Numbers.ToInvariantString(facility.level + 1);
        var offer = new Offer("Hurry Upgrade", QVFacility.IconOf(facility.type))
        {
            Question = new("Hurry this upgrade?", QVFacility.LocalizedName(facility.type), site.name)
            {
                IfFree = "Hurry this upgrade for free?",
            },
            Refusal = "No points to hurry this upgrade",
            AlternativeAnswer = CreateHurryAllAnswer(),
            Price = () => new(Points: facility.hurryUpgradeCost()),
            IsStillRelevant = facility.isUpgrading,
            Deliver = facility.finishUpgrade,
            TrackedAction = new("hurry_facility_upgrade", facility.type, new() { ["to_level"] = newLevel }),
        };
        WithChecks(facility, offer).ShowTo(QVCurrentGame);
    }

    Answer? CreateHurryAllAnswer() => CreateBulkAnswer("Hurry All", City!.HurryableFacilities().Count, HurryAllFacilities);

    public void HurryAllFacilities() => OfferBulkAction(selectedFacility, new BulkAction<QVFacility>("Hurry All")
    {
        Question = "Hurry all construction?",
        Refusal = "No points to hurry all",
        FindItems = City!.HurryableFacilities,
        GetPrice = static facilities => new(Points: facilities.Sum(GetHurryPrice)),
        Apply = FinishWork,
    });

    /// <summary>Returns the price in points to finish the construction or upgrade of a facility at once.</summary>
    static int GetHurryPrice(QVFacility facility) =>
        facility.isBuilding() ? facility.hurryConstructionCost() : facility.hurryUpgradeCost();

    static void FinishWork(QVFacility facility)
    {
        if (facility.isBuilding())
            facility.finishConstruction();
        else
            facility.finishUpgrade();
    }

    public void cancelConstructionTapped(QVFacility facility)
    {
        var offer = new Offer("Cancel Construction", QVFacility.IconOf(facility.constructionType))
        {
            Question = new("Cancel this construction?", QVFacility.LocalizedName(facility.constructionType)),
            No = "Nevermind",
            IsStillRelevant = facility.isBuilding,
            Deliver = facility.cancelConstruction,
        };
        WithChecks(facility, offer).ShowTo(QVCurrentGame);
    }

    public void cancelUpgradeTapped(QVFacility facility)
    {
        var offer = new Offer("Cancel Upgrade", QVFacility.IconOf(facility.type))
        {
            Question = new("Cancel this upgrade?", Numbers.Format(facility.levelMax + 1), facility.name(translate: true)),
            No = "Nevermind",
            IsStillRelevant = facility.isUpgrading,
            Deliver = facility.cancelUpgrade,
        };
        WithChecks(facility, offer).ShowTo(QVCurrentGame);
    }
}
