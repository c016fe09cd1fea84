namespace Verdanova.Game;

/// <summary>
/// Lets the player drag the scanner over the map, or move the joystick, on the screen for new mines. A drag begins as soon as the
/// view is pressed.
/// </summary>
public sealed class SelectionInteractor : Component, IDragHandler
{
    static readonly Key[] arrowKeys = [Key.Left, Key.Right, Key.Up, Key.Down];

    public bool isDragging;
    public Node? viewControllerObject;

    MinePlacementViewController? MineScreen =>
        viewControllerObject.Exists() ? viewControllerObject.Get<MinePlacementViewController>() : null;

    protected override void OnCreate() => viewControllerObject = Scenes.Find(nameof(MinePlacementViewController));

    public bool StartsDragOnPress(PointerEvent e) => true;

    public void DragBegan(PointerEvent e)
    {
        isDragging = true;
        AppDelegate.DismissTutorialMessage();
        Dragged(e);
    }

    public void Dragged(PointerEvent e)
    {
        var isAnyArrowHeld = Array.Exists(arrowKeys, Input.IsHeld);
        if (isAnyArrowHeld || MineScreen is not { } screen) return;

        var position = e.Position / Screen.Size;
        if (Node.Name == "mapView")
            screen.mapViewTouched(position.X, position.Y, Node);
        else
            screen.joystickTouched(position.X, position.Y, Node);
    }

    /// <summary>Releases the joystick, no matter which view was dragged.</summary>
    public void DragEnded(PointerEvent e)
    {
        isDragging = false;
        MineScreen?.joystickTouched(0, 0, Node);
    }
}
