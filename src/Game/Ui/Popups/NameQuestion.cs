namespace Verdanova.Game;

/// <summary>A popup that asks the player to enter a name.</summary>
sealed record NameQuestion(QVPermissionPopup Popup, InputField Field)
{
    const int MaxNameLength = 32;

    /// <summary>Creates the popup without showing it.</summary>
    /// <param name="title">The translation key of the title.</param>
    /// <param name="prompt">The translation key of the line above the text field.</param>
    /// <param name="name">The initial text of the field.</param>
    /// <param name="top">The top of the field.</param>
    /// <param name="height">The height of the field.</param>
    public static NameQuestion Create(string title, string prompt, string? name, float top, float height)
    {
        var popup = new Node(nameof(QVPermissionPopup)).Add<QVPermissionPopup>();
        popup.init();
        popup.setTitle(QVLocalization.stringForKey(title));
        popup.setNoTitle(QVLocalization.stringForKey("Cancel"));
        popup.showNoButton(); // the player can cancel even during the tutorial
        popup.RemoveContent();

        const float FieldMargin = 50;
        var panel = popup.popupView;
        var hint = QVLocalization.stringForKey("Enter Text...");
        var field = UIKit.AddField(panel, new(FieldMargin, top, panel.width() - 2 * FieldMargin, height), hint);
        field.CharacterLimit = MaxNameLength;
        field.Text = name ?? "";
        var question = new NameQuestion(popup, field);
        question.AddLine(top: panel.height() / 4, height: 35, QVLocalization.stringForKey(prompt), fontSize: 17);
        return question;
    }

    /// <summary>Adds a line of white text as wide as the popup.</summary>
    public Label AddLine(float top, float height, string text, float fontSize)
    {
        const float Margin = 10;
        var panel = Popup.popupView;
        return UIKit.AddText(panel, new(Margin, top, panel.width() - 2 * Margin, height), text, fontSize, color: Color.White);
    }

    /// <summary>Adds a button to the text field. Tapping the button replaces the text with a suggested name.</summary>
    public void AddSuggestButton(Func<string?> suggest)
    {
        const float Margin = 4;
        var field = Field.Node;
        var side = field.Box.Height - 2 * Margin;
        var view = UIKit.addIconButton(field.Box.Width - side - 2 * Margin, Margin, side, side, field);

        var icon = view.Get<Image>()!;
        icon.Sprite = Assets.Get<Sprite>("Icon_Reload");
        icon.Color = QVConstants.QVColorBlueGlow;

        view.Get<RKButton>()!.Tapped += () =>
        {
            Field.Text = suggest() ?? "";
            Keyboard.Focus = Field; // so that the player can edit the name
        };
    }
}
