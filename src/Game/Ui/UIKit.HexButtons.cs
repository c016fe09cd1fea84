using static Verdanova.World.QVConstants;

namespace Verdanova.Game;

// Hexagonal buttons, which fit together in a honeycomb. addHexButton and addLargeHexButton also add an empty image and an empty
// small text, which the caller fills in.
public static partial class UIKit
{
    /// <summary>The space to the left and right of a hexagonal button's text.</summary>
    const float HexTextMargin = 10;

    /// <summary>Adds a hexagonal button.</summary>
    /// <param name="x">The horizontal center of the button.</param>
    /// <param name="y">
    /// If negative, the vertical center of the button, measured upward from the parent's top edge. If positive, the distance
    /// between the top edges of the parent and the button, minus half of the button's height.
    /// </param>
    public static Node addHexButton(float x, float y, Node parent)
    {
        var frame = new Rect(x - QVHexWidth / 2, y + QVHexHeight / 2, QVHexWidth, QVHexHeight);
        var view = AddButtonFromTemplate("HexButtonPrefab", "HexButton", frame, parent);
        view.Get<RKButton>()!.shouldSetAlphaThreshold = true;
        AddHexContent(view, QVHexWidth, QVHexHeight, smallTextSize: 18);
        return view;
    }

    /// <inheritdoc cref="addHexButton"/>
    public static Node addLargeHexButton(float x, float y, Node parent)
    {
        if (y == 60)
            y = 61; // if the top equaled the height, animateToPosition could move the button above the screen
        var frame = new Rect(x - QVHexWidthLarge / 2, y + QVHexHeightLarge / 2, QVHexWidthLarge, QVHexHeightLarge);
        var view = AddButtonFromTemplate("HexButtonPrefab", "HexButton", frame, parent);
        AddHexContent(view, QVHexWidthLarge, QVHexHeightLarge, smallTextSize: 14);
        return view;
    }

    /// <summary>
    /// Adds a large hexagonal button with only a text. Its center is placed relative to the parent's center, with y pointing up.
    /// </summary>
    public static Node addHexMenuButton(float x, float y, Node parent)
    {
        var frame = new Rect(0, 0, QVHexWidthLarge, QVHexHeightLarge);
        var view = AddButtonFromTemplate("HexButtonPrefab", "HexButton", frame, parent);
        view.Box.AnchorMin = new(0.5f);
        view.Box.AnchorMax = new(0.5f);
        view.Box.Pivot = new(0.5f);
        view.Box.Position = new(x, y);

        var label = view.GetInChildren<Label>()!.Node;
        setToRect(new(HexTextMargin, 0, QVHexWidthLarge - 2 * HexTextMargin, QVHexHeightLarge), label);
        return view;
    }

    /// <summary>Places the text across the middle of a button. Adds the image above it, and the small text below it.</summary>
    static void AddHexContent(Node button, float width, float height, float smallTextSize)
    {
        var label = button.GetInChildren<Label>()!;
        setToRect(new(HexTextMargin, 0, width - 2 * HexTextMargin, height), label.Node);
        label.BestFit = true;
        setLabelSize(label, 15);

        const float ImageSize = 20, ImageTop = 12;
        addImage((width - ImageSize) / 2, ImageTop, ImageSize, ImageSize, button);

        var smallText = addLabel(width / 4, height / 2 + 1, width / 2, height / 2, button);
        setLabelSize(smallText, smallTextSize);
        smallText.Text = "";
    }
}
