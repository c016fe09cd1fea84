using System.Diagnostics;
using System.IO.Pipes;
using System.Net.Sockets;
using SDL;
using Verdanova.Engine;
using static SDL.SDL3;

namespace Verdanova.Desktop;

/// <summary>
/// Makes sure that only one copy of the program runs, because two would overwrite each other's saves. The first copy locks a
/// file, which the system unlocks however the program ends. Any other copy brings the first one's window to the front, and ends.
/// </summary>
static class SingleInstance
{
    const PipeOptions Options = PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly;

    /// <summary>How long to wait for another copy that is closing, because it may still have worlds to save.</summary>
    static readonly TimeSpan maxWait = TimeSpan.FromSeconds(5);

    /// <summary>How long to wait until another copy responds.</summary>
    static readonly TimeSpan maxResponseTime = TimeSpan.FromSeconds(1);

    /// <summary>The file that the first copy has locked. Null if nothing can be written in the data folder.</summary>
    internal static FileStream? LockFile { get; private set; }

    static string PipeName => "Verdanova-" + Encryption.GetMD5Hash(Device.DataFolder)[..12];

    /// <summary>
    /// Returns whether this is the only copy. If not, the window of the other one has come to the front, or the player has been
    /// told to close it.
    /// </summary>
    public static bool TryAcquire()
    {
        var start = Stopwatch.GetTimestamp();
        while (!TryLockDataFolder())
        {
            if (TryActivateRunningInstance()) return false;

            if (Stopwatch.GetElapsedTime(start) >= maxWait)
            {
                AskToCloseOtherInstance();
                return false;
            }
            Thread.Sleep(100);
        }
        return true;
    }

    static unsafe void AskToCloseOtherInstance()
    {
        // The player's own choice of language is in the saves, which aren't loaded yet.
        QVLocalization.currentLanguage = QVLocalization.SystemLanguage();
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION, "Verdanova",
            QVLocalization.stringForKey("Verdanova is already running. Close it first."), null);
    }

    /// <summary>
    /// Calls <paramref name="otherStarted"/> whenever another copy is started, until <paramref name="end"/> is canceled. The
    /// calls come from another thread.
    /// </summary>
    public static async Task Listen(Action otherStarted, CancellationToken end)
    {
        // On Windows, a pipe exists until both copies have closed it, so the next one may be created before that.
        const int MaxPipes = NamedPipeServerStream.MaxAllowedServerInstances;
        await Task.Yield(); // so that the window doesn't have to wait for this
        while (true)
        {
            await using var pipe = new NamedPipeServerStream(PipeName, PipeDirection.Out, MaxPipes, PipeTransmissionMode.Byte,
                Options);
            try
            {
                await pipe.WaitForConnectionAsync(end).ConfigureAwait(false);
                otherStarted();
                pipe.WriteByte(1); // tells the new copy that this one is alive
            }
            catch (IOException)
            {
                // The new copy has stopped waiting for a response.
            }
        }
    }

    static bool TryLockDataFolder()
    {
        const int WindowsSharingViolation = 32, LinuxWouldBlock = 11, MacWouldBlock = 35;
        try
        {
            Directory.CreateDirectory(Device.DataFolder);
            LockFile = new FileStream(Path.Combine(Device.DataFolder, "open.lock"), FileMode.OpenOrCreate, FileAccess.Write,
                FileShare.None);
        }
        catch (IOException error) when ((error.HResult & 0xFFFF) is WindowsSharingViolation or LinuxWouldBlock or MacWouldBlock)
        {
            return false;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // If nothing can be written here, no saves can be overwritten.
        }
        return true;
    }

    /// <summary>
    /// Brings the window of the other copy to the front. Returns false if that copy doesn't respond. A connection alone proves
    /// nothing, because the system still accepts connections for a while after a copy has crashed or been killed.
    /// </summary>
    static bool TryActivateRunningInstance()
    {
        try
        {
            using var pipe = new NamedPipeClientStream(".", PipeName, PipeDirection.In, Options);
            pipe.Connect(100);
            using var timeout = new CancellationTokenSource(maxResponseTime);
            var bytesReceived = pipe.ReadAsync(new byte[1], timeout.Token).AsTask().GetAwaiter().GetResult();
            return bytesReceived > 0;
        }
        catch (Exception error) when (error is IOException or SocketException or TimeoutException or UnauthorizedAccessException
            or OperationCanceledException)
        {
            return false;
        }
    }
}
