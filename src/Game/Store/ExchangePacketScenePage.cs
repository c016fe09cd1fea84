using System.Collections;

namespace Verdanova.Game;

/// <summary>The screen on which the player can exchange a promo code for a gift.</summary>
public sealed class ExchangePacketScenePage : Component, IBackNavigation
{
    const int MaxCodeLength = 40;

    InputField field = null!;
    RKButton confirm = null!;

    /// <summary>The instructions, which are later replaced with the gift that a code has brought.</summary>
    Label text = null!;

    bool isWaiting;

    protected override void OnStart()
    {
        Carrow.OnPromoCodeValidated += ShowGift;
        Carrow.OnPromoCodeValidationFailed += EndWaiting;
        var view = Scenes.Find("SafeArea")!;
        UIKit.AddText(view, new(0, 10, view.width(), 30), QVLocalization.stringForKey("Exchange gift bag").InCapitals(), 20,
            letterSpacing: 5);
        UIKit.AddCloseButton(view, goBack);

        var panel = UIKit.addImage((view.width() - 420) / 2, (view.height() - 168) / 2 + 10, 420, 168, view);
        panel.Color = UIKit.PanelColor;
        panel.KeepsAspect = false;
        panel.Node.AddOutline(QVConstants.QVColorBlueGlow);

        text = UIKit.AddText(panel.Node, new(20, 12, 380, 44), QVLocalization.stringForKey("Type the code as it is written"), 14,
            color: Color.White);

        field = UIKit.AddField(panel.Node, new(60, 62, 300, 42), QVLocalization.stringForKey("Enter Text..."));
        field.CharacterLimit = MaxCodeLength;
        field.Changed += _ => ShowState();
        field.Submitted += _ => Confirm();

        confirm = UIKit.AddTextButton(panel.Node, new(135, 114, 150, 34), QVLocalization.stringForKey("Confirm"), Confirm);
        ShowState();
        Keyboard.Focus = field;
    }

    protected override void OnDestroy()
    {
        Carrow.OnPromoCodeValidated -= ShowGift;
        Carrow.OnPromoCodeValidationFailed -= EndWaiting;
    }

    public void goBack() => Scenes.Load(nameof(GameViewController));

    void Confirm()
    {
        if (isWaiting || string.IsNullOrWhiteSpace(field.Text)) return;

        isWaiting = true;
        ShowState();
        Carrow.ValidatePromoCode(field.Text);
    }

    void ShowState() => confirm.setEnabled(!isWaiting && !string.IsNullOrWhiteSpace(field.Text));

    void ShowGift(string code, IReadOnlyList<string> products)
    {
        text.Text = QVLocalization.stringForKey("The code has brought you", Goods.FormatList(string.Join(',', products)));
        field.Text = "";
        EndWaiting(code, default);
    }

    void EndWaiting(string code, Carrow.PromoCodeValidation status)
    {
        isWaiting = false;
        ShowState();
        StartCoroutine(ResumeInput());
    }

    /// <summary>Lets the player type again as soon as the messages about the last code are closed.</summary>
    IEnumerator ResumeInput()
    {
        yield return Wait.Until(static () => !RKPopupView.IsAnyOpen);
        field.FocusAtEnd();
    }
}
