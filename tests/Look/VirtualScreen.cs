using System.Buffers.Binary;
using System.Diagnostics;
using SkiaSharp;

namespace Verdanova.Look;

/// <summary>A screen that nobody sees, but with windows, a mouse, and a keyboard like any other.</summary>
public sealed class VirtualScreen : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("verdanova-screen");
    readonly Stack<Process> processes = [];

    /// <summary>The environment variables with which programs find this screen.</summary>
    readonly Dictionary<string, string> environment;

    public VirtualScreen(int width, int height)
    {
        environment = new()
        {
            ["SDL_AUDIO_DRIVER"] = "dummy",
            ["LANG"] = "en_US.UTF-8", // the same language as in all other tests
            ["XDG_DATA_HOME"] = folder.FullName, // leaves the saved games of the current user alone
        };
        var server = Start(CreateQuietProcess("Xvfb", "-displayfd", "1", "-screen", "0", $"{width}x{height}x24", "-fbdir",
            folder.FullName));
        environment["DISPLAY"] = ":" + server.StandardOutput.ReadLine();
        Start(CreateQuietProcess("jwm"));
    }

    /// <summary>Starts a program. If it is still running when the screen is disposed, it is ended.</summary>
    public Process Start(ProcessStartInfo program)
    {
        var process = Launch(program);
        processes.Push(process);
        return process;
    }

    /// <summary>Moves the mouse, clicks, or types, with the commands of xdotool.</summary>
    public string SendInput(params string[] arguments)
    {
        using var process = Launch(CreateQuietProcess("xdotool", arguments));
        return process.StandardOutput.ReadToEnd();
    }

    public SKBitmap TakeScreenshot()
    {
        // The server keeps its picture in a file: a description in big-endian numbers, a table of colors, and the rows of pixels.
        var file = File.ReadAllBytes(Path.Combine(folder.FullName, "Xvfb_screen0"));
        int ReadNumber(int index) => BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(index * 4));
        var picture = new SKBitmap(new SKImageInfo(ReadNumber(4), ReadNumber(5), SKColorType.Bgra8888, SKAlphaType.Opaque));
        file.AsSpan(ReadNumber(0) + ReadNumber(19) * 12, picture.ByteCount).CopyTo(picture.GetPixelSpan());
        return picture;
    }

    Process Launch(ProcessStartInfo program)
    {
        foreach (var (name, value) in environment)
            program.Environment[name] = value;
        return Process.Start(program)!;
    }

    static ProcessStartInfo CreateQuietProcess(string program, params string[] arguments) =>
        new(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true };

    public void Dispose()
    {
        foreach (var process in processes)
        {
            if (!process.HasExited)
                process.Kill();
            process.WaitForExit();
        }
        folder.Delete(recursive: true);
    }
}
