namespace Verdanova.Game;

public static class CloudSave
{
    /// <summary>The last known cloud copy, zipped. Empty until one has come or gone in this run.</summary>
    public static byte[] result = [];
}
