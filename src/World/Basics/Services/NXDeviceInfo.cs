using System.Reflection;
using System.Runtime.InteropServices;

namespace Verdanova.World;

/// <summary>Information about the game and the machine for customer support.</summary>
public static class NXDeviceInfo
{
    /// <summary>
    /// The first seven characters of the source code revision of this build. Empty if the revision isn't known.
    /// </summary>
    public static string GameBuildNumber { get; } =
        typeof(NXDeviceInfo).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion.Split('+') is [_, { Length: > 7 } revision]
            ? revision[..7] : "";

    public static string Model { get; } = RuntimeInformation.OSArchitecture.ToString();
    public static string System { get; } = RuntimeInformation.OSDescription;
}
