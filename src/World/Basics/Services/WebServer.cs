namespace Verdanova.World;

/// <summary>
/// Downloads public data from the developer's web server. The setting "WebServer" contains the server's address. Without it, the
/// game doesn't connect to any server.
/// </summary>
public static class WebServer
{
    static readonly HttpClient http = new() { Timeout = TimeSpan.FromSeconds(10), MaxResponseContentBufferSize = 1 << 20 };

    static string Name => Device.Settings.GetString("WebServer");

    public static bool IsKnown => Name != "";

    /// <summary>Returns the server's response. Null if the server can't be reached or reports an error.</summary>
    public static Task<string?> Get(string path)
    {
        var address = (Name.Contains("://") ? "" : "https://") + Name + path;
        return BackgroundTasks.Run(async () =>
        {
            try
            {
                return await http.GetStringAsync(address);
            }
            catch (Exception error) when (error is HttpRequestException or OperationCanceledException or InvalidOperationException or UriFormatException)
            {
                Log.Info($"{path}: {error.Message}");
                return null;
            }
        });
    }
}
