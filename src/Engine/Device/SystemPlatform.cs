using System.Net.NetworkInformation;

namespace Verdanova.Engine;

/// <summary>Provides the features of the player's machine that don't require a window.</summary>
public class SystemPlatform : Platform
{
    static readonly TimeSpan freshFor = TimeSpan.FromSeconds(3);
    TimeSpan? asked;
    bool online;

    public SystemPlatform() : base(PlayersFolder()) { }

    /// <summary>
    /// Whether the machine is connected to a network. The answer is cached for a few seconds, because screens check this often
    /// and the system takes a while to answer.
    /// </summary>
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
                online = true; // unknown, so let the next request find out
            }
            return online;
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
            var caches = OperatingSystem.IsMacOS() ? Path.Combine(home, "Library", "Caches")
                : OperatingSystem.IsLinux() ? Environment.GetEnvironmentVariable("XDG_CACHE_HOME") ?? Path.Combine(home, ".cache")
                : "";
            return caches == "" || home == "" ? base.CacheFolder : Path.Combine(caches, "Verdanova");
        }
    }

    public override string DocumentsFolder => Own(Environment.SpecialFolder.MyDocuments) ?? base.DocumentsFolder;
    public override string PicturesFolder => Own(Environment.SpecialFolder.MyPictures) ?? base.PicturesFolder;

    /// <summary>Returns the path of one of the player's own folders, or null if the account has no home folder.</summary>
    static string? Own(Environment.SpecialFolder folder) =>
        Environment.GetFolderPath(folder, Environment.SpecialFolderOption.DoNotVerify) is { Length: > 0 } path ? path : null;

    static string PlayersFolder()
    {
        var folder = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData,
            Environment.SpecialFolderOption.DoNotVerify);
        return Path.Combine(folder == "" ? Path.GetTempPath() : folder, "Verdanova"); // some accounts have no home folder
    }
}
