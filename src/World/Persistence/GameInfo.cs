namespace Verdanova.World;

/// <summary>
/// Describes one version of a saved world, either on this device or in the cloud copy, so that the two versions can be compared.
/// </summary>
/// <param name="increments">How long the world has been played, without the time away.</param>
public sealed record GameInfo(bool isLocal, string gameId, string planetName, DateTime lastSaved, long increments, int sessionId);
