using Verdanova.Engine;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Not a screen of the game: what the engine can do, on one.</summary>
    public static void Gallery(HeadlessHost host)
    {
        Scenes.Add("Gallery", static () => new Gallery());
        host.Open("Gallery");
    }
}
