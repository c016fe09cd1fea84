using System.Collections;

namespace Verdanova.Game;

/// <summary>The popup that skips hours of the world's time for points or a video, and shows what would come of it.</summary>
sealed class FastForwardPopup : QVPermissionPopup
{
    const int Zones = 6;

    readonly (Image Icon, Label Value)[] estimates = new (Image, Label)[Zones];

    int hoursPerVideo, videosPerDay;
    Slider slider = null!;

    int Hours => (int)slider.Value;

    /// <summary>Opens the popup. It is opened again after each fast-forward.</summary>
    public static void Ask()
    {
        PluginZephra.Data_Event("fastForward");
        if (AppDelegate.currentGame.CheckCanAct()) new Node(nameof(QVPermissionPopup)).Add<FastForwardPopup>().Open();
    }

    void Open()
    {
        var settings = VNRemoteResources.Instance.FastForward;
        hoursPerVideo = NXUtils.GetValue(settings, "max_hours_per_ad", 1);
        videosPerDay = NXUtils.GetValue(settings, "max_ff_ads_per_day", 5);

        init();
        setTitle(QVLocalization.stringForKey("Fast-Forward"));
        setSummary(QVLocalization.stringForKey("What fast-forward does"));
        addCancelButton();
        if (videosPerDay < 1 || hoursPerVideo < 1) hideNoButton();
        foreach (var button in new[] { yesButton, noButton, cancelButton! }) button.Node.GetInChildren<Label>()!.SetToBestFit(true, 14);

        AddSlider(NXUtils.GetValue(settings, "max_hours", 24));
        AddEstimates();
        slider.Changed += _ => Refresh();
        setYesBlock(Buy);
        setNoBlock(WatchVideo);
        Refresh();
        show();
        StartCoroutine(RefreshPeriodically());
    }

    /// <summary>Keeps the estimates up to date, as the simulation continues behind the popup.</summary>
    IEnumerator RefreshPeriodically()
    {
        while (true)
        {
            yield return Wait.Seconds(QVConstants.QVGameIncrementTimeInterval);
            Refresh();
        }
    }

    /// <summary>Adds the slider for the number of hours, below the text.</summary>
    void AddSlider(int maxHours)
    {
        const float Height = 25;
        Body.setHeight(Body.height() - 30);
        var view = Assets.Instantiate("SolettaSliderPrefab", popupView);
        view.Name = "Slider";
        UIKit.setToRect(new(Body.left(), Body.bottom() - 5, Body.width(), Height), view);
        slider = view.GetInChildren<Slider>()!;
        (slider.WholeNumbers, slider.Min, slider.Max, slider.Value) = (true, 1, maxHours, 1);
    }

    /// <summary>Lists the estimates in the space where other popups show a picture.</summary>
    void AddEstimates()
    {
        var area = imageView.Node.frame();
        var row = area.Height / (Zones + 1);
        AddText(area.X, area.Width, 0).Text = QVLocalization.stringForKey("ESTIMATES:");
        for (var zone = 0; zone < Zones; zone++)
        {
            var icon = UIKit.addImage(area.X, area.Y - (zone + 1) * row, row - 2, row, popupView);
            icon.Sprite = Assets.Get<Sprite>($"Zone_{zone}");
            estimates[zone] = (icon, AddText(area.X + row + 4, area.Width - row - 4, zone + 1));
        }
        imageView.Node.Destroy();

        Label AddText(float x, float width, int line)
        {
            var label = UIKit.addLabel(x, area.Y - line * row, width, row, popupView);
            (label.Color, label.Alignment, label.LetterSpacing) = (Color.White, Alignment.MiddleLeft, 0);
            return label;
        }
    }

    void Refresh()
    {
        var world = AppDelegate.currentGame;
        var (forecast, lost, _) = world.Forecast(Hours);
        for (var zone = 0; zone < Zones; zone++)
        {
            var (icon, value) = estimates[zone];
            var isDesigned = zone == (int)QVFacilityZone.Biomass && world.isUsingBiospheres;
            value.Text = isDesigned ? QVLocalization.stringForKey("Biospheres Enabled") : Numbers.Format(forecast[zone]);
            icon.Color = isDesigned ? QVConstants.QVColorBlueGlow : ColorOf(forecast[zone], (QVFacilityZone)zone);
        }
        setYesTitle(QVLocalization.stringForKey("%@hr for %@ OP", Numbers.Format(Hours), Numbers.Format(world.FastForwardOPCost(Hours, true))));
        OfferVideo();

        Color ColorOf(double value, QVFacilityZone zone) =>
            zone == QVFacilityZone.Population ? lost < 1 ? QVConstants.QVColorBlueGlow : QVConstants.QVBarrenRed
            : world.isZoneParadise(value, zone) ? QVConstants.QVParadiseGreen
            : world.isZoneHabitable(value, zone) ? QVConstants.QVColorBlueGlow
            : QVConstants.QVBarrenRed;
    }

    void OfferVideo()
    {
        var videos = AppDelegate.adManager;
        var (title, number, isOffered) =
            videos.fastForwardAdsWatchedToday() >= videosPerDay ? ("Max %@/Day", videosPerDay, false)
            : Hours > hoursPerVideo ? ("Max %@hr for Transmission", hoursPerVideo, false)
            : ("%@hr for Transmission", Hours, videos.CanOfferReward());
        noButton.setEnabled(isOffered);
        setNoTitle(QVLocalization.stringForKey(title, Numbers.Format(number)) + QVLocalization.stringForKey("video"));
    }

    void Buy()
    {
        var (world, hours, lost) = (AppDelegate.currentGame, Hours, 0.0);
        Go(new()
        {
            Price = () => new(Points: world.FastForwardOPCost(hours, true)),
            Refusal = "No points to fast-forward",
            Deliver = () => lost = world.FastForward(hours, watchedAd: false),
            Then = () =>
            {
                Ask();
                if (lost < 1)
                    Notice.ShowMessage("Fast-Forward", QVLocalization.stringForKey("World fast-forwarded",
                        Numbers.Format(hours), QVLocalization.stringForKey(hours == 1 ? "hour" : "hours")), icon: "");
            },
        });
    }

    void WatchVideo()
    {
        var hours = Hours;
        Go(new() { Then = () => AppDelegate.adManager.showRewardedVideo(AdReward.FastForward, hours, AdLocation.FastForward) });
    }

    /// <summary>Skips the hours. If people or outposts would be lost, the player has to confirm it first.</summary>
    void Go(Offer way)
    {
        var world = AppDelegate.currentGame;
        var (_, people, outposts) = world.Forecast(Hours);
        way = way with { Title = "Fast-Forward", Icon = "Icon_Science", PeopleLost = people };
        if (people < 1 && outposts.Count == 0)
        {
            way.SellTo(world);
            return;
        }
        PricedText question = outposts.Count == 0
            ? "Fast-forward at the cost of lives?"
            : new PricedText("Fast-forward at the cost of outposts?", string.Join(QVLocalization.ListSeparator, outposts.Select(static outpost => outpost.name)))
            {
                NamesPrice = false,
            };
        (way with { Question = question, Icon = people < 1 ? "Icon_Outpost" : "Zone_5", OnDeclined = Ask }).ShowTo(world);
    }
}
