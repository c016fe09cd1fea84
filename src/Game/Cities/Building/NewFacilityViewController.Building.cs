namespace Verdanova.Game;

// Asks the player to confirm the construction of a facility, or explains why it can't be built.
public sealed partial class NewFacilityViewController
{
    public void typeTapped(QVFacilityType type)
    {
        var mayBeSeveral = city.FacilitySlotsAvailable() >= 2 && AppDelegate.hasCompletedTutorial()
            && QVGame.Current.money / QVFacility.BuildPrice(type, city.Governor()) >= 2;
        (Construction(type) with
        {
            Title = QVFacility.infoForType(type)!["name"],
            Question = new("What it is, costs and takes, and how many",
                QVLocalization.stringForKey(QVFacility.infoForType(type)!["summary"]),
                QVFacility.effectsForType(type, QVLocalization.ListSeparator, null, 1, true, city is QVMoon, false),
                Price.Placeholder, QVConstants.QVFormatCurrency(QVGame.Current.money), FormatBuildTime(type)),
            Forecast = ForecastText.Of(QVFacility.Building(type, city)),
            Yes = "Build",
            AlternativeAnswer = mayBeSeveral ? new(QVLocalization.stringForKey("Build Multiple"), () => BuildMultiplePopup(type)) : null,
            Then = Leave,
        }).ShowTo(QVGame.Current);
    }

    public void BuildMultiplePopup(QVFacilityType type)
    {
        var price = QVFacility.BuildPrice(type, city.Governor());
        var popup = new Node(nameof(QVPermissionPopup)).Add<QVPermissionPopup>();
        popup.initWithSize(Notice.High);
        popup.setTitle(QVLocalization.stringForKey("Build Multiple"));
        popup.setImage(Assets.Get<Sprite>(QVFacility.IconOf(type)));
        popup.imageView.Color = QVConstants.QVColorBlueGlow;
        popup.setNoTitle(QVLocalization.stringForKey("Cancel"));
        var body = popup.Body;
        body.setHeight(body.height() - 30);
        var slider = GlassTheme.Slider(popup.popupView);
        UIKit.setToRect(new(body.left(), body.bottom() + 5, body.width(), 30), slider.Node);
        (slider.WholeNumbers, slider.Min) = (true, 1);
        slider.Max = (float)Math.Min(city.FacilitySlotsAvailable(), Math.Floor(QVGame.Current.money / price));
        popup.summaryLabel.Alignment = Alignment.MiddleCenter;
        Show(1);
        slider.Changed += Show;
        popup.setYesBlock(() => Build(type, (int)slider.Value));
        popup.show();

        void Show(float count)
        {
            popup.setSummary(QVLocalization.stringForKey("How many would you like to build?",
                QVFacility.LocalizedName(type), Numbers.Format(count), QVConstants.QVFormatCurrency(price * count),
                QVConstants.QVFormatCurrency(QVGame.Current.money), FormatBuildTime(type))
                + ForecastText.OfAll([.. Enumerable.Repeat(QVFacility.Building(type, city), (int)count)]));
            popup.setYesTitle(QVLocalization.stringForKey("Build %@", Numbers.Format(count)));
        }
    }

    public void popupNoFacilities(QVFacilityZone zone) => Explain("No Facilities Available", "No facility of this kind yet",
        $"Zone_{(int)zone}");

    public void popupNoFacility(QVFacilityType type) => Explain("Facility Unavailable", "Facility not unlocked", QVFacility.IconOf(type));

    public void popupNoHabFacilities(QVFacilityType type) => Explain("Hab Facilities Required", "Homes come first",
        QVFacility.IconOf(type));

    public void popupColonyAbandoned() => Explain("City Abandoned", "Abandoned city needs homes", "Zone_5");

    public void popupColonyIsMoon() => Explain("Lunar City", "What lunar cities can do", "Icon_Moon", isTinted: false);

    Offer Construction(QVFacilityType type, int count = 1) => new("", QVFacility.IconOf(type))
    {
        Price = () => new(Credits: QVFacility.BuildPrice(type, city.Governor()) * count),
        Refusal = "No credits for this facility",
        CheckAvailability = CheckCityExists,
        Deliver = () =>
        {
            orvexPointsSpent = 0; // the slot is used now, so its price isn't refunded any more
            var facility = new QVFacility(city);
            city.facilities.Add(facility);
            facility.StartConstruction(type);
        },
        TrackedAction = new("add_new_facility", type),
    };

    void Build(QVFacilityType type, int count)
    {
        count = Math.Min(count, Math.Max(1, city.FacilitySlotsAvailable())); // there are fewer slots if people have left
        if (!Construction(type, count).TryGetPrice(QVGame.Current, out _)) return;
        QVGame.Current.SaveAfter(() =>
        {
            for (var i = 0; i < count; i++) Construction(type).SellTo(QVGame.Current);
        });
        Leave();
    }

    static void Leave() => Scenes.Load(nameof(ExamineCityViewController));

    /// <summary>
    /// Returns whether the city still exists. If it has been destroyed in the meantime, refunds the slot and returns to the hub.
    /// </summary>
    bool CheckCityExists()
    {
        if (QVGame.Current.allCitiesAndMoons(false).Contains(city)) return true;
        RefundSlot();
        Scenes.Load(nameof(GameViewController));
        return false;
    }

    static void Explain(string title, string text, string icon, bool isTinted = true) =>
        Notice.ShowMessage(title, QVLocalization.stringForKey(text), icon, isTinted);

    string FormatBuildTime(QVFacilityType type) => RKConstants.Duration(QVFacility.BuildTime(type, city.Governor()));
}
