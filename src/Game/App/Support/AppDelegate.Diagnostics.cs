namespace Verdanova.Game;

// The popup with the information that customer support needs.
public sealed partial class AppDelegate
{
    /// <summary>
    /// Shows the player's ID, the game's version, and the device. The player can also enter a promo code that
    /// customer support has sent.
    /// </summary>
    public static void showDiagnosticPopup()
    {
        var popup = new Node(nameof(QVPermissionPopup)).Add<QVPermissionPopup>();
        popup.init();
        popup.setTitle(QVLocalization.stringForKey("Diagnostics"));
        popup.setYesTitle(QVLocalization.stringForKey("Submit"));
        popup.setNoTitle(QVLocalization.stringForKey("Cancel"));
        popup.RemoveContent();
        var view = popup.popupView;
        var width = view.width();

        var caption = AddLine(view, new(10, 41, width - 20, 30), QVLocalization.stringForKey("Input Promo Code:"), 17,
            Alignment.MiddleCenter);
        var inputFrame = new Rect(width / 2 - 139, caption.Node.bottom() - 10, 278, 45);
        var input = UIKit.AddField(view, inputFrame, QVLocalization.stringForKey("Enter Text..."));

        var versionFrame = new Rect(width / 2 + 5, inputFrame.Y - inputFrame.Height - 10, width / 2 - 20, 40);
        var version = QVLocalization.stringForKey("Verdanova %@ (%@)\n%@, %@",
            Device.Version, NXDeviceInfo.GameBuildNumber, NXDeviceInfo.Model, NXDeviceInfo.System);
        AddLine(view, versionFrame, version, 14, Alignment.UpperRight);
        AddPlayerID(view);

        popup.setYesBlock(() => Carrow.ValidatePromoCode(input.Text));
        popup.setNoBlock(null);
        popup.showAnimated(true, 0.1f);
    }

    /// <summary>Adds the player's ID, which a tap copies, and a title above it.</summary>
    static void AddPlayerID(Node view)
    {
        var idFrame = new Rect(10, view.height() - 70, view.width() / 2 - 20, 17);
        var id = AddLine(view, idFrame, Archiver.PlayerID(null) ?? "", 14, Alignment.MiddleLeft);
        id.Font = "FiraCode-Light";
        id.Color = QVConstants.QVColorBlueGlow; // blue, because a tap copies it
        id.Node.Add<RKButton>().Tapped += () => Device.Clipboard = id.Text;

        var titleFrame = new Rect(10, id.Node.top(), id.Node.width(), 17);
        var title = AddLine(view, titleFrame, QVLocalization.stringForKey("Player ID"), 14, Alignment.MiddleLeft);
        title.Node.setBottom(id.Node.top());
        title.SetToBestFit(true, 0);
    }

    static Label AddLine(Node view, Rect frame, string text, float size, Alignment alignment)
    {
        var label = UIKit.AddText(view, frame, text, size, color: Color.White);
        label.Alignment = alignment;
        return label;
    }
}
