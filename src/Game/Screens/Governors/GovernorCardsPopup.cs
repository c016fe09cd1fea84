namespace Verdanova.Game;

static class GovernorCardsPopup
{
    /// <summary>
    /// Shows the governor cards that the player has received but not seen yet, starting with the governor who has the most. If no
    /// screen can show them now, they appear together with the next ones.
    /// </summary>
    public static void Show(QVGovernorRoster roster)
    {
        const float CardWidth = 96, FaceHeight = 86, NameHeight = 24, CardHeight = 140, Gap = 8, Width = 660, Frame = 94;
        const int Columns = 6;
        NSNotificationCenter.postNotification(QVConstants.QVNotificationGovernorChanged);
        var receipts = roster.RecentReceipts();
        if (receipts.Count == 0 || Scenes.Find("Canvas") == null) return;

        var popup = new Node(nameof(QVPermissionPopup)).Add<QVPermissionPopup>();
        popup.initWithSize(new(Width, Frame + CardHeight * (receipts.Count > Columns ? 2 : 1)));
        popup.setTitle(QVLocalization.stringForKey("Governor Cards Received"));
        popup.setYesTitle(QVLocalization.stringForKey("Ok"));
        popup.hideNoButton();
        popup.RemoveContent();

        var panel = popup.popupView;
        var view = Node.View("GridTable", panel);
        UIKit.setToRect(new(10, 42, panel.width() - 20, panel.height() - Frame), view);
        var grid = Node.View("Grid", ScrollView.AddTo(view, Axis.Vertical).Content).Add<GridLayout>();
        grid.CellSize = new(CardWidth, CardHeight);
        grid.Spacing = new(Gap, 0);
        grid.Alignment = Alignment.UpperCenter;

        foreach (var receipt in receipts)
        {
            var card = Node.View("Card", grid.Node);
            card.Add<Image>().Color = Color.Clear;
            card.Add<RKButton>().Tapped += receipt.governor.ShowDetailPopup;
            UIKit.addImage(0, 0, CardWidth, FaceHeight, card).Sprite = Assets.Get<Sprite>(receipt.governor.HeadshotWithHex());
            var name = QVLocalization.stringForKey(receipt.governor.Name());
            UIKit.AddText(card, new(0, FaceHeight, CardWidth, NameHeight), name, 11, color: UIKit.SecondaryTextColor);
            var count = $"+{Numbers.Format(receipt.cards)}";
            UIKit.AddText(card, new(0, FaceHeight + NameHeight, CardWidth, 22), count, 18, color: Color.White);
        }

        popup.show();
        QVFlare.ShowFlare(0.2f);
        roster.ClearReceipts();
    }
}
