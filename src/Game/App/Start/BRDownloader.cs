namespace Verdanova.Game;

/// <summary>A placeholder for downloading pictures of worlds. The game draws all of them itself.</summary>
public sealed class BRDownloader : Component;
