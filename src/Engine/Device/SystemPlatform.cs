using System.Net.NetworkInformation;

namespace Verdanova.Engine;

/// <summary>The player's own machine, as far as it can be asked without a window.</summary>
public class SystemPlatform : Platform
{
    static readonly TimeSpan freshFor = TimeSpan.FromSeconds(3);
    TimeSpan? asked;
    bool online;

    public SystemPlatform() : base(PlayersFolder()) { }

    /// <summary>Asking the system takes a while, and screens ask often.</summary>
    public override bool IsOnline
    {
        get
        {
            var now = Time.Monotonic;
            if (now - asked < freshFor) return online;
            asked = now;
            try
            {
                online = NetworkInterface.GetIsNetworkAvailable();
            }
            catch (NetworkInformationException)
            {
                online = true; // nobody knows: let the request find out
            }
            return online;
        }
    }

    /// <summary>Where backups leave it out, on systems that have such a place.</summary>
    public override string CacheFolder
    {
        get
        {
            var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile, Environment.SpecialFolderOption.DoNotVerify);
            var caches = OperatingSystem.IsMacOS() ? Path.Combine(home, "Library", "Caches")
                : OperatingSystem.IsLinux() ? Environment.GetEnvironmentVariable("XDG_CACHE_HOME") ?? Path.Combine(home, ".cache")
                : "";
            return caches == "" || home == "" ? base.CacheFolder : Path.Combine(caches, "Verdanova");
        }
    }

    public override string DocumentsFolder => Own(Environment.SpecialFolder.MyDocuments) ?? base.DocumentsFolder;
    public override string PicturesFolder => Own(Environment.SpecialFolder.MyPictures) ?? base.PicturesFolder;

    /// <summary>None for an account without a home.</summary>
    static string? Own(Environment.SpecialFolder folder) =>
        Environment.GetFolderPath(folder, Environment.SpecialFolderOption.DoNotVerify) is { Length: > 0 } path ? path : null;

    static string PlayersFolder()
    {
        var folder = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify);
        return Path.Combine(folder == "" ? Path.GetTempPath() : folder, "Verdanova"); // an account without a home
    }
}
