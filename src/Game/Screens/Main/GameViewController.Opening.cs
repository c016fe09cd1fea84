namespace Verdanova.Game;

// A new world is reached by ship; and what is told at the start.
public sealed partial class GameViewController
{
    public Node? mainShip, firstTimeShip;

    /// <summary>A player who is signed in is asked once to note down what recovers the games.</summary>
    void ShowCloudID() { }

    /// <summary>The first time on a new world. The menus come in after it.</summary>
    void PlayOpening() { }

    /// <summary>To the event of these days, once.</summary>
    void InviteToEvent() { }
}
