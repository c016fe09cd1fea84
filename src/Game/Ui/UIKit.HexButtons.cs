using static Verdanova.World.QVConstants;

namespace Verdanova.Game;

// Hexagonal buttons, which fit together in a honeycomb. addHexButton and addLargeHexButton also add an empty image and an empty
// small text, which the caller fills in.
public static partial class UIKit
{
    /// <summary>Adds a hexagonal button.</summary>
    /// <param name="x">The horizontal center of the button.</param>
    /// <param name="y">
    /// If negative, the vertical center of the button, measured upward from the parent's top edge. If positive, the distance
    /// between the top edges of the parent and the button, minus half of the button's height.
    /// </param>
    public static Node addHexButton(float x, float y, Node parent)
    {
        var view = Copy("HexButtonPrefab", "HexButton", new(x - QVHexWidth / 2, y + QVHexHeight / 2, QVHexWidth, QVHexHeight), parent);
        view.Get<RKButton>()!.shouldSetAlphaThreshold = true;
        PlaceCaption(view, new(10, 0, QVHexWidth - 20, QVHexHeight));
        addImage(29, 12, 20, 20, view);
        AddSublabel(view, new(19.5f, 46, 39, 45), 18);
        return view;
    }

    /// <inheritdoc cref="addHexButton"/>
    public static Node addLargeHexButton(float x, float y, Node parent)
    {
        var view = Copy("HexButtonPrefab", "HexButton", new(x - QVHexWidthLarge / 2, (y == 60 ? 61 : y) + QVHexHeightLarge / 2, QVHexWidthLarge, QVHexHeightLarge), parent);
        PlaceCaption(view, new(10, 0, QVHexWidthLarge - 20, QVHexHeightLarge));
        addImage(42, 12, 20, 20, view);
        AddSublabel(view, new(26, 61, 52, 60), 14);
        return view;
    }

    /// <summary>
    /// Adds a large hexagonal button with only a text. Its center is placed relative to the parent's center, with y pointing up.
    /// </summary>
    public static Node addHexMenuButton(float x, float y, Node parent)
    {
        var view = Copy("HexButtonPrefab", "HexButton", new(0, 0, QVHexWidthLarge, QVHexHeightLarge), parent);
        view.Box.AnchorMin = view.Box.AnchorMax = view.Box.Pivot = new(0.5f);
        view.Box.Position = new(x, y);
        setToRect(new(10, 0, QVHexWidthLarge - 20, QVHexHeightLarge), view.GetInChildren<Label>()!.Node);
        return view;
    }

    static void PlaceCaption(Node view, Rect frame)
    {
        var label = view.GetInChildren<Label>()!;
        setToRect(frame, label.Node);
        label.BestFit = true;
        setLabelSize(label, 15);
    }

    static void AddSublabel(Node view, Rect frame, float size)
    {
        var label = addLabel(frame.X, frame.Y, frame.Width, frame.Height, view);
        setLabelSize(label, size);
        label.Text = "";
    }
}
