using System.Numerics;

namespace Verdanova.Game;

/// <summary>Reads the arrow keys, which move the crosshairs or the scanner on a map.</summary>
static class ArrowKeys
{
    /// <summary>
    /// The direction of the arrow keys that are held, from -1 to 1 on each axis. X points right, and y points down.
    /// </summary>
    public static Vector2 Movement => new(GetDirection(Key.Left, Key.Right), GetDirection(Key.Up, Key.Down));

    /// <summary>
    /// Whether a popup other than a tutorial message is open. The popup may be about the marked point, which must not move in the
    /// meantime.
    /// </summary>
    public static bool IsPopupOpen =>
        Scenes.FindComponents<TitledPopup>().Exists(static popup => popup is not QVMultipleMessagePopup);

    /// <summary>Returns the direction on one axis: -1, 0, or 1. Two opposite keys cancel each other out.</summary>
    static float GetDirection(Key negative, Key positive)
    {
        var direction = 0;
        if (Input.IsHeld(positive))
            direction++;
        if (Input.IsHeld(negative))
            direction--;
        return direction;
    }
}
