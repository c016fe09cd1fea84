namespace Verdanova.World;

/// <summary>
/// Lets the simulation update the screens and the globe, and ask what the player sees. Until the game sets <see cref="Current"/>
/// when it starts, the methods do nothing, and no screen is open. So a world can also run without any screens.
/// </summary>
public class UserInterface
{
    static readonly UserInterface none = new();

    public static UserInterface Current
    {
        get => Sandbox.IsActive ? none : field;
        set;
    } = new();

    /// <summary>Whether the player is on a screen that shows the current world, and where random events may happen.</summary>
    public virtual bool IsWorldVisible => false;

    /// <summary>Whether the player is choosing or loading a world, so that they haven't come back to it yet.</summary>
    public virtual bool IsWorldOpening => false;

    public virtual bool IsMainMenuOpen => false;
    public virtual bool IsStoreOpen => false;

    /// <summary>Whether the current screen already shows which worlds the player has.</summary>
    public virtual bool AreWorldsVisible => false;

    /// <summary>Whether the current screen already shows that the player has the generator of random planets.</summary>
    public virtual bool IsGeneratorVisible => false;

    /// <summary>Updates the lights of cities and villages on the globe.</summary>
    public virtual void RefreshCityLights() { }

    /// <summary>Updates the roads between cities on the globe.</summary>
    public virtual void RefreshRoads() { }

    /// <summary>Updates the lava on the globe.</summary>
    /// <param name="level">The height of the lava, as a fraction of the elevation range.</param>
    public virtual void RefreshLava(QVGame world, float level) { }

    /// <summary>Returns the name of a picture that shows the view from the ground. Empty if there is none.</summary>
    public virtual string GetPictureOfGround(QVGame world) => "";

    /// <summary>Shows the governor cards that the player has received but not seen yet.</summary>
    public virtual void ShowGovernorCards(QVGovernorRoster roster) { }

    /// <summary>Shows the milestones of a limited-time event.</summary>
    /// <param name="onlyIfOpen">Whether to update the list only if it is open, instead of opening it.</param>
    public virtual void ShowMilestones(QVLimitedTimeEvent limitedTimeEvent, bool onlyIfOpen) { }

    /// <summary>Ends a limited-time event, and opens another world.</summary>
    public virtual void LeaveEventWorld(QVLimitedTimeEvent limitedTimeEvent) { }

    public virtual void ShowStore(StorePage page) { }

    /// <summary>Closes the screen on which the player plans the mission against an asteroid, if it is open.</summary>
    public virtual void ClosePlanetaryDefense() { }

    /// <summary>Plays a video, and then delivers the reward that is stored in <see cref="AdManager"/>.</summary>
    public virtual void PlayRewardedVideo() { }
}
