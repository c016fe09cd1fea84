using System.Reflection;
using System.Runtime.InteropServices;

namespace Verdanova.World;

/// <summary>What the support wants to know of the machine.</summary>
public static class NXDeviceInfo
{
    /// <summary>The beginning of the revision that this build was made from, if it is known.</summary>
    public static string GameBuildNumber { get; } =
        typeof(NXDeviceInfo).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion.Split('+') is [_, { Length: > 7 } revision]
            ? revision[..7] : "";

    public static string Model { get; } = RuntimeInformation.OSArchitecture.ToString();
    public static string System { get; } = RuntimeInformation.OSDescription;
}
