namespace Verdanova.Game;

// Facilities switched off and on; facilities, mines and whole places torn down.
public sealed partial class ExamineCityViewController
{
    public void disableFacility(QVFacility facility)
    {
        if (!MayChange(facility)) return;
        if (!QVFacility.IsHabitation(facility.type))
        {
            Disable();
            return;
        }
        Ask("Disable Hab", QVCurrentGame.canSupportFauna()
            ? QVLocalization.stringForKey("Disabling a Hab facility will prevent anyone from living in it. If %@ becomes uninhabitable in the future, no one will be able to seek refuge there until it is re-enabled.\n\nAre you sure you want to continue?",
                QVCurrentGame.localizedPlanetName())
            : QVLocalization.stringForKey("Disabling a Hab facility will prevent anyone from living in it. Any population that cannot fit in the remaining Hab facilities will be lost.\n\nAre you sure you want to continue?"),
            "Zone_5", facility, Disable);

        void Disable() => SetDisabled(facility, true, "disable_facility");
    }

    public void enableFacility(QVFacility facility)
    {
        if (MayChange(facility)) SetDisabled(facility, false, "enable_facility");
    }

    public void destroyFacility(QVFacility facility)
    {
        if (!MayChange(facility)) return;
        Demolish("Demolish Facility", facility.level * facility.typeTier() * 100, QVFacility.IconOf(facility.type),
            "Demolishing this facility entirely, and freeing up its space for new construction, will cost %@.\n\nAre you sure you want to continue?",
            "Demolishing this facility would cost %@, while you currently only have %@.", "demolish_facility", facility.type, facility, () =>
            {
                City!.facilities.Remove(facility);
                addCityStatsInfoPanel();
            });
    }

    public void destroyModule(QVMine mine)
    {
        if (!MayChange(mine)) return;
        Demolish("Demolish Mine", Numbers.Round(mine.demolishPrice()), "Icon_Outpost",
            "Demolishing this mine entirely, and freeing up its space for new construction, will cost %@.\n\nAre you sure you want to continue?",
            "Demolishing this mine would cost %@, while you currently only have %@.", "demolish_mine", mine.resourceID, mine, () =>
            {
                Outpost!.modules.Remove(mine);
                addCityStatsInfoPanel();
                depleteResources(mine);
            });
    }

    public void depleteResources(QVMine mine) => Outpost!.DarkenMapAround(mine);

    /// <summary>The whole place, also if it is a city.</summary>
    public void destroyOutpost()
    {
        if (!MayChange()) return;
        const string Refusal = "Demolishing this site would cost %@, while you currently only have %@.";
        var price = site.demolishPrice();
        if (City is { } city)
            Demolish("Demolish City", price, "Icon_Outpost",
                "Demolishing this city entirely, and freeing up its space for new construction, will cost %@.\n\nAre you sure you want to continue?",
                Refusal, "demolish_colony", null, null, () => Leave(city.Remove));
        else
            Demolish("Demolish Outpost", price, "Icon_Outpost",
                "Demolishing this outpost entirely, and freeing up its space for new construction, will cost %@.\n\nAre you sure you want to continue?",
                Refusal, "demolish_outpost", null, null, () => Leave(Outpost!.Remove));

        void Leave(Action remove)
        {
            remove();
            goBack();
        }
    }

    void SetDisabled(QVFacility facility, bool isDisabled, string action)
    {
        facility.isDisabled = isDisabled;
        addInfoPanelForFacility(facility);
        AppDelegate.TrackDeed(action, facility.type);
    }

    void Demolish(string title, double price, string icon, string question, string refusal, string action, Enum? item, object? part, Action remove)
    {
        if (!AppDelegate.CanPay(price, refusal, icon)) return;
        Ask(title, QVLocalization.stringForKey(question, QVConstants.QVFormatCurrency(price)), icon, part, () =>
        {
            if (!AppDelegate.CanPay(price, refusal, icon)) return;
            AppDelegate.TrackDeed(action, item, EconomyChange.Credits(-price));
            QVCurrentGame.changeMoney(-price);
            remove();
        });
    }
}
