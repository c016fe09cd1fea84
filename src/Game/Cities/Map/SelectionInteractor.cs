namespace Verdanova.Game;

/// <summary>
/// Lets the player drag the scanner over the map, or move the joystick, on the screen for new mines. A drag begins as soon as the
/// view is pressed.
/// </summary>
public sealed class SelectionInteractor : Component, IDragHandler
{
    static readonly Key[] arrows = [Key.Left, Key.Right, Key.Up, Key.Down];

    public bool isDragging;
    public Node? viewControllerObject;

    public bool StartsDragOnPress(PointerEvent e) => true;

    public void DragBegan(PointerEvent e)
    {
        isDragging = true;
        AppDelegate.DismissTutorialMessage();
        Dragged(e);
    }

    public void Dragged(PointerEvent e)
    {
        if (Array.Exists(arrows, Input.IsHeld) || Screen is not { } screen) return;
        var place = e.Position / Engine.Screen.Size;
        if (Node.Name == "mapView") screen.mapViewTouched(place.X, place.Y, Node);
        else screen.joystickTouched(place.X, place.Y, Node);
    }

    /// <summary>Releases the joystick, no matter which view was dragged.</summary>
    public void DragEnded(PointerEvent e)
    {
        isDragging = false;
        Screen?.joystickTouched(0, 0, Node);
    }

    protected override void OnCreate() => viewControllerObject = Scenes.Find(nameof(MinePlacementViewController));

    MinePlacementViewController? Screen => viewControllerObject.Exists() ? viewControllerObject.Get<MinePlacementViewController>() : null;
}
