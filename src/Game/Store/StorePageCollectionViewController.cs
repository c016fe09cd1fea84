namespace Verdanova.Game;

/// <summary>
/// Shows the offers on a page of the store side by side, and delivers what the player takes. Also works on other screens.
/// </summary>
public sealed partial class StorePageCollectionViewController : QVBaseCollectionViewController
{
    /// <summary>In seconds.</summary>
    const float DateCheckInterval = 2;

    public List<QVDictionary> contentArray = [];

    /// <summary>The page that the offers belong to.</summary>
    public StorePage sectionIndex;

    /// <summary>The date on which the offers were last checked for changes.</summary>
    string checkedDate = Epoch.CurrentDateString();

    static QVGame QVCurrentGame => QVGame.Current;

    protected override void OnStart() => Repeat(RefreshOnNewDay, DateCheckInterval, DateCheckInterval);

    public override int GetNumberOfRowsForCollectionViewInSection(CollectionView collectionView, int section) =>
        contentArray.Count;
    public override float GetWidthForRowInCollectionView(CollectionView collectionView, int row) => CardWidth;

    /// <summary>Updates the offers, which may have changed.</summary>
    public void Refresh()
    {
        contentArray = StorePageViewController.LoadOffers(sectionIndex);
        collectionView.ReloadData();
    }

    public override void didSelectRowInCollectionViewAtIndexPath(CollectionView collectionView, HXIndexPath indexPath)
    {
        if (!AppDelegate.HasInternetConnection())
        {
            AppDelegate.NoInternetPopup();
            return;
        }

        var offer = new StoreOffer(contentArray[indexPath.row]);
        AppDelegate.LogCustom("Store Offer Tapped", new()
        {
            ["Title"] = offer.TitleKey,
            ["Days Since Install"] = Numbers.Format((Time.Now - QVArchiver.firstInstalled()).TotalDays),
            ["Previous Purchases"] = QVArchiver.LoadList(QVConstants.QVPurchaseHistoryUDKey)?.Count ?? 0,
        });

        Take(offer);
        RefreshAll();
    }

    /// <summary>
    /// Updates the offers when a new day begins. Otherwise, daily gifts would still be marked as received, and deals that have
    /// ended would still be shown.
    /// </summary>
    void RefreshOnNewDay()
    {
        var today = Epoch.CurrentDateString();
        if (today == checkedDate) return;

        checkedDate = today;
        RefreshAll();
    }

    void Take(StoreOffer offer)
    {
        var price = offer.Price;
        switch (offer.Action)
        {
            case "product" or "productFastForwardHours":
                AppDelegate.isPurchasingDiscountedOP = offer.IsPointSale;
                Goods.DeliverIfAvailable(offer.ProductId);
                break;
            case "link":
                OpenLink(offer);
                break;
            case "purchaseCredits":
                SellCredits(price, offer.Credits);
                break;
            case "governorPack":
                var packType = offer.GovernorPackType;
                SellCards(price, () =>
                {
                    AppDelegate.deliverProduct($"pack.governor.{packType}", isPurchase: true);
                    Track("buy_governor_pack", price, "governor_pack", packType);
                });
                break;
            case "dailyDealGovernor":
                var governor = Roster.dailyDealGovernorType; // remembered, because the deal may change while the player decides
                SellCards(price, () =>
                {
                    Roster.BuyDailyDealCard(governor);
                    Roster.ShowGovernorCardReceipts();
                });
                break;
        }
    }

    /// <summary>Opens a website, and rewards the player for the visit.</summary>
    static void OpenLink(StoreOffer offer)
    {
        Device.OpenUrl(offer.Website);
        QVCurrentGame.SaveAfter(() =>
        {
            QVArchiver.Save(true, offer.VisitedKey);
            QVCurrentGame.changeOrvexPoints(offer.PointsForVisit);
        });
    }

    void SellCredits(int price, int credits)
    {
        var amount = QVConstants.QVFormatCurrency(credits);
        var question = new PricedText("Would you like to exchange %@ OP for %@?", Price.Placeholder, amount);
        Sell(price, question, "No points to exchange", () =>
        {
            AppDelegate.deliverCredits(credits, showPopup: true);
            Track("buy_credts", price, "credits", credits);
        });
    }

    void SellCards(int price, Action deliver) =>
        Sell(price, "Exchange points for governors?", "No points for governors", deliver);

    /// <summary>Sells something for premium points. The player is asked first, unless it is free.</summary>
    void Sell(int price, PricedText question, PricedText refusal, Action deliver)
    {
        var purchase = new Offer("Are You Sure?", QVCurrentGame.factionIcon())
        {
            IsTinted = false,
            WorksWhilePaused = true,
            Question = question,
            Refusal = refusal,
            Price = () => new(Points: price),
            Deliver = deliver,
            OnDelivered = RefreshAll,
        };
        if (price == 0)
            purchase.AcceptFor(QVCurrentGame);
        else
            purchase.ShowTo(QVCurrentGame);
    }

    static void Track(string action, int points, string gain, int amount)
    {
        var attributes = new Dictionary<string, object> { ["economy_action"] = action };
        AppDelegate.AdjustTrackCustomEvent("economy.transaction", attributes, new("hard", "op", -points, "soft", gain, amount));
    }

    /// <summary>Updates the store or, on other screens, only the offers.</summary>
    void RefreshAll()
    {
        if (Scenes.FindComponent<StorePageViewController>() is { } store)
            store.Refresh();
        else
            Refresh();
    }
}
