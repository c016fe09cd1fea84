using System.Diagnostics;
using System.IO.Pipes;
using SDL;
using Verdanova.Engine;
using Verdanova.Game;
using static SDL.SDL3;

namespace Verdanova.Desktop;

/// <summary>
/// Two copies of the program would write over each other's saves. So the first one has a file open that it shares with nobody:
/// the system lets go of it however the program ends. The others ask for its window, and end.
/// </summary>
static class SingleInstance
{
    /// <summary>A copy that is just closing may still have worlds to write.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(5);

    static FileStream? mark;

    static string Pipe => "Verdanova-" + Encryption.GetMD5Hash(Device.DataFolder)[..12];

    /// <summary>False when there is another one, which has come to the front, or else the player has been told.</summary>
    public static bool TryAcquire()
    {
        for (var begun = Stopwatch.GetTimestamp(); !TryLockDataFolder(); Thread.Sleep(100))
        {
            if (ActivateRunningInstance()) return false;
            if (Stopwatch.GetElapsedTime(begun) < patience) continue;
            QVLocalization.currentLanguage = QVLocalization.SystemLanguage(); // the player's choice is among the saves
            unsafe
            {
                SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION, "Verdanova",
                    QVLocalization.stringForKey("Verdanova is already running. Close it first."), null);
            }
            return false;
        }
        return true;
    }

    /// <summary>Hears of every copy that is started, on another thread, until it is cancelled.</summary>
    public static async Task Listen(Action called, CancellationToken end)
    {
        await Task.Yield(); // the first window shall not wait for this
        while (true)
        {
            await using var pipe = new NamedPipeServerStream(Pipe, PipeDirection.Out, 1, PipeTransmissionMode.Byte,
                PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
            await pipe.WaitForConnectionAsync(end).ConfigureAwait(false);
            called();
        }
    }

    static bool TryLockDataFolder()
    {
        const int WindowsShares = 32, LinuxWouldBlock = 11, MacWouldBlock = 35;
        try
        {
            Directory.CreateDirectory(Device.DataFolder);
            mark = new FileStream(Path.Combine(Device.DataFolder, "open.lock"), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException error) when ((error.HResult & 0xFFFF) is WindowsShares or LinuxWouldBlock or MacWouldBlock)
        {
            return false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Where nothing can be written, nothing can be written over.
        }
        return true;
    }

    static bool ActivateRunningInstance()
    {
        try
        {
            using var pipe = new NamedPipeClientStream(".", Pipe, PipeDirection.In, PipeOptions.CurrentUserOnly);
            pipe.Connect(100);
            return true;
        }
        catch (Exception error) when (error is IOException or TimeoutException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
