namespace Verdanova.Game;

public static class CloudSave
{
    /// <summary>
    /// The latest known cloud copy, as a ZIP archive. Empty until a copy has been uploaded or downloaded since the game started.
    /// </summary>
    public static byte[] result = [];
}
