using Verdanova.Engine;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Shows what the engine can do on a single screen, which isn't part of the game.</summary>
    public static void Gallery(HeadlessHost host)
    {
        Scenes.Add("Gallery", static () => new Gallery());
        host.Open("Gallery");
    }
}
