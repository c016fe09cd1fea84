namespace Verdanova.World;

/// <summary>
/// The simulation calls these methods for what only screens and the globe can do. They do nothing until the game sets
/// <see cref="Current"/> at the start, so a world can also run without any screens.
/// </summary>
public class UserInterface
{
    public static UserInterface Current { get; set; } = new();

    /// <summary>Updates the lights of cities and villages on the globe.</summary>
    public virtual void RefreshCityLights() { }

    /// <summary>Updates the roads between cities on the globe.</summary>
    public virtual void RefreshRoads() { }

    /// <summary>Updates the lava on the globe.</summary>
    /// <param name="level">How high it stands, as a share of the elevation range.</param>
    public virtual void RefreshLava(QVGame world, float level) { }

    /// <summary>Returns the name of a picture of the world as somebody standing on it sees it, or "" for none.</summary>
    public virtual string GetPictureOfGround(QVGame world) => "";

    /// <summary>Shows the governor cards that have come since the player was last told.</summary>
    public virtual void ShowGovernorCards(QVGovernorRoster roster) { }

    /// <summary>Shows the milestones of a limited-time event.</summary>
    /// <param name="onlyIfOpen">Only updates the list if the player is looking at it.</param>
    public virtual void ShowMilestones(QVLimitedTimeEvent limitedTimeEvent, bool onlyIfOpen) { }

    /// <summary>Ends a limited-time event and takes the player from its world to another.</summary>
    public virtual void LeaveEventWorld(QVLimitedTimeEvent limitedTimeEvent) { }

    public virtual void ShowStore(StorePage page) { }

    /// <summary>Plays a video, and then delivers the reward that <see cref="AdManager"/> has noted.</summary>
    public virtual void PlayRewardedVideo() { }
}
