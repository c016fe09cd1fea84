namespace Verdanova.World;

// Holds back the money that was earned during an absence until the player collects it. The player can also have it multiplied.
public sealed partial class QVGame
{
    const string WelcomeBackPopup = nameof(WelcomeBackPopup);

    /// <summary>Whether the player has no money from an absence left to collect.</summary>
    public static bool HasPassedWelcomeBack { get; set; } = true;

    /// <summary>The notice about the money while the player is in the store, and an action that shows it again later.</summary>
    public static (Notice? Notice, Action? Show) SuspendedWelcomeBack { get; set; }

    /// <summary>Adds money to the balance, and makes the next random event happen soon.</summary>
    public void CollectMoney(double moneyDiff)
    {
        money += moneyDiff;
        HasPassedWelcomeBack = true;
        eris.countdown.iterations = (int)Numbers.Round(eris.countdown.iterationThreshold * 0.9f);
    }

    /// <summary>
    /// If a step covers more than a minute, the player was away. In this case, holds back what the world has earned or lost, and
    /// tells the player about it.
    /// </summary>
    void WelcomeBack(double moneyDiff, int realCount)
    {
        if (tutorialStep < TutorialStep.GoodLuck || UserInterface.Current.IsWorldOpening) return;

        if (realCount > QVConstants.QVGameIncrementCountPerMin)
        {
            money -= moneyDiff;
            // The player can't lose more than they have.
            unclaimedWelcomeBackMoney = Math.Max(-money, unclaimedWelcomeBackMoney + moneyDiff);
            WithdrawOffer();
        }
        if (MoneyOffer != null) return;

        HasPassedWelcomeBack = CreditsToClaim == 0;
        if (!HasPassedWelcomeBack)
            OfferMoney(moneyDiff);
    }

    /// <summary>The money to collect, in credits. It is negative for a loss.</summary>
    double CreditsToClaim => Numbers.Round(unclaimedWelcomeBackMoney * QVConstants.QVCurrencyModifier);

    static Notice? MoneyOffer =>
        SuspendedWelcomeBack.Notice ?? Notice.Open.FirstOrDefault(static notice => notice.Name == WelcomeBackPopup);

    /// <summary>
    /// Closes the notice about the money, and removes it from the log. Called when the amount has changed, or when the player
    /// leaves the world. The next notice includes all of the money.
    /// </summary>
    public void WithdrawOffer()
    {
        if (MoneyOffer is not { } offer) return;

        SuspendedWelcomeBack = default;
        HasPassedWelcomeBack = true;
        offer.Close();
        RemoveFromLog(FormatWithAmount(offer));
    }

    static string FormatWithAmount(Notice offer) => offer.Text.Replace(Notice.NumberPlaceholder, Numbers.Format(offer.CountTo));

    void OfferMoney(double moneyDiff)
    {
        var isLoss = CreditsToClaim < 0;
        var isAllLost = Numbers.Round((money + unclaimedWelcomeBackMoney) * QVConstants.QVCurrencyModifier) <= 0;
        var notice = new Notice(QVLocalization.stringForKey("Welcome Back"), DescribeMoney(isLoss, isAllLost))
        {
            Name = WelcomeBackPopup,
            Size = isAllLost ? Notice.TallSize : null,
            Icon = factionIcon(),
            HasFlare = !isLoss,
            CountTo = Math.Max(0, CreditsToClaim), // a loss is shown at once, without counting up
            IsDismissable = false,
            Kind = NoticeKind.Earned,
        };

        if (isLoss)
            notice.Yes = notice.Yes with { OnChosen = () => Collect(1) };
        else
            SetAnswers(notice, moneyDiff);

        notice.Show();
        AddNotificationPopup(notice.Title, FormatWithAmount(notice), "", notice.Kind, shouldShowPopup: false);
    }

    string DescribeMoney(bool isLoss, bool isAllLost)
    {
        var key = isLoss ? "Credits lost while away" : "While you were gone, your citizens on %@ earned %@!";
        var amount = QVConstants.AddCurrencyName(isLoss ? Numbers.Format(-CreditsToClaim) : Notice.NumberPlaceholder);
        var text = QVLocalization.stringForKey(key, WorldNameInSentence(), amount);
        if (isAllLost)
            text += "\n\n" + QVLocalization.stringForKey("No Credits are left.");
        if (isLoss) return text;

        var income = updateMoneyGrowthStatus();
        var isLosingMoney = Numbers.Round(income * QVConstants.QVCurrencyModifier) < 0;
        if (isLosingMoney)
        {
            var loss = QVConstants.QVFormatCurrency(-income);
            text += "\n\n" + QVLocalization.stringForKey("But now you are losing %@ a minute.", loss);
        }
        return text;
    }

    void SetAnswers(Notice notice, double moneyDiff)
    {
        var settings = VNRemoteResources.Instance.WelcomeBack;
        var options = settings.Get<string>("welcome_back_options");
        var adFactor = settings.Get<int>("ad_multiplier");
        var pointsFactor = settings.Get<int>("op_multiplier");
        var price = settings.Get<int>("op_cost");
        var hasAd = AdManager.Current.CanOfferReward();

        var collect = new Answer(QVLocalization.stringForKey("Collect"), () => Collect(1));
        var buyTitle = QVLocalization.stringForKey("%@ OP for %@x", Numbers.Format(price), Numbers.Format(pointsFactor));
        var buy = new Answer(buyTitle, MultiplyForPoints);
        var watchVideo = new Answer(QVLocalization.stringForKey("Transmission for %@x", Numbers.Format(adFactor)),
            MultiplyForVideo);

        notice.Yes = collect;
        if (options == "both" && hasAd)
        {
            notice.Cancel = collect;
            notice.No = buy;
            notice.Yes = watchVideo;
        }
        else if (options is "op" or "both")
        {
            notice.No = buy;
        }
        else if (options == "ad" && hasAd)
        {
            notice.No = watchVideo;
        }

        void MultiplyForPoints()
        {
            var offer = new Offer
            {
                Price = () => new(Points: price),
                CheckAvailability = CheckCanPay,
                Deliver = () => Collect(pointsFactor),
            };
            offer.AcceptFor(this);
        }

        bool CheckCanPay()
        {
            if (CanAfford(new(Points: price))) return true;

            VisitStore(notice);
            return false;
        }

        void MultiplyForVideo() // the player gets the money at once, even without watching the video
        {
            Collect(adFactor);
            AdManager.Current.showRewardedVideo(AdReward.CreditBoostWelcomeBack, moneyDiff, AdLocation.WelcomeBackPopup);
        }
    }

    void Collect(int factor)
    {
        var earned = unclaimedWelcomeBackMoney * factor;
        unclaimedWelcomeBackMoney = 0;
        CollectMoney(Math.Max(-money, earned));
    }

    /// <summary>
    /// Opens the store, so that the player can get premium points. The notice about the money is shown again afterward.
    /// </summary>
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
