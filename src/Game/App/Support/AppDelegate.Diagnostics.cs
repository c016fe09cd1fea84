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
        var height = view.height();

        var caption = AddLine(10, 41, width - 20, 30, QVLocalization.stringForKey("Input Promo Code:"), 17,
            Alignment.MiddleCenter);
        var frame = new Rect(width / 2 - 139, caption.Node.bottom() - 10, 278, 45);
        var input = UIKit.AddField(view, frame, QVLocalization.stringForKey("Enter Text..."));
        AddLine(width / 2 + 5, frame.Y - frame.Height - 10, width / 2 - 20, 40,
            QVLocalization.stringForKey("Verdanova %@ (%@)\n%@, %@",
            Device.Version, NXDeviceInfo.GameBuildNumber, NXDeviceInfo.Model, NXDeviceInfo.System), 14, Alignment.UpperRight);

        var id = AddLine(10, height - 70, width / 2 - 20, 17, Archiver.PlayerID(null) ?? "", 14, Alignment.MiddleLeft);
        id.Font = "FiraCode-Light";
        id.Color = QVConstants.QVColorBlueGlow; // blue, because a tap copies it
        id.Node.Add<RKButton>().Tapped += () => Device.Clipboard = id.Text;
        var title = AddLine(10, id.Node.top(), id.Node.width(), 17, QVLocalization.stringForKey("Player ID"), 14,
            Alignment.MiddleLeft);
        title.Node.setBottom(id.Node.top());
        title.SetToBestFit(true, 0);

        popup.setYesBlock(() => Carrow.ValidatePromoCode(input.Text));
        popup.setNoBlock(null);
        popup.showAnimated(true, 0.1f);

        Label AddLine(float x, float y, float w, float h, string text, float size, Alignment alignment)
        {
            var label = UIKit.AddText(view, new(x, y, w, h), text, size, color: Color.White);
            label.Alignment = alignment;
            return label;
        }
    }
}
