using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// The popup for fast-forwarding the world by a number of hours. The player pays with points or by watching a video, and first
/// sees an estimate of what the world will be like.
/// </summary>
sealed class FastForwardPopup : QVPermissionPopup
{
    /// <summary>A row that shows the estimate for one of the world's values, such as its heat or population.</summary>
    sealed record Estimate(QVFacilityZone Zone, Image Icon, Label Text);

    readonly List<Estimate> estimates = [];

    int hoursPerVideo, videosPerDay;
    Slider slider = null!;

    /// <summary>The number of hours chosen by the player.</summary>
    int Hours => (int)slider.Value;

    /// <summary>Opens the popup, which reopens after each fast-forward.</summary>
    public static void Open()
    {
        PluginZephra.Data_Event("fastForward");
        if (AppDelegate.currentGame.CheckCanAct())
            new Node(nameof(QVPermissionPopup)).Add<FastForwardPopup>().Build();
    }

    void Build()
    {
        var settings = VNRemoteResources.Instance.FastForward;
        hoursPerVideo = settings.Get<int>("max_hours_per_ad");
        videosPerDay = settings.Get<int>("max_ff_ads_per_day");

        init();
        setTitle(QVLocalization.stringForKey("Fast-Forward"));
        setSummary(QVLocalization.stringForKey("What fast-forward does"));
        SetUpButtons();
        AddSlider(settings.Get<int>("max_hours"));
        AddEstimates();
        Refresh();
        show();
        StartCoroutine(RefreshPeriodically());
    }

    /// <summary>Sets up three buttons: "yes" to pay with points, "no" to watch a video, and a third to cancel.</summary>
    void SetUpButtons()
    {
        addCancelButton();
        var areVideosAllowed = videosPerDay >= 1 && hoursPerVideo >= 1;
        if (!areVideosAllowed)
            hideNoButton();
        foreach (var button in new[] { yesButton, noButton, cancelButton! })
            button.Node.GetInChildren<Label>()!.SetToBestFit(fontSize: 14);
        setYesBlock(PayWithPoints);
        setNoBlock(WatchVideo);
    }

    /// <summary>Keeps the estimates up to date while the simulation continues behind the popup.</summary>
    IEnumerator RefreshPeriodically()
    {
        while (true)
        {
            yield return Wait.Seconds(QVConstants.QVGameIncrementTimeInterval);
            Refresh();
        }
    }

    /// <summary>Adds the hours slider below the text.</summary>
    void AddSlider(int maxHours)
    {
        const float SliderHeight = 25, Gap = 5;
        Body.setHeight(Body.height() - Gap - SliderHeight);
        var view = Assets.Instantiate("SolettaSliderPrefab", popupView);
        view.Name = "Slider";
        var top = Body.bottom() - Gap; // y points up
        UIKit.setToRect(new(Body.left(), top, Body.width(), SliderHeight), view);
        slider = view.GetInChildren<Slider>()!;
        slider.WholeNumbers = true;
        slider.Min = 1;
        slider.Max = maxHours;
        slider.Value = 1;
        slider.Changed += _ => Refresh();
    }

    /// <summary>Lists the estimates in the space where other popups show a picture.</summary>
    void AddEstimates()
    {
        var area = imageView.Node.frame();
        var zones = Enum.GetValues<QVFacilityZone>();
        var rowHeight = area.Height / (zones.Length + 1); // the first row is the heading
        var heading = AddText(new(area.X, area.Y, area.Width, rowHeight));
        heading.Text = QVLocalization.stringForKey("ESTIMATES:");
        for (var i = 0; i < zones.Length; i++)
        {
            var top = area.Y - (i + 1) * rowHeight; // y points up
            AddEstimate(zones[i], new(area.X, top, area.Width, rowHeight));
        }
        imageView.Node.Destroy();
    }

    void AddEstimate(QVFacilityZone zone, Rect row)
    {
        const float IconMargin = 2, TextGap = 4;
        var icon = UIKit.addImage(row.X, row.Y, row.Height - IconMargin, row.Height, popupView);
        icon.Sprite = Assets.Get<Sprite>($"Zone_{(int)zone}");

        var textLeft = row.Height + TextGap;
        var text = AddText(row with { X = row.X + textLeft, Width = row.Width - textLeft });
        estimates.Add(new(zone, icon, text));
    }

    Label AddText(Rect frame)
    {
        var label = UIKit.addLabel(frame.X, frame.Y, frame.Width, frame.Height, popupView);
        label.Color = Color.White;
        label.Alignment = Alignment.MiddleLeft;
        label.LetterSpacing = 0;
        return label;
    }

    /// <summary>Updates the estimates and the prices for the chosen number of hours.</summary>
    void Refresh()
    {
        var world = AppDelegate.currentGame;
        var forecast = world.ForecastFastForward(Hours);
        foreach (var estimate in estimates)
            ShowEstimate(estimate, world, forecast.Zones[(int)estimate.Zone], forecast.PeopleLost);

        var points = world.FastForwardOPCost(Hours, totalCost: true);
        setYesTitle(QVLocalization.stringForKey("%@hr for %@ OP", Numbers.Format(Hours), Numbers.Format(points)));
        UpdateVideoButton();
    }

    /// <summary>Shows an estimated value. The color of its icon indicates whether the value would be good for life.</summary>
    static void ShowEstimate(Estimate estimate, QVGame world, double value, double peopleLost)
    {
        var isLifeDesigned = estimate.Zone == QVFacilityZone.Biomass && world.isUsingBiospheres;
        if (isLifeDesigned) // designed species have no biomass amount
        {
            estimate.Text.Text = QVLocalization.stringForKey("Biospheres Enabled");
            estimate.Icon.Color = QVConstants.QVColorBlueGlow;
            return;
        }

        estimate.Text.Text = Numbers.Format(value);
        estimate.Icon.Color = estimate.Zone == QVFacilityZone.Population
            ? GetPopulationColor(peopleLost)
            : GetClimateColor(world, estimate.Zone, value);
    }

    static Color GetPopulationColor(double peopleLost) => peopleLost < 1 ? QVConstants.QVColorBlueGlow : QVConstants.QVBarrenRed;

    static Color GetClimateColor(QVGame world, QVFacilityZone zone, double value)
    {
        // The amount of biomass is in megatonnes, but a paradise is defined by its share of the maximum.
        var paradiseValue = zone == QVFacilityZone.Biomass ? value / QVConstants.QVGameMaximumBiomass(world.planetSize) : value;
        if (world.isZoneParadise(paradiseValue, zone)) return QVConstants.QVParadiseGreen;
        return world.isZoneHabitable(value, zone) ? QVConstants.QVColorBlueGlow : QVConstants.QVBarrenRed;
    }

    /// <summary>Offers a video in exchange for the chosen number of hours, or shows why none is available.</summary>
    void UpdateVideoButton()
    {
        var videos = AppDelegate.adManager;
        if (videos.fastForwardAdsWatchedToday() >= videosPerDay)
            SetVideoButton("Max %@/Day", videosPerDay, isEnabled: false);
        else if (Hours > hoursPerVideo)
            SetVideoButton("Max %@hr for Transmission", hoursPerVideo, isEnabled: false);
        else
            SetVideoButton("%@hr for Transmission", Hours, isEnabled: videos.CanOfferReward());
    }

    void SetVideoButton(string title, int number, bool isEnabled)
    {
        noButton.setEnabled(isEnabled);
        setNoTitle(QVLocalization.stringForKey(title, Numbers.Format(number)) + QVLocalization.stringForKey("video"));
    }

    void PayWithPoints()
    {
        var world = AppDelegate.currentGame;
        var hours = Hours;
        var peopleLost = 0.0; // set by Deliver
        FastForward(new()
        {
            Price = () => new(Points: world.FastForwardOPCost(hours, totalCost: true)),
            Refusal = "No points to fast-forward",
            Deliver = () => peopleLost = world.FastForward(hours, watchedAd: false),
            OnDelivered = () =>
            {
                Open();
                if (peopleLost < 1) // otherwise, the player has already seen a message about the deaths
                    ShowSuccess(hours);
            },
        });
    }

    static void ShowSuccess(int hours)
    {
        var unit = QVLocalization.stringForKey(hours == 1 ? "hour" : "hours");
        var text = QVLocalization.stringForKey("World fast-forwarded", Numbers.Format(hours), unit);
        Notice.ShowMessage("Fast-Forward", text, icon: "");
    }

    void WatchVideo()
    {
        var hours = Hours;
        FastForward(new()
        {
            OnDelivered = () => AppDelegate.adManager.showRewardedVideo(AdReward.FastForward, hours, AdLocation.FastForward),
        });
    }

    /// <summary>
    /// Fast-forwards the world. If people, outposts, or native villages would be lost, asks the player for confirmation first.
    /// </summary>
    void FastForward(Offer offer)
    {
        var world = AppDelegate.currentGame;
        var forecast = world.ForecastFastForward(Hours);
        var fastForward = offer with { Title = "Fast-Forward", Icon = "Icon_Science", PeopleLost = forecast.PeopleLost };
        if (forecast.IsSafe)
        {
            fastForward.AcceptFor(world);
            return;
        }

        var question = fastForward with
        {
            Question = GetQuestion(forecast.OutpostsLost),
            VillagesLost = forecast.VillagesLost.ConvertAll(static village => village.name),
            Icon = GetIconOfLoss(forecast),
            OnDeclined = Open,
        };
        question.ShowTo(world);
    }

    static string GetIconOfLoss(QVGame.FastForwardForecast forecast)
    {
        if (forecast.PeopleLost >= 1) return "Zone_5";
        return forecast.VillagesLost.Count > 0 ? "Icon_Natives" : "Icon_Outpost";
    }

    /// <summary>
    /// Returns the question whether to continue, with the names of the outposts that would be lost. The offer adds other losses.
    /// </summary>
    static PricedText GetQuestion(List<QVOutpost> outposts)
    {
        if (outposts.Count == 0) return "Fast-forward at the cost of lives?";

        var names = string.Join(QVLocalization.ListSeparator, outposts.Select(static outpost => outpost.name));
        return new("Fast-forward at the cost of outposts?", names) { NamesPrice = false };
    }
}
