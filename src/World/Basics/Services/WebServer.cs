namespace Verdanova.World;

/// <summary>
/// Downloads public data from the developer's web server. The setting "WebServer" contains the server's address. Without it, the
/// game doesn't connect to any server.
/// </summary>
public static class WebServer
{
    const int MaximumResponseSize = 1 << 20; // 1 MB

    static readonly HttpClient httpClient = new()
    {
        Timeout = TimeSpan.FromSeconds(10),
        MaxResponseContentBufferSize = MaximumResponseSize,
    };

    /// <summary>Whether the settings contain the server's address.</summary>
    public static bool IsKnown => ServerAddress != "";

    static string ServerAddress => Device.Settings.GetString("WebServer");

    /// <summary>Returns the server's response. Null if the server can't be reached or reports an error.</summary>
    public static Task<string?> Get(string path)
    {
        var protocol = ServerAddress.Contains("://") ? "" : "https://";
        var address = protocol + ServerAddress + path;

        return BackgroundTasks.Run(async () =>
        {
            try
            {
                return await httpClient.GetStringAsync(address);
            }
            catch (Exception error) when (IsConnectionError(error))
            {
                Log.Info($"{path}: {error.Message}");
                return null;
            }
        });
    }

    /// <summary>Returns whether an error means that the server can't be reached, or that its address is wrong.</summary>
    static bool IsConnectionError(Exception error) =>
        error is HttpRequestException or OperationCanceledException or InvalidOperationException or UriFormatException;
}
