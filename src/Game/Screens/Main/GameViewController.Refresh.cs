namespace Verdanova.Game;

// What changes every two seconds.
public sealed partial class GameViewController
{
    public void updateHeaderStats() { }
    public void updateMenuStats() { }
}
