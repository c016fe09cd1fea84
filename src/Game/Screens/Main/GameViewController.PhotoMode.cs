namespace Verdanova.Game;

// Pictures of the world for friends. They cannot be taken yet.
public sealed partial class GameViewController
{
    public void deactivatePhotoMode() { }
}
