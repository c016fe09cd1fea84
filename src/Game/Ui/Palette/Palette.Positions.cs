namespace Verdanova.Game;

// Overloads that add a view to a standard part of its parent, such as the left half.
public sealed partial class Palette
{
    public static Label AddText(ScreenPosition screenPosition, Node? parent = null, string? textInput = null,
        Alignment textAnchor = Alignment.MiddleCenter, bool bestFit = true)
    {
        return AddAtPosition(screenPosition, parent, AddWithFrame);

        Label AddWithFrame(float x, float y, float width, float height, Node view) =>
            AddText(x, y, width, height, view, textInput, textAnchor, bestFit);
    }

    /// <summary>Calls a method that adds a view, with the frame of a standard part of the parent.</summary>
    /// <param name="add">Takes the left and bottom edge, the width and height, and the parent.</param>
    static T AddAtPosition<T>(ScreenPosition position, Node? parent, Func<float, float, float, float, Node, T> add)
    {
        parent ??= GetSafeArea();
        var frame = GetPosition(position, parent);
        return add(frame.X, frame.Y, frame.Width, frame.Height, parent);
    }
}
