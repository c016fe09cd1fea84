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
        var field = UIKit.AddField(panel, new(50, top, panel.width() - 100, height), QVLocalization.stringForKey("Enter Text..."));
        (field.CharacterLimit, field.Text) = (MaxNameLength, name ?? "");
        var question = new NameQuestion(popup, field);
        question.AddLine(panel.height() / 4, 35, QVLocalization.stringForKey(prompt), 17);
        return question;
    }

    public Label AddLine(float y, float height, string text, float size) =>
        UIKit.AddText(Popup.popupView, new(10, y, Popup.popupView.width() - 20, height), text, size, color: Color.White);

    /// <summary>Adds a button to the text field. Tapping the button replaces the text with a suggested name.</summary>
    public void AddSuggestButton(Func<string?> suggest)
    {
        var side = Field.Node.Box.Height - 8;
        var reload = UIKit.addIconButton(Field.Node.Box.Width - side - 8, 4, side, side, Field.Node);
        var sign = reload.Get<Image>()!;
        (sign.Sprite, sign.Color) = (Assets.Get<Sprite>("Icon_Reload"), QVConstants.QVColorBlueGlow);
        reload.Get<RKButton>()!.Tapped += () =>
        {
            Field.Text = suggest() ?? "";
            Keyboard.Focus = Field; // so that the player can edit the name
        };
    }
}
