namespace Verdanova.Game;

// Overloads that add a view to a standard part of its parent, such as the left half.
public sealed partial class Palette
{
    public static Label AddText(ScreenPosition screenPosition, Node? parent = null, string? textInput = null,
        Alignment textAnchor = Alignment.MiddleCenter, bool bestFit = true) =>
        At(screenPosition, parent, (x, y, width, height, view) => AddText(x, y, width, height, view, textInput, textAnchor, bestFit));

    static T At<T>(ScreenPosition position, Node? parent, Func<float, float, float, float, Node, T> add)
    {
        parent ??= GetSafeArea();
        var part = GetPosition(position, parent);
        return add(part.X, part.Y, part.Width, part.Height, parent);
    }
}
