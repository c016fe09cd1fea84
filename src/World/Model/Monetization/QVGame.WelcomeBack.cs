namespace Verdanova.World;

// The money earned while the player was away waits until it is collected, as it is or multiplied.
public sealed partial class QVGame
{
    const string WelcomeBackPopup = nameof(WelcomeBackPopup);

    static readonly string[] scenesWithoutWelcome =
    [
        "NewGameDetailsViewController", "NewGameFactionSelectionViewController", "AppDelegate", "HistoricalEarthsNarrativeViewController",
    ];

    /// <summary>False while the money waits.</summary>
    public static bool HasPassedWelcomeBack { get; set; } = true;

    /// <summary>The notice about it while the player is in the store for more, and what shows it again afterwards.</summary>
    public static (Notice? Notice, Action? Show) SuspendedWelcomeBack { get; set; }

    /// <summary>Whoever comes back soon meets the next random event.</summary>
    public void CollectMoney(double moneyDiff)
    {
        money += moneyDiff;
        HasPassedWelcomeBack = true;
        eris.countdown.iterations = (int)Numbers.Round(eris.countdown.iterationThreshold * 0.9f);
    }

    /// <summary>More than a minute at once is an absence. What was earned or lost then waits for the player to hear of it.</summary>
    void WelcomeBack(double moneyDiff, int realCount)
    {
        if (tutorialStep < TutorialStep.GoodLuck || scenesWithoutWelcome.Contains(Scenes.Active)) return;
        if (realCount > QVConstants.QVGameIncrementCountPerMin)
        {
            money -= moneyDiff;
            unclaimedWelcomeBackMoney = Math.Max(-money, unclaimedWelcomeBackMoney + moneyDiff); // nobody owes more than he has
            TakeBackOffer();
        }
        if (MoneyOffer != null) return;
        HasPassedWelcomeBack = CreditsToClaim == 0;
        if (!HasPassedWelcomeBack) OfferMoney(moneyDiff);
    }

    /// <summary>Below 0: a loss.</summary>
    double CreditsToClaim => Numbers.Round(unclaimedWelcomeBackMoney * QVConstants.QVCurrencyModifier);

    static Notice? MoneyOffer => SuspendedWelcomeBack.Notice ?? Notice.Open.FirstOrDefault(static notice => notice.Name == WelcomeBackPopup);

    /// <summary>It would give something else now than it says, or belongs to a world that is left. The next one says it all.</summary>
    public void TakeBackOffer()
    {
        if (MoneyOffer is not { } offer) return;
        (SuspendedWelcomeBack, HasPassedWelcomeBack) = (default, true);
        offer.Close();
        var message = Counted(offer);
        notificationHistory.Remove(notificationHistory.FindLast(entry => entry.ValueForKey("message") == message)!);
    }

    static string Counted(Notice offer) => offer.Text.Replace(Notice.Count, Numbers.Format(offer.CountTo));

    void OfferMoney(double moneyDiff)
    {
        var (isLoss, isAllLost) = (CreditsToClaim < 0, Numbers.Round((money + unclaimedWelcomeBackMoney) * QVConstants.QVCurrencyModifier) <= 0);
        var text = QVLocalization.stringForKey(isLoss ? "Credits lost while away" : "While you were gone, your citizens on %@ earned %@!",
            NameInSentence(), QVConstants.Credits(isLoss ? Numbers.Format(-CreditsToClaim) : Notice.Count));
        if (isAllLost) text += "\n\n" + QVLocalization.stringForKey("No Credits are left.");
        if (!isLoss && updateMoneyGrowthStatus() is var income && Numbers.Round(income * QVConstants.QVCurrencyModifier) < 0)
            text += "\n\n" + QVLocalization.stringForKey("But now you are losing %@ a minute.", QVConstants.QVFormatCurrency(-income));
        var notice = new Notice(QVLocalization.stringForKey("Welcome Back"), text)
        {
            Name = WelcomeBackPopup,
            Size = isAllLost ? Notice.High : null,
            Icon = factionIcon(),
            HasFlare = !isLoss,
            CountTo = Math.Max(0, CreditsToClaim), // nobody has to wait for bad news
            IsDismissable = false,
            Kind = NoticeKind.Earned,
        };
        if (isLoss) notice.Yes = notice.Yes with { Then = () => Collect(1) };
        else SetAnswers(notice, moneyDiff);
        notice.Show();
        AddNotificationPopup(notice.Title, Counted(notice), "", notice.Kind, shouldShowPopup: false);
    }

    void SetAnswers(Notice notice, double moneyDiff)
    {
        var settings = VNRemoteResources.Instance.WelcomeBack;
        var options = NXUtils.GetValue(settings, "welcome_back_options", "op");
        var adFactor = NXUtils.GetValue(settings, "ad_multiplier", 2f);
        var pointsFactor = NXUtils.GetValue(settings, "op_multiplier", 4f);
        var price = NXUtils.GetValue(settings, "op_cost", 4);
        var hasAd = AdManager.Current.CanOfferReward();

        var collect = new Answer(QVLocalization.stringForKey("Collect"), () => Collect(1));
        var buy = new Answer(QVLocalization.stringForKey("%@ OP for %@x", Numbers.Format(price), Factor(pointsFactor)), Multiply);
        var watch = new Answer(QVLocalization.stringForKey("Transmission for %@x", Factor(adFactor)), Watch);
        if (options == "both" && hasAd) (notice.Cancel, notice.No, notice.Yes) = (collect, buy, watch);
        else (notice.Yes, notice.No) = (collect, options is "op" or "both" ? buy : options == "ad" && hasAd ? watch : null);

        static string Factor(float factor) => Numbers.Format(factor, factor == MathF.Round(factor) ? 0 : 1);

        void Multiply() => new Offer
        {
            Price = () => new(Points: price),
            CheckAvailability = () =>
            {
                if (Has(new(Points: price))) return true;
                VisitStore(notice);
                return false;
            },
            Deliver = () => Collect(pointsFactor),
        }.SellTo(this);

        void Watch() // the money comes at once, whether the video is seen or not
        {
            Collect(adFactor);
            AdManager.Current.showRewardedVideo(AdReward.CreditBoostWelcomeBack, moneyDiff, AdLocation.WelcomeBackPopup);
        }
    }

    void Collect(float factor)
    {
        var earned = unclaimedWelcomeBackMoney * factor;
        unclaimedWelcomeBackMoney = 0;
        CollectMoney(Math.Max(-money, earned));
    }

    /// <summary>The notice comes back with the player, who then may have the points.</summary>
    void VisitStore(Notice notice)
    {
        Goods.ShowStore(StorePage.OrvexPoints);
        SuspendedWelcomeBack = (notice, ShowAgain);

        void ShowAgain()
        {
            SuspendedWelcomeBack = default;
            notice.Show();
        }
    }
}
