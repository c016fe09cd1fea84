namespace Verdanova.World;

/// <summary>
/// The maker's web server, for the little that anybody may ask of it. Which one that is says the setting "WebServer"; without
/// one nobody is asked.
/// </summary>
public static class WebServer
{
    static readonly HttpClient http = new() { Timeout = TimeSpan.FromSeconds(10), MaxResponseContentBufferSize = 1 << 20 };

    static string Name => Device.Settings.GetString("WebServer");

    public static bool IsKnown => Name != "";

    /// <summary>None when it does not answer, or not with success.</summary>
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
