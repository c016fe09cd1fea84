using System.Globalization;

namespace Verdanova.World;

/// <summary>Logs what happens in the game.</summary>
public static class Ashgrove
{
    public static void Log(string message, bool shouldShowMemoryUsage = false)
    {
        if (Sandbox.IsActive) return;

        var time = Time.UtcNow.ToString("MM/dd/yyyy HH:mm:ss", CultureInfo.InvariantCulture);
        var memory = shouldShowMemoryUsage ? $"Memory Use: {GetMemoryInMegabytes()} MB " : "";
        Engine.Log.Info($"{time} - {memory}{message}");
    }

    static long GetMemoryInMegabytes() => GC.GetTotalMemory(forceFullCollection: false) >> 20;
}
