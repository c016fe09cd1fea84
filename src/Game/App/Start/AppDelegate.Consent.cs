namespace Verdanova.Game;

// The terms that the player has to agree to before the first game.
public sealed partial class AppDelegate
{
    /// <summary>
    /// Handles the keys while the player is reading the terms. Enter does nothing, so that nobody agrees by accident.
    /// </summary>
    sealed class PolicyView : Component, IKeyboardNavigation
    {
        bool IKeyboardNavigation.Confirm() => true;

        bool IKeyboardNavigation.GoBack()
        {
            Node.Destroy();
            return true;
        }
    }

    /// <summary>The popup that asks the player to agree to the terms. It stays in front of all other popups.</summary>
    public static Node? gdprPopup
    {
        get => RKPopupView.Foremost;
        set => RKPopupView.Foremost = value;
    }

    /// <summary>Asks the player to agree to the terms. There is no other way to continue.</summary>
    public static void ShowGDPRPopup(Action completionBlock)
    {
        Trace("ShowGDPR Popup");
        gdprPopup = new Node(nameof(QVPermissionPopup));
        var popup = gdprPopup.Add<QVPermissionPopup>();
        popup.init();
        popup.setTitle(QVLocalization.stringForKey("Welcome to Verdanova!"));
        popup.setSummary(QVLocalization.stringForKey("Terms and privacy"));
        popup.summaryLabel.Alignment = Alignment.MiddleCenter;
        popup.setImage(null);
        popup.setDismissable(false);

        var cover = popup.backgroundView!.Get<Image>()!;
        cover.Material = null;
        cover.Color = Color.Clear;

        popup.hideNoButton();
        popup.shouldStayInFront = true;

        Trace("GDPR Buttons");
        var yes = popup.yesButton.Node;
        var buttonWidth = popup.popupView.width() / 3;
        popup.setYesTitle(QVLocalization.stringForKey("I Agree & Acknowledge"));
        popup.setYesBlock(Accept);
        UIKit.setLabelSize(yes.GetInChildren<Label>()!, 14);
        UIKit.setToRect(new(buttonWidth, yes.top(), buttonWidth, yes.height()), yes);

        AddPolicyButton(0, "Terms of Service", TappedTermsOfService);
        AddPolicyButton(buttonWidth * 2, "Privacy Policy", TappedPrivacyPolicy);
        Trace("GDPR Show");
        popup.show();
        Trace("GDPR Shown");

        void AddPolicyButton(float x, string title, Action<Node> show)
        {
            var button = UIKit.addButton(x + 10, yes.top(), buttonWidth - 20, yes.height(), popup.popupView);
            var label = button.Get<Label>()!;
            label.Text = QVLocalization.stringForKey(title);
            label.LetterSpacing = 0;
            UIKit.setLabelSize(label, 14);
            button.Get<RKButton>()!.Tapped += () => show(popup.Node);
        }

        void Accept()
        {
            Trace("GDPR Accepted");
            QVArchiver.Save(true, QVConstants.QVHasGivenGDPRConsentUDKey);
            completionBlock();
        }
    }

    public static void TappedTermsOfService(Node gdprPopup) => ShowPolicy(gdprPopup, fromPrivacy: false);
    public static void TappedPrivacyPolicy(Node gdprPopup) => ShowPolicy(gdprPopup, fromPrivacy: true);

    /// <summary>
    /// Shows the terms of service or the privacy policy in front of the popup, until the player closes them. Both are parts of
    /// one text, which opens at the chosen part.
    /// </summary>
    static void ShowPolicy(Node gdprPopup, bool fromPrivacy)
    {
        var view = Node.View("Scroll View", gdprPopup);
        view.Box.Fill();
        view.Add<PolicyView>();

        var sky = view.Add<Image>();
        sky.Sprite = Assets.Get<Sprite>("starfield");
        sky.Style = ImageStyle.Tiled;

        var text = Assets.Instantiate("ScrollTextViewPrefab", view);
        text.Box.Fill();
        text.Box.OffsetMin = new(60, 20);
        text.Box.OffsetMax = new(-60, -20);

        var label = text.GetInChildren<Label>()!;
        label.Text = EmbeddedText.Read<AppDelegate>("PrivacyPolicyOne.txt") + "\n";
        label.Size = 18;
        label.Alignment = Alignment.UpperLeft;

        var top = fromPrivacy ? label.PreferredHeight : 0;
        label.Text += EmbeddedText.Read<AppDelegate>("PrivacyPolicyTwo.txt");
        label.Node.Add<LayoutOverride>().MinHeight = top + text.Box.Height; // so that the last part can be scrolled to the top
        LayoutEngine.Rebuild(text);
        text.Get<ScrollView>()!.Offset = new(0, top);

        UIKit.AddCloseButton(view, view.Destroy).Name = "922"; // code outside this repository may look for this name
    }
}
