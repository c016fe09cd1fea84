namespace Verdanova.Game;

// What a type costs and does, and the order to build it; or why it can't be built.
public sealed partial class NewFacilityViewController
{
    public void typeTapped(QVFacilityType type)
    {
        var (price, money) = (QVFacility.BuildPrice(type, city.Governor()), world.money);
        if (!CanPay(type, 1)) return;
        var popup = Ask(QVFacility.LocalizedName(type), type);
        popup.setSummary(QVLocalization.stringForKey("%@\n\n%@\n\nCost: %@  (%@ available)\nTime: %@",
            QVLocalization.stringForKey(QVFacility.infoForType(type)!["summary"]),
            QVFacility.effectsForType(type, ", ", null, 1, false, city is QVMoon, false),
            QVConstants.QVFormatCurrency(price), QVConstants.QVFormatCurrency(money), ShownTime(type)));
        popup.setYesTitle(QVLocalization.stringForKey("Build"));
        popup.setYesBlock(() => Build(type, 1));
        if (city.FacilitySlotsAvailable() >= 2 && AppDelegate.hasCompletedTutorial() && money / price >= 2)
        {
            popup.addCancelButton();
            popup.setNoTitle(QVLocalization.stringForKey("Build Multiple"));
            popup.setNoBlock(() => BuildMultiplePopup(type));
        }
        popup.show();
    }

    public void BuildMultiplePopup(QVFacilityType type)
    {
        var price = QVFacility.BuildPrice(type, city.Governor());
        var popup = Ask(QVLocalization.stringForKey("Build Multiple"), type);
        var body = popup.Body;
        body.setHeight(body.height() - 30);
        var slider = Glass.Slider(popup.popupView);
        UIKit.setToRect(new(body.left(), body.bottom() + 5, body.width(), 30), slider.Node);
        (slider.WholeNumbers, slider.Min) = (true, 1);
        slider.Max = (float)Math.Min(city.FacilitySlotsAvailable(), Math.Floor(world.money / price));
        popup.summaryLabel.Alignment = Alignment.MiddleCenter;
        Show(1);
        slider.Changed += Show;
        popup.setYesBlock(() => Build(type, (int)slider.Value));
        popup.show();

        void Show(float count)
        {
            popup.setSummary(QVLocalization.stringForKey("How many would you like to build?\n\n%@ x%@\nCost: %@ (%@ available)\nTime: %@",
                QVFacility.LocalizedName(type), Numbers.Shown(count), QVConstants.QVFormatCurrency(price * count),
                QVConstants.QVFormatCurrency(world.money), ShownTime(type)));
            popup.setYesTitle(QVLocalization.stringForKey("Build %@", Numbers.Shown(count)));
        }
    }

    public void popupNoFacilities(QVFacilityZone zone) => Explain("No Facilities Available",
        "You haven't unlocked any of these facilities yet. To begin construction, first complete the necessary research from the Research section of the main menu.",
        $"Zone_{(int)zone}");

    public void popupNoFacility(QVFacilityType type) => Explain("Facility Unavailable",
        "You haven't unlocked this facility yet. To begin construction, first research the facility from the Research section of the main menu.",
        QVFacility.IconOf(type));

    public void popupNoHabFacilities(QVFacilityType type) => Explain("Hab Facilities Required",
        "To increase your population you need to have a place for your settlers to live. Build a hab facility first before building this facility.",
        QVFacility.IconOf(type));

    public void popupColonyAbandoned() => Explain("City Abandoned",
        "This city has been abandoned. To get settlers to return and get the city back online, first build a Hab facility.", "Zone_5");

    public void popupColonyIsMoon() => Explain("Lunar City",
        "Lunar cities can support people in Habs, but they cannot contribute to the terraforming of the planet below.", "Icon_Moon", isTinted: false);

    bool CanPay(QVFacilityType type, int count) => AppDelegate.CanPay(QVFacility.BuildPrice(type, city.Governor()) * count,
        "Building this facility would cost %@, while you currently only have %@.", QVFacility.IconOf(type));

    /// <summary>The room is used: nothing is given back for it any more.</summary>
    void Build(QVFacilityType type, int count)
    {
        if (!world.allCitiesAndMoons(false).Contains(city)) // it has perished meanwhile
        {
            GiveBackPlot();
            Scenes.Load(nameof(GameViewController));
            return;
        }
        if (!CanPay(type, count)) return;
        orvexPointsSpent = 0;
        world.SaveAfter(() =>
        {
            for (var i = 0; i < count; i++) BuildOne(type);
        });
        Scenes.Load(nameof(ExamineCityViewController));
    }

    void BuildOne(QVFacilityType type)
    {
        var price = QVFacility.BuildPrice(type, city.Governor());
        var facility = new QVFacility(city);
        city.facilities.Add(facility);
        facility.beginConstructionOfType(type);
        AppDelegate.TrackDeed("add_new_facility", type, EconomyChange.Credits(-price));
    }

    static QVPermissionPopup Ask(string title, QVFacilityType type)
    {
        var popup = new Node(nameof(QVPermissionPopup)).Add<QVPermissionPopup>();
        popup.init();
        popup.setTitle(title);
        popup.setImage(Assets.Get<Sprite>(QVFacility.IconOf(type)));
        popup.imageView.Color = QVConstants.QVColorBlueGlow;
        popup.setNoTitle(QVLocalization.stringForKey("Cancel"));
        if (popup.usesScrollView) popup.summaryLabel.Size = 14; // all of it in view
        return popup;
    }

    static void Explain(string title, string text, string icon, bool isTinted = true) =>
        Notice.Say(title, QVLocalization.stringForKey(text), icon, isTinted);

    string ShownTime(QVFacilityType type) =>
        RKConstants.stringWithDurationAndStyle(QVFacility.BuildTime(type, city.Governor()), RKDurationStringStyle.Abbreviated);
}
