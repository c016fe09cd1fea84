namespace Verdanova.Game;

/// <summary>A popup that asks the player to enter a name.</summary>
sealed record NameQuestion(QVPermissionPopup Popup, InputField Field)
{
    const int MaxNameLength = 32;

    /// <summary>Creates the popup without showing it.</summary>
    /// <param name="title">The translation key of the title.</param>
    /// <param name="prompt">The translation key of the line above the text field.</param>
    /// <param name="name">The initial text of the field.</param>
    public static NameQuestion Create(string title, string prompt, string? name, float top, float height)
    {
        var popup = new Node(nameof(QVPermissionPopup)).Add<QVPermissionPopup>();
        popup.init();
        popup.setTitle(QVLocalization.stringForKey(title));
        popup.setNoTitle(QVLocalization.stringForKey("Cancel"));
        popup.showNoButton(); // the player can cancel even during the tutorial
        popup.RemoveContent();

        var panel = popup.popupView;
        var hint = QVLocalization.stringForKey("Enter Text...");
        var field = UIKit.AddField(panel, new(50, top, panel.width() - 100, height), hint);
        field.CharacterLimit = MaxNameLength;
        field.Text = name ?? "";
        var question = new NameQuestion(popup, field);
        question.AddLine(panel.height() / 4, 35, QVLocalization.stringForKey(prompt), 17);
        return question;
    }

    /// <summary>Adds a line of white text as wide as the popup.</summary>
    public Label AddLine(float y, float height, string text, float size)
    {
        var panel = Popup.popupView;
        return UIKit.AddText(panel, new(10, y, panel.width() - 20, height), text, size, color: Color.White);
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
