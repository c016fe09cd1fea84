namespace Verdanova.Game;

/// <summary>A question for a name, with a field to type it.</summary>
sealed record NameQuestion(QVPermissionPopup Popup, InputField Field)
{
    const int LongestName = 32;

    /// <summary>It isn't shown yet.</summary>
    /// <param name="title">Looked up, as is what stands above the field.</param>
    /// <param name="name">To begin with.</param>
    public static NameQuestion Ask(string title, string prompt, string? name, float top, float height)
    {
        var popup = new Node(nameof(QVPermissionPopup)).Add<QVPermissionPopup>();
        popup.init();
        popup.setTitle(QVLocalization.stringForKey(title));
        popup.setNoTitle(QVLocalization.stringForKey("Cancel"));
        popup.showNoButton(); // in the tutorial, too, the player may think again
        popup.RemoveContent();

        var panel = popup.popupView;
        var field = UIKit.AddField(panel, new(50, top, panel.width() - 100, height), QVLocalization.stringForKey("Enter Text..."));
        (field.CharacterLimit, field.Text) = (LongestName, name ?? "");
        var question = new NameQuestion(popup, field);
        question.AddLine(panel.height() / 4, 35, QVLocalization.stringForKey(prompt), 17);
        return question;
    }

    public Label AddLine(float y, float height, string text, float size) =>
        UIKit.AddText(Popup.popupView, new(10, y, Popup.popupView.width() - 20, height), text, size, color: Color.White);

    /// <summary>A sign in the field that suggests another name.</summary>
    public void AddReload(Func<string?> suggest)
    {
        var side = Field.Node.Box.Height - 8;
        var reload = UIKit.addIconButton(Field.Node.Box.Width - side - 8, 4, side, side, Field.Node);
        var sign = reload.Get<Image>()!;
        (sign.Sprite, sign.Color) = (Assets.Get<Sprite>("Icon_Reload"), QVConstants.QVColorBlueGlow);
        reload.Get<RKButton>()!.Tapped += () =>
        {
            Field.Text = suggest() ?? "";
            Keyboard.Focus = Field; // for a better one
        };
    }
}
