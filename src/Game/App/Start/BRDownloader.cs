namespace Verdanova.Game;

/// <summary>Fetches pictures of worlds. Yet all of them are made on this machine.</summary>
public sealed class BRDownloader : Component;
