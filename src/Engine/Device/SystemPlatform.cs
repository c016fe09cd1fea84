using System.Net.NetworkInformation;

namespace Verdanova.Engine;

/// <summary>Provides the features of the player's machine that don't require a window.</summary>
public class SystemPlatform : Platform
{
    static readonly TimeSpan onlineCacheTime = TimeSpan.FromSeconds(3);
    TimeSpan? lastOnlineCheck;
    bool wasOnline;

    public SystemPlatform() : base(GetDataFolder()) { }

    /// <summary>
    /// Whether the machine is connected to a network. The answer is cached for a few seconds, because screens check this often
    /// and the system takes a while to answer.
    /// </summary>
    public override bool IsOnline
    {
        get
        {
            var now = Time.Monotonic;
            if (now - lastOnlineCheck < onlineCacheTime) return wasOnline;

            lastOnlineCheck = now;
            try
            {
                wasOnline = NetworkInterface.GetIsNetworkAvailable();
            }
            catch (NetworkInformationException)
            {
                wasOnline = true; // unknown, so let the next request find out
            }
            return wasOnline;
        }
    }

    /// <summary>
    /// The game's folder in the system's cache folder, which isn't included in backups. On systems without a cache folder, this
    /// is a subfolder of the data folder.
    /// </summary>
    public override string CacheFolder
    {
        get
        {
            var home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile,
                Environment.SpecialFolderOption.DoNotVerify);
            var systemFolder = home == "" ? "" : FindSystemCacheFolder(home);
            return systemFolder == "" ? base.CacheFolder : Path.Combine(systemFolder, "Verdanova");
        }
    }

    /// <summary>Returns the system's cache folder for an account, or "" if the system has none.</summary>
    static string FindSystemCacheFolder(string home)
    {
        if (OperatingSystem.IsMacOS()) return Path.Combine(home, "Library", "Caches");

        if (OperatingSystem.IsLinux())
            return Environment.GetEnvironmentVariable("XDG_CACHE_HOME") ?? Path.Combine(home, ".cache");
        return "";
    }

    public override string DocumentsFolder => FindFolder(Environment.SpecialFolder.MyDocuments) ?? base.DocumentsFolder;
    public override string PicturesFolder => FindFolder(Environment.SpecialFolder.MyPictures) ?? base.PicturesFolder;

    /// <summary>Returns the path of one of the player's own folders, or null if the account has no home folder.</summary>
    static string? FindFolder(Environment.SpecialFolder folder) =>
        Environment.GetFolderPath(folder, Environment.SpecialFolderOption.DoNotVerify) is { Length: > 0 } path ? path : null;

    static string GetDataFolder()
    {
        var folder = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData,
            Environment.SpecialFolderOption.DoNotVerify);
        return Path.Combine(folder == "" ? Path.GetTempPath() : folder, "Verdanova"); // some accounts have no home folder
    }
}
