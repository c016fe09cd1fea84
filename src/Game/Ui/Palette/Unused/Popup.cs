namespace Verdanova.Game;

/// <summary>A popup with a text and, optionally, an image, a text field, and buttons.</summary>
public sealed class Popup : BasePopup
{
    const float Margin = 10;

    public Image? imageView;

    /// <summary>The layout of the buttons, or null if there are none.</summary>
    public StackLayout? buttonLayoutGroup;
    public readonly List<Button> buttons = [];

    protected override Button MainButton => buttons.Count > 0 ? buttons[^1] : base.MainButton;

    float Width => display.Node.GetWidth();
    float Height => display.Node.GetHeight();

    public void InitNotification(float x, float y, float width, float height, string title, string notificationText,
        string? imageName)
    {
        Init(x, y, width, height);
        SetTitle(title);
        summary = Palette.AddText(
            Margin, 20, Width - 2 * Margin, height - 60, display.Node, notificationText, bestFit: false);
        summary.Node.Name = "summary";
        if (!string.IsNullOrEmpty(imageName))
        {
            imageView = Palette.AddImage(0, 0, 0, 0, display.Node, imageName);
            if (imageView.Sprite == null)
                imageView.Color = Color.Clear;
            PlacePictureAndText(bottom: 0, pictureWidth: Height - 90, height: Height - 60);
        }
        tapToDismiss = true;
    }

    /// <summary>Adds a button that runs an action and then dismisses the popup.</summary>
    /// <param name="changeButtonSize">
    /// Whether the buttons share the width of the popup. Only the value for the first button is used.
    /// </param>
    public Button AddButton(string text, Action? action = null, bool changeButtonSize = true)
    {
        var rowHeight = Height * 0.125f;
        var row = GetButtonRow(rowHeight, pictureBottom: Margin + rowHeight, sharesWidth: changeButtonSize);
        var button = Palette.AddButton(10, 10, 100, 40, row, text);
        button.Tapped += () =>
        {
            if (!MayDismiss) return; // so that the action runs only once, when the popup is dismissed

            action?.Invoke();
            dismissPopup(animated: true, ignoreTimer: false);
        };
        buttons.Add(button);
        return button;
    }

    /// <summary>Adds a button with an image. It only dismisses the popup if it has no action.</summary>
    public Button AddButton(Sprite? sprite, Action? action = null)
    {
        var row = GetButtonRow(height: 40, pictureBottom: 60, sharesWidth: false);
        var button = Palette.AddButton(10, 10, Width / 2 - 15, 40, row, sprite);
        button.Tapped += action ?? (() => dismissPopup(animated: true, ignoreTimer: false));
        buttons.Add(button);
        return button;
    }

    /// <summary>Adds a text field above the buttons.</summary>
    public InputField AddInputField(string? text = null)
    {
        tapToDismiss = false;
        inputField = Palette.AddInputField(Width / 6, 60, Width * 4 / 6, 30, display.Node);
        inputField.Label!.Alignment = Alignment.MiddleCenter;
        ((Label)inputField.Placeholder!).Alignment = Alignment.MiddleCenter;
        if (text != null)
            inputField.Text = text;
        PlaceTextAboveField();
        Keyboard.Focus = inputField;
        return inputField;
    }

    /// <summary>Arranges the buttons in a column instead of a row.</summary>
    public void SwitchToVerticalButtons()
    {
        if (buttonLayoutGroup == null) return;
        var row = buttonLayoutGroup.Node;
        buttonLayoutGroup.DestroyNow();
        buttonLayoutGroup = row.Add<VerticalLayout>();
        buttonLayoutGroup.Spacing = 5;
    }

    public void SetTitle(string text) => titleText.Text = text;
    public void SetSummary(string text) => summary!.Text = text;
    public void SetBackground(string imageName) => SetBackground(Assets.Get<Sprite>(imageName));
    public void SetBackground(Sprite? sprite) => display.Sprite = sprite;
    public void SetBackgroundColor(Color color) => display.Color = color;

    /// <summary>Returns the view that contains the buttons. The first call creates it, and makes room for it.</summary>
    Node GetButtonRow(float height, float pictureBottom, bool sharesWidth)
    {
        tapToDismiss = false;
        if (buttonLayoutGroup != null) return buttonLayoutGroup.Node;

        buttonLayoutGroup = Palette.AddHorizontalLayoutGroup(Margin, Margin, Width - 2 * Margin, height, display.Node);
        buttonLayoutGroup.ControlsChildWidth = sharesWidth;
        buttonLayoutGroup.ExpandsChildWidth = sharesWidth;
        if (imageView != null)
        {
            PlacePictureAndText(pictureBottom, pictureWidth: Height - 100, height: Height - 100);
        }
        else
        {
            var textBottom = height + 2 * Margin;
            var textHeight = titleBar.Node.Bottom() - height - 3 * Margin;
            Palette.SetToRect(new(Margin, textBottom, Width - 2 * Margin, textHeight), summary!.Node);
        }
        if (inputField != null)
            PlaceTextAboveField();
        return buttonLayoutGroup.Node;
    }

    void PlaceTextAboveField()
    {
        summary!.Node.SetBottom(inputField!.Node.Top());
        summary.Node.SetHeight(titleBar.Node.Bottom() - inputField.Node.Top());
    }

    /// <summary>Places the image at the left edge of the panel, and the text to the right of it.</summary>
    void PlacePictureAndText(float bottom, float pictureWidth, float height)
    {
        Palette.SetToRect(new(Margin, bottom, pictureWidth, height), imageView!.Node);
        var textLeft = imageView.Node.Right() + Margin;
        Palette.SetToRect(new(textLeft, bottom, Width - textLeft - Margin, height), summary!.Node);
    }
}
