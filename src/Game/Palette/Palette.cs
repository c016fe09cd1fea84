namespace Verdanova.Game;

/// <summary>The second kit of controls: its views are placed from the parent's lower left corner, and a theme gives their look.</summary>
public sealed partial class Palette : Component
{
    static Palette? _instance;

    public static Palette instance => _instance.Exists()
        ? _instance
        : _instance = new Node(nameof(Palette)) { SurvivesSceneChanges = true }.Add<Palette>();

    public static void SetToRect(Rect rect, Node view, float pivotX = 0, float pivotY = 0)
    {
        view.LocalScale = new(1);
        view.Box.PlaceFromBottomLeft(rect.X, rect.Y, rect.Width, rect.Height);
        view.Box.Pivot = new(pivotX, pivotY);
    }
}
