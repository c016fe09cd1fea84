namespace Verdanova.World;

/// <summary>What decides between two copies of a saved world, the one on this device and the one from the cloud.</summary>
public sealed record GameInfo(bool isLocal, string gameId, string planetName, DateTime lastSaved, long increments, int sessionId);
