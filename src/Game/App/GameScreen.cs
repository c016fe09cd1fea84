namespace Verdanova.Game;

/// <summary>
/// The base of all screens. Creates a canvas, a panel on it for all controls ("SafeArea"), and an object with the screen's
/// controller, which adds the controls when it starts. Other code finds these objects by their names.
/// </summary>
class GameScreen<T> : Scene where T : Component, new()
{
    public override void Build()
    {
        // This object comes before the canvas, so that popups and controls on the canvas receive key presses first.
        var screen = new Node(typeof(T).Name);
        var canvas = new Node("Canvas").Add<Canvas>();
        canvas.Resolution = AppDelegate.ScreenResolution().X;
        var safeArea = Node.View("SafeArea", canvas.Node);
        safeArea.Add<Canvas>();
        AppDelegate.setSafeArea(safeArea);
        screen.Add<T>();
    }
}
