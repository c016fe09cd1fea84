using System.Numerics;

namespace Verdanova.Game;

// The honeycomb that opens the side panels.
public sealed partial class GameViewController
{
    public Node? hexField, cultureButton;

    /// <summary>Where the buttons are at home.</summary>
    public readonly List<Vector2> buttonInitPosition = [];

    /// <summary>The button whose panel is open, in its place: research, cities, culture, satellites, biosphere, governors.</summary>
    public Node?[] mainOptionsImage = new Node?[6];
}
