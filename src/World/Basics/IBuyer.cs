namespace Verdanova.World;

/// <summary>Pays for offers. Worlds implement this interface.</summary>
public interface IBuyer
{
    /// <summary>Returns whether the world can be changed now. If it is paused, the player is told so.</summary>
    /// <param name="whilePaused">Whether the change is allowed while the world is paused.</param>
    bool CheckCanAct(bool whilePaused = false);

    /// <summary>Returns whether the player can afford a price.</summary>
    bool CanAfford(Price price);

    /// <summary>Tells the player that they can't afford a price.</summary>
    void Refuse(Price price, PricedText refusal, string icon);

    /// <summary>
    /// Charges the price and delivers the goods. Both are saved together, so that neither can be lost without the other.
    /// </summary>
    void Buy(Price price, Action deliver);
    void Track(TrackedAction action);

    /// <summary>Prevents warnings of dangers that the player has just read about in an offer.</summary>
    void MarkDangersAsKnown();
}
