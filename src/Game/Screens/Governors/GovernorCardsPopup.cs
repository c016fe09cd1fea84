namespace Verdanova.Game;

static class GovernorCardsPopup
{
    const int Columns = 6;
    const float CardWidth = 96, CardHeight = 140;

    /// <summary>The height of the title bar and the button, including the space around them.</summary>
    const float FrameHeight = 94;

    /// <summary>
    /// Shows the governor cards that the player has received but not seen yet, starting with the governor who has the most. If no
    /// screen can show them now, they appear together with the next ones.
    /// </summary>
    public static void Show(QVGovernorRoster roster)
    {
        NSNotificationCenter.postNotification(QVConstants.QVNotificationGovernorChanged);
        var receipts = roster.RecentReceipts();
        if (receipts.Count == 0 || Scenes.Find("Canvas") == null) return;

        var visibleRows = receipts.Count > Columns ? 2 : 1; // further rows can be reached by scrolling
        var popup = CreatePopup(visibleRows);
        var grid = AddGrid(popup.popupView);
        foreach (var receipt in receipts)
            AddCard(receipt, grid);

        popup.show();
        QVFlare.ShowFlare(0.2f);
        roster.ClearReceipts();
    }

    static QVPermissionPopup CreatePopup(int visibleRows)
    {
        const float Width = 660;
        var popup = new Node(nameof(QVPermissionPopup)).Add<QVPermissionPopup>();
        popup.initWithSize(new(Width, FrameHeight + CardHeight * visibleRows));
        popup.setTitle(QVLocalization.stringForKey("Governor Cards Received"));
        popup.setYesTitle(QVLocalization.stringForKey("Ok"));
        popup.hideNoButton();
        popup.RemoveContent();
        return popup;
    }

    /// <summary>Adds the scrolling grid for the cards between the title bar and the button.</summary>
    static Node AddGrid(Node panel)
    {
        const float Margin = 10, Top = 42, Gap = 8;
        var view = Node.View("GridTable", panel);
        UIKit.setToRect(new(Margin, Top, panel.width() - 2 * Margin, panel.height() - FrameHeight), view);
        var content = ScrollView.AddTo(view, Axis.Vertical).Content;
        var grid = Node.View("Grid", content).Add<GridLayout>();
        grid.CellSize = new(CardWidth, CardHeight);
        grid.Spacing = new(Gap, 0);
        grid.Alignment = Alignment.UpperCenter;
        return grid.Node;
    }

    /// <summary>Adds a governor's face, name, and number of new cards. A tap opens the governor's details.</summary>
    static void AddCard(GovernorCardReceipt receipt, Node grid)
    {
        const float FaceHeight = 86;
        var governor = receipt.governor;
        var card = Node.View("Card", grid);
        card.Add<Image>().Color = Color.Clear;
        card.Add<RKButton>().Tapped += governor.ShowDetailPopup;

        var face = UIKit.addImage(0, 0, CardWidth, FaceHeight, card);
        face.Sprite = Assets.Get<Sprite>(governor.HeadshotWithHex());

        var lines = new LineStack(left: 0, top: FaceHeight, CardWidth);
        var name = QVLocalization.stringForKey(governor.Name());
        UIKit.AddText(card, lines.AddLine(height: 24), name, 11, color: UIKit.SecondaryTextColor);
        var count = $"+{Numbers.Format(receipt.cards)}";
        UIKit.AddText(card, lines.AddLine(height: 22), count, 18, color: Color.White);
    }
}
