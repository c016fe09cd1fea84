namespace Verdanova.Game;

// Hexagons that fit together. Two kinds have room for a picture and a smaller text, which the caller fills in.
public static partial class UIKit
{
    /// <summary>Centred on the point if y is negative, as places on the parent are; a positive y is half the height above the top.</summary>
    public static Node addHexButton(float x, float y, Node parent)
    {
        var view = Copy("HexButtonPrefab", "HexButton", new(x - 39, y + 45, 78, 90), parent);
        view.Get<RKButton>()!.shouldSetAlphaThreshold = true;
        PlaceCaption(view, new(10, 0, 58, 90));
        addImage(29, 12, 20, 20, view);
        AddSublabel(view, new(19.5f, 46, 39, 45), 18);
        return view;
    }

    /// <inheritdoc cref="addHexButton"/>
    public static Node addLargeHexButton(float x, float y, Node parent)
    {
        var view = Copy("HexButtonPrefab", "HexButton", new(x - 52, (y == 60 ? 61 : y) + 60, 104, 120), parent);
        PlaceCaption(view, new(10, 0, 84, 120));
        addImage(42, 12, 20, 20, view);
        AddSublabel(view, new(26, 61, 52, 60), 14);
        return view;
    }

    /// <summary>Its place is its centre's distance from the parent's, y upwards.</summary>
    public static Node addHexMenuButton(float x, float y, Node parent)
    {
        var view = Copy("HexButtonPrefab", "HexButton", new(0, 0, 104, 120), parent);
        view.Box.AnchorMin = view.Box.AnchorMax = view.Box.Pivot = new(0.5f);
        view.Box.Position = new(x, y);
        setToRect(new(0, 0, 104, 120), view.GetBelow<Label>()!.Node);
        return view;
    }

    static void PlaceCaption(Node view, Rect frame)
    {
        var label = view.GetBelow<Label>()!;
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
