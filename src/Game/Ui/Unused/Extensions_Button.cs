namespace Verdanova.Game;

public static class Extensions_Button
{
    /// <summary>Sets the colors with which the button is tinted in each state. The color changes without a transition.</summary>
    public static void SetButtonColors(this Button button, Color normal, Color pressed, Color highlighted, Color disabled) =>
        button.Tints = new()
        {
            Normal = normal,
            Pressed = pressed,
            Highlighted = highlighted,
            Disabled = disabled,
            Selected = Color.Clear,
            FadeTime = 0,
        };
}
