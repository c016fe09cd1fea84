using System.Collections;

namespace Verdanova.Game;

/// <summary>The screen on which the player can exchange a promo code for a gift.</summary>
public sealed class ExchangePacketScenePage : Component, IBackNavigation
{
    const int MaxCodeLength = 40;

    InputField codeField = null!;
    RKButton confirm = null!;

    /// <summary>The instructions, which are later replaced with the gift that a code has brought.</summary>
    Label text = null!;

    /// <summary>Whether a code is being checked.</summary>
    bool isWaiting;

    bool CanConfirm => !isWaiting && !string.IsNullOrWhiteSpace(codeField.Text);

    protected override void OnStart()
    {
        Carrow.OnPromoCodeValidated += ShowGift;
        Carrow.OnPromoCodeValidationFailed += EndWaiting;

        var view = Scenes.Find("SafeArea")!;
        var headline = QVLocalization.stringForKey("Exchange gift bag").InCapitals();
        UIKit.AddText(view, new(0, 10, view.width(), 30), headline, 20, letterSpacing: 5);
        UIKit.AddCloseButton(view, goBack);
        AddPanel(view);

        ShowState();
        Keyboard.Focus = codeField;
    }

    /// <summary>Adds the panel in the middle of the screen, with the instructions, the field, and the button.</summary>
    void AddPanel(Node view)
    {
        const float Width = 420, Height = 168, TextMargin = 20, FieldWidth = 300, ButtonWidth = 150;
        const float TextTop = 12, FieldTop = 62, ButtonTop = 114;
        var left = (view.width() - Width) / 2;
        var top = (view.height() - Height) / 2 + 10; // slightly lower, because of the headline
        var panel = UIKit.addImage(left, top, Width, Height, view);
        panel.Color = UIKit.PanelColor;
        panel.KeepsAspect = false;
        panel.Node.AddOutline(QVConstants.QVColorBlueGlow);

        var instructions = QVLocalization.stringForKey("Type the code as it is written");
        var textFrame = new Rect(TextMargin, TextTop, Width - 2 * TextMargin, 44);
        text = UIKit.AddText(panel.Node, textFrame, instructions, 14, color: Color.White);

        var fieldFrame = new Rect((Width - FieldWidth) / 2, FieldTop, FieldWidth, 42);
        codeField = UIKit.AddField(panel.Node, fieldFrame, QVLocalization.stringForKey("Enter Text..."));
        codeField.CharacterLimit = MaxCodeLength;
        codeField.Changed += _ => ShowState();
        codeField.Submitted += _ => Confirm();

        var buttonFrame = new Rect((Width - ButtonWidth) / 2, ButtonTop, ButtonWidth, 34);
        confirm = UIKit.AddTextButton(panel.Node, buttonFrame, QVLocalization.stringForKey("Confirm"), Confirm);
    }

    protected override void OnDestroy()
    {
        Carrow.OnPromoCodeValidated -= ShowGift;
        Carrow.OnPromoCodeValidationFailed -= EndWaiting;
    }

    public void goBack() => Scenes.Load(nameof(GameViewController));

    void Confirm()
    {
        if (!CanConfirm) return;

        isWaiting = true;
        ShowState();
        Carrow.ValidatePromoCode(codeField.Text);
    }

    void ShowState() => confirm.setEnabled(CanConfirm);

    /// <summary>Replaces the instructions with what a code has brought.</summary>
    void ShowGift(string code, IReadOnlyList<string> products)
    {
        text.Text = QVLocalization.stringForKey("The code has brought you", Goods.FormatList(string.Join(',', products)));
        codeField.Text = "";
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
        codeField.FocusAtEnd();
    }
}
