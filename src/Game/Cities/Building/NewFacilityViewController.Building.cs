namespace Verdanova.Game;

// Asks the player to confirm the construction of a facility, or explains why it can't be built.
public sealed partial class NewFacilityViewController
{
    static double Money => QVGame.Current.money;

    /// <summary>Asks the player whether to build a facility.</summary>
    public void typeTapped(QVFacilityType type)
    {
        var summary = QVLocalization.stringForKey(QVFacility.GetSummaryKey(type, QVGame.Current));
        var effects = QVFacility.effectsForType(type, QVLocalization.ListSeparator, city.Governor(), level: 1, addPerMin: true,
            isMoon: city is QVMoon, isUpgrading: false);
        var buildMultiple = new Answer(QVLocalization.stringForKey("Build Multiple"), () => BuildMultiplePopup(type));
        var offer = CreateConstructionOffer(type) with
        {
            Title = QVFacility.GetNameKey(type, QVGame.Current),
            Question = new("What it is, costs and takes, and how many",
                summary, effects, Price.Placeholder, QVConstants.QVFormatCurrency(Money), FormatBuildTime(type)),
            Forecast = ForecastText.Describe(QVFacility.PlanConstruction(type, city)),
            Yes = "Build",
            AlternativeAnswer = CanBuildMultiple(type) ? buildMultiple : null,
            OnDelivered = ReturnToCity,
        };
        offer.ShowTo(QVGame.Current);
    }

    /// <summary>Returns whether there is room in the city for at least two facilities, and money for two of a type.</summary>
    bool CanBuildMultiple(QVFacilityType type)
    {
        if (!AppDelegate.hasCompletedTutorial()) return false;
        return city.FacilitySlotsAvailable() >= 2 && Money / GetPrice(type) >= 2;
    }

    /// <summary>Asks the player how many facilities of a type to build.</summary>
    public void BuildMultiplePopup(QVFacilityType type)
    {
        var popup = new Node(nameof(QVPermissionPopup)).Add<QVPermissionPopup>();
        popup.initWithSize(Notice.TallSize);
        popup.setTitle(QVLocalization.stringForKey("Build Multiple"));
        popup.setImage(Assets.Get<Sprite>(QVFacility.IconOf(type)));
        popup.imageView.Color = QVConstants.QVColorBlueGlow;
        popup.setNoTitle(QVLocalization.stringForKey("Cancel"));
        popup.summaryLabel.Alignment = Alignment.MiddleCenter;

        var slider = AddCountSlider(popup, type);
        ShowCount(1);
        slider.Changed += ShowCount;
        popup.setYesBlock(() => Build(type, (int)slider.Value));
        popup.show();

        void ShowCount(float count)
        {
            popup.setSummary(DescribeConstruction(type, (int)count));
            popup.setYesTitle(QVLocalization.stringForKey("Build %@", Numbers.Format(count)));
        }
    }

    /// <summary>
    /// Adds a slider below the text of a popup. It goes up to the number of facilities that the player can build now.
    /// </summary>
    Slider AddCountSlider(QVPermissionPopup popup, QVFacilityType type)
    {
        const float SliderHeight = 30;
        var text = popup.Body;
        text.setHeight(text.height() - SliderHeight);
        var slider = GlassTheme.AddSlider(popup.popupView);
        UIKit.setToRect(new(text.left(), text.bottom() + 5, text.width(), SliderHeight), slider.Node);

        var affordableCount = Math.Floor(Money / GetPrice(type));
        slider.WholeNumbers = true;
        slider.Min = 1;
        slider.Max = (float)Math.Min(city.FacilitySlotsAvailable(), affordableCount);
        return slider;
    }

    /// <summary>Returns the price, duration, and expected consequences of building several facilities of a type.</summary>
    string DescribeConstruction(QVFacilityType type, int count)
    {
        var price = GetPrice(type) * count;
        var question = QVLocalization.stringForKey("How many would you like to build?",
            QVFacility.LocalizedName(type), Numbers.Format(count), QVConstants.QVFormatCurrency(price),
            QVConstants.QVFormatCurrency(Money), FormatBuildTime(type));
        var facilities = Enumerable.Repeat(QVFacility.PlanConstruction(type, city), count);
        return question + ForecastText.DescribeWithRevenue([.. facilities]);
    }

    public void popupNoFacilities(QVFacilityZone zone) =>
        Explain("No Facilities Available", "No facility of this kind yet", $"Zone_{(int)zone}");

    public void popupNoFacility(QVFacilityType type) =>
        Explain("Facility Unavailable", "Facility not unlocked", QVFacility.IconOf(type));

    public void popupNoHabFacilities(QVFacilityType type) =>
        Explain("Hab Facilities Required", "Homes come first", QVFacility.IconOf(type));

    public void popupColonyAbandoned() => Explain("City Abandoned", "Abandoned city needs homes", "Zone_5");

    public void popupColonyIsMoon() => Explain("Lunar City", "What lunar cities can do", "Icon_Moon", isTinted: false);

    static void Explain(string title, string text, string icon, bool isTinted = true) =>
        Notice.ShowMessage(title, QVLocalization.stringForKey(text), icon, isTinted);

    /// <summary>Creates an offer to build a facility in the city.</summary>
    /// <param name="count">
    /// The number of facilities that the price is for. Accepting the offer still builds only one of them.
    /// </param>
    Offer CreateConstructionOffer(QVFacilityType type, int count = 1) => new("", QVFacility.IconOf(type))
    {
        Price = () => new(Credits: GetPrice(type) * count),
        Refusal = "No credits for this facility",
        CheckAvailability = CheckCityExists,
        Deliver = () => StartConstruction(type),
        TrackedAction = new("add_new_facility", type),
    };

    void StartConstruction(QVFacilityType type)
    {
        orvexPointsSpent = 0; // the slot is used now, so its price isn't refunded anymore
        var facility = new QVFacility(city);
        city.facilities.Add(facility);
        facility.StartConstruction(type);
    }

    /// <summary>Builds several facilities and returns to the city, unless the player can't afford all of them.</summary>
    void Build(QVFacilityType type, int count)
    {
        var slots = Math.Max(1, city.FacilitySlotsAvailable()); // there are fewer if people have left
        count = Math.Min(count, slots);
        var canAffordAll = CreateConstructionOffer(type, count).TryGetPrice(QVGame.Current, out _);
        if (!canAffordAll) return;

        QVGame.Current.SaveAfter(() =>
        {
            for (var i = 0; i < count; i++)
                CreateConstructionOffer(type).AcceptFor(QVGame.Current);
        });
        ReturnToCity();
    }

    void ReturnToCity() => SiteViewController.Open(city);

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

    float GetPrice(QVFacilityType type) => QVFacility.BuildPrice(type, city.Governor());

    string FormatBuildTime(QVFacilityType type) => RKConstants.Duration(QVFacility.BuildTime(type, city.Governor()));
}
