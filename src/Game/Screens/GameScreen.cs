namespace Verdanova.Game;

/// <summary>
/// What every screen of the game begins with, under names by which others find it: a canvas, the panel "SafeArea" on it, which
/// holds all controls, and an object with the screen's controller, which puts the rest up when it starts.
/// </summary>
class GameScreen<T> : Scene where T : Component, new()
{
    public override void Build()
    {
        var screen = new Node(typeof(T).Name); // behind the canvas: what is open there answers a key first
        var canvas = new Node("Canvas").Add<Canvas>();
        canvas.Resolution = AppDelegate.ScreenResolution().X;
        var safeArea = Node.View("SafeArea", canvas.Node);
        safeArea.Add<Canvas>();
        AppDelegate.setSafeArea(safeArea);
        screen.Add<T>();
    }
}
