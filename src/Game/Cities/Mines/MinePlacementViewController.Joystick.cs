using System.Numerics;

namespace Verdanova.Game;

// Moves the scanner's frame with the joystick or the arrow keys.
public sealed partial class MinePlacementViewController
{
    /// <summary>The speed of the frame when the player moves it with the arrow keys, in units per second.</summary>
    const float KeySpeed = 70;

    /// <summary>The distance that the stick can be tilted, as a fraction of the joystick's width.</summary>
    const float LargestTilt = 0.3f;

    public Image joystick = null!;
    public SelectionInteractor joystickInteractor = null!, mapViewInteractor = null!;

    /// <summary>
    /// The point at which the player holds the joystick, as a fraction of the screen's size from its lower-left corner. (0, 0)
    /// while the joystick isn't held.
    /// </summary>
    public Vector2 positionPercentsDPad;
    public Node? sourceObjectDPad;

    /// <summary>The movable part of the joystick.</summary>
    Node stick = null!;

    bool IsJoystickHeld => positionPercentsDPad.Length() > 0.01f;

    /// <summary>Moves the joystick. (0, 0) releases it.</summary>
    public void joystickTouched(float fx, float fy, Node source)
    {
        positionPercentsDPad = new(fx, fy);
        sourceObjectDPad = source;
    }

    /// <summary>Adds the joystick in the lower-left corner.</summary>
    void AddJoystick()
    {
        var size = MathF.Min(Height / 3, PanelWidth - Margin);
        var left = (PanelWidth + Margin - size) / 2;
        joystick = AddImage("Joystick", new(left, Height - size, size, size), mainCanvas.Node);
        joystickInteractor = joystick.Node.Add<SelectionInteractor>();
        var stickFrame = new Rect(size / 3, size / 3, size / 3, size / 3);
        stick = AddImage("Joystick_Stick", stickFrame, joystick.Node).Node;
    }

    /// <summary>Moves the scanner with the arrow keys or, while none is held, with the joystick.</summary>
    void MoveTarget()
    {
        var movement = GetKeyMovement();
        var tilt = Vector2.Zero;
        if (movement == Vector2.Zero && IsJoystickHeld)
        {
            tilt = GetTilt();
            movement = tilt * (AppDelegate.isWindows ? 2 : 4); // slower with a mouse than with a finger
        }
        ShowStick(tilt);
        if (movement != Vector2.Zero && !ArrowKeys.IsPopupOpen)
            PlaceTarget(TargetCenter + movement);
    }

    /// <summary>
    /// Returns how far the arrow keys move the scanner now, in units. They have no effect while the player drags something.
    /// </summary>
    Vector2 GetKeyMovement()
    {
        var isDragging = mapViewInteractor.isDragging || joystickInteractor.isDragging;
        return isDragging ? Vector2.Zero : ArrowKeys.Movement * KeySpeed * Time.Step;
    }

    /// <summary>
    /// Returns how far from its middle the player holds the joystick, as a fraction of its width. The farther, the faster the
    /// scanner moves.
    /// </summary>
    Vector2 GetTilt()
    {
        var position = ToViewPoint(joystick.Node, positionPercentsDPad) / joystick.Node.width();
        return position - new Vector2(0.5f);
    }

    /// <summary>Moves the stick smoothly toward the point where the player holds it.</summary>
    void ShowStick(Vector2 tilt)
    {
        const float PartPerFrame = 0.35f;
        if (tilt.Length() > LargestTilt)
            tilt *= LargestTilt / tilt.Length();
        var size = joystick.Node.width();
        var target = new Vector2(size / 2) + tilt * size;
        var center = stick.center() * new Vector2(1, -1);
        stick.setCenter(Vector2.Lerp(center, target, PartPerFrame));
    }
}
