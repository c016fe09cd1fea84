namespace Verdanova.Game;

/// <summary>A screen on which the back key leads somewhere. Elsewhere it asks whether to leave the game.</summary>
interface IWayBack
{
    bool HasWayBack => true;
}
