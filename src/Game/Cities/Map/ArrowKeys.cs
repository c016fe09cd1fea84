using System.Numerics;

namespace Verdanova.Game;

/// <summary>They move what marks a place on a map.</summary>
static class ArrowKeys
{
    /// <summary>To the right and down.</summary>
    public static Vector2 Movement => new(Direction(Key.Left, Key.Right), Direction(Key.Up, Key.Down));

    /// <summary>What the player is asked about stays what it is.</summary>
    public static bool IsPopupOpen => Scenes.FindComponents<TitledPopup>().Exists(static popup => popup is not QVMultipleMessagePopup);

    static float Direction(Key back, Key forth) => (Input.IsHeld(forth) ? 1 : 0) - (Input.IsHeld(back) ? 1 : 0);
}
