namespace Verdanova.Game;

// Popups that contain controls instead of a text.
public sealed partial class AppDelegate
{
    /// <summary>Lets the player switch to another saved world, or start a new game.</summary>
    public static void SwitchGameTapped()
    {
        var popup = MakePanel("Switch Game", 675, 170);
        var view = popup.popupView;
        var width = view.width();
        var height = view.height();

        var games = popup.Node.Add<QuickGameSelectViewController>();
        games.SetupCollectionView(20, 40, width - 20, 40);
        games.collectionViewDelegate = games;
        games.collectionView.Node.SetParent(view, keepWorldPosition: false);

        var row = MathF.Min(width, games.ContentWidth);
        UIKit.setToRect(new((width - row) / 2, 50, row, 45), games.collectionView.Node);
        games.collectionView.Node.Find("ScrollBar")!.Box.Position -= new System.Numerics.Vector2(0, 12); // below the cells

        if (games.IsEmpty)
        {
            games.collectionView.Node.Active = false;
            var label = UIKit.addLabel(0, 50, width, 45, view);
            label.Text = QVLocalization.stringForKey("No Other Saved Games");
            UIKit.setLabelSize(label, 14);
        }

        AddDoneButton(popup);
        var doneButton = popup.mainButton!.Node;
        doneButton.setLeft(width / 2 + 5);
        AddPanelButton(view, width / 2 - 5 - doneButton.width(), doneButton.top(), doneButton.width(), "New Game",
            ChooseNewWorld);
        popup.show();
    }

    /// <summary>
    /// Creates a popup without content. Taps on its panel don't close it, because there will be controls on it.
    /// </summary>
    static QVPopup MakePanel(string title, float width, float height)
    {
        var popup = new Node(nameof(QVPopup)).Add<QVPopup>();
        popup.initWithSize(new(width, height));
        popup.setTitle(QVLocalization.stringForKey(title));
        popup.setTapToDismiss(false);
        popup.RemoveContent();
        return popup;
    }

    /// <summary>Adds a table that fills the panel between its title and the button at the bottom.</summary>
    static PaletteTable AddPanelTable<T>(Node view)
        where T : Component, IPaletteTableDataController, IPaletteTableResponder, new() =>
        Palette.AddClearTable<T>(-1, 54, view.width() + 2, view.height() - 84, view);

    static Node AddPanelButton(Node view, float x, float y, float width, string title, Action tapped, float size = 14) =>
        UIKit.AddTextButton(view, new(x, y, width, 34), QVLocalization.stringForKey(title), tapped, size).Node;

    static void SetButtonTitle(RKButton button, string title) =>
        button.Node.GetInChildren<Label>()!.Text = QVLocalization.stringForKey(title);

    static void AddDoneButton(QVPopup popup)
    {
        const float Width = 150;
        var view = popup.popupView;
        var button = AddPanelButton(view, (view.width() - Width) / 2, view.height() - 44, Width, "Done", popup.dismissPopup);
        popup.mainButton = button.Get<RKButton>();
    }
}
