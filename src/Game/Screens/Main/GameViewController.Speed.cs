namespace Verdanova.Game;

// How fast the world's time goes.
public sealed partial class GameViewController
{
    public Node? speedButtonCurrent, blueWheel;
}
