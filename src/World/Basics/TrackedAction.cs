namespace Verdanova.World;

/// <summary>A tracked action of the player, and the type of facility, satellite, or resource that it is about.</summary>
public sealed record TrackedAction(string Action, Enum? Item = null, Dictionary<string, object>? More = null);
