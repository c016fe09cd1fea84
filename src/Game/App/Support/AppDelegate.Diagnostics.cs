namespace Verdanova.Game;

// The popup with the information that customer support needs.
public sealed partial class AppDelegate
{
    const float TextMargin = 10, FieldTop = 81, FieldHeight = 45;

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
        var codeField = AddCodeField(view);
        AddVersion(view);
        AddPlayerID(view);

        popup.setYesBlock(() => Carrow.ValidatePromoCode(codeField.Text));
        popup.setNoBlock(null);
        popup.show();
    }

    /// <summary>Adds the field for a promo code, with a caption above it.</summary>
    static InputField AddCodeField(Node view)
    {
        const float CaptionTop = 41, CaptionHeight = 30, FieldWidth = 278;
        var captionFrame = new Rect(TextMargin, CaptionTop, view.width() - 2 * TextMargin, CaptionHeight);
        AddLine(view, captionFrame, QVLocalization.stringForKey("Input Promo Code:"), 17, Alignment.MiddleCenter);

        var fieldFrame = new Rect((view.width() - FieldWidth) / 2, FieldTop, FieldWidth, FieldHeight);
        return UIKit.AddField(view, fieldFrame, QVLocalization.stringForKey("Enter Text..."));
    }

    /// <summary>Adds the version of the game and the device, below the right half of the field.</summary>
    static void AddVersion(Node view)
    {
        var halfWidth = view.width() / 2;
        var frame = new Rect(halfWidth + 5, FieldTop + FieldHeight + 10, halfWidth - 20, 40);
        var text = QVLocalization.stringForKey("Verdanova %@ (%@)\n%@, %@",
            Device.Version, NXDeviceInfo.GameBuildNumber, NXDeviceInfo.Model, NXDeviceInfo.System);
        AddLine(view, frame, text, 14, Alignment.UpperRight);
    }

    /// <summary>Adds the player's ID, which a tap copies, and a title above it.</summary>
    static void AddPlayerID(Node view)
    {
        const float DistanceFromBottom = 70, LineHeight = 17;
        var idFrame = new Rect(TextMargin, view.height() - DistanceFromBottom, view.width() / 2 - 2 * TextMargin, LineHeight);
        var id = AddLine(view, idFrame, Archiver.PlayerID(null) ?? "", 14, Alignment.MiddleLeft);
        id.Font = "FiraCode-Light";
        id.Color = QVConstants.QVColorBlueGlow; // blue, because a tap copies it
        id.Node.Add<RKButton>().Tapped += () => Device.Clipboard = id.Text;

        var titleFrame = idFrame with { Y = idFrame.Y - LineHeight };
        var title = AddLine(view, titleFrame, QVLocalization.stringForKey("Player ID"), 14, Alignment.MiddleLeft);
        title.SetToBestFit(true, 0);
    }

    static Label AddLine(Node view, Rect frame, string text, float size, Alignment alignment)
    {
        var label = UIKit.AddText(view, frame, text, size, color: Color.White);
        label.Alignment = alignment;
        return label;
    }
}
