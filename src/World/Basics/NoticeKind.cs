namespace Verdanova.World;

/// <summary>The kinds of news, from the least to the most urgent. The most urgent news is shown in front.</summary>
public enum NoticeKind
{
    /// <summary>A gift, an offer, or anything else that isn't about the world.</summary>
    Aside,

    /// <summary>
    /// An event that can wait. Its popup opens behind those that the player has opened. Several events are shown in the order in
    /// which they happened.
    /// </summary>
    Unexpected,
    AsPlanned,

    /// <summary>The money that the player has earned during an absence.</summary>
    Earned,

    /// <summary>Something has been lost or is in danger. The player may still have time to act.</summary>
    Threatening,

    /// <summary>People have died.</summary>
    Fatal,
}
