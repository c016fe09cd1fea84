using System.Reflection;
using System.Runtime.InteropServices;

namespace Verdanova.World;

/// <summary>Information about the game and the machine for customer support.</summary>
public static class NXDeviceInfo
{
    /// <summary>
    /// The first seven characters of the source code revision of this build. Empty if the revision isn't known.
    /// </summary>
    public static string GameBuildNumber { get; } = GetShortRevision();

    public static string Model { get; } = RuntimeInformation.OSArchitecture.ToString();
    public static string System { get; } = RuntimeInformation.OSDescription;

    static string GetShortRevision()
    {
        const int ShortLength = 7;
        var version = typeof(NXDeviceInfo).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>();
        var parts = version?.InformationalVersion.Split('+'); // the version number and the revision
        return parts is [_, { Length: > ShortLength } revision] ? revision[..ShortLength] : "";
    }
}
