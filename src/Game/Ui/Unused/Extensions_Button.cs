namespace Verdanova.Game;

public static class Extensions_Button
{
    /// <summary>What the button's picture is tinted with, at once in each state.</summary>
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
