namespace Verdanova.Game;

public sealed partial class Palette
{
    public static Button AddButton(float x, float y, float width, float height, Node? parent = null, string? buttonText = null,
        Sprite? buttonBackground = null, string? buttonName = null, bool includeBackground = true)
    {
        var view = Add(buttonName ?? "Button", new(x, y, width, height), parent);
        if (includeBackground) view.Add<Image>().Sprite = buttonBackground;
        var text = AddText(0, 0, width, height, view, buttonText ?? "Button");
        text.TakesTouches = true;
        text.Node.Box.Fill();
        return view.Add<Button>();
    }
}
