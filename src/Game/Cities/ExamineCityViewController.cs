namespace Verdanova.Game;

/// <summary>One city. Yet it is never shown.</summary>
public sealed class ExamineCityViewController : Component
{
    /// <summary>The places that an open city screen leads to have changed. There is no such screen yet.</summary>
    public static void UpdateSwitchButtons() { }

    public void refreshFacilities() { }
}
