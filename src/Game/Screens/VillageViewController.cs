namespace Verdanova.Game;

/// <summary>A village of natives. Yet it is never shown.</summary>
public sealed class VillageViewController : Component
{
    public void Refresh() { }
}

/// <summary>What can be done with the natives. Yet it is never shown.</summary>
public sealed class NewNativeMissionViewController : Component
{
    public void refreshFacilities() { }
}
