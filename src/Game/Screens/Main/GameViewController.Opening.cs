namespace Verdanova.Game;

// A new world is reached by ship; and what is told at the start.
public sealed partial class GameViewController
{
    public Node? mainShip, firstTimeShip;
}
