using Verdanova.Engine;

namespace Verdanova.Game;

/// <summary>The table of all screens.</summary>
public static class GameScenes
{
    /// <summary>What the program opens on.</summary>
    public const string First = "Gallery";

    public static void AddAll() => Scenes.Add("Gallery", () => new Gallery());
}
