namespace Verdanova.World;

// Names that other code relies on.
public sealed partial class QVMission
{
    /// <summary>Updates the title, and returns it in the player's language.</summary>
    public string GetMissionTitle()
    {
        UpdateTitle();
        return QVLocalization.stringForKey(title);
    }

    /// <inheritdoc cref="GetProgress"/>
    public double PercentComplete() => GetProgress();
}
