using System.Buffers.Binary;
using System.Diagnostics;
using SkiaSharp;

namespace Verdanova.Look;

/// <summary>A screen that nobody sees, with windows, a mouse and a keyboard like any other.</summary>
public sealed class VirtualScreen : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("verdanova-screen");
    readonly Stack<Process> running = [];

    /// <summary>What a program has to be told to find its way here.</summary>
    readonly Dictionary<string, string> surroundings;

    public VirtualScreen(int width, int height)
    {
        surroundings = new()
        {
            ["SDL_AUDIO_DRIVER"] = "dummy",
            ["LANG"] = "en_US.UTF-8", // as everything else that tests look at
            ["XDG_DATA_HOME"] = folder.FullName, // the worlds of whoever tests here are left alone
        };
        var server = Start(Quiet("Xvfb", "-displayfd", "1", "-screen", "0", $"{width}x{height}x24", "-fbdir", folder.FullName));
        surroundings["DISPLAY"] = ":" + server.StandardOutput.ReadLine();
        Start(Quiet("jwm"));
    }

    /// <summary>Starts a program that ends with the screen at the latest.</summary>
    public Process Start(ProcessStartInfo program)
    {
        var process = Launch(program);
        running.Push(process);
        return process;
    }

    /// <summary>Moves the mouse, clicks, types: what xdotool can do.</summary>
    public string Do(params string[] hands)
    {
        using var process = Launch(Quiet("xdotool", hands));
        return process.StandardOutput.ReadToEnd();
    }

    public SKBitmap Picture()
    {
        // The server keeps its picture in a file: big-endian numbers that describe it, a table of colours, and the rows.
        var file = File.ReadAllBytes(Path.Combine(folder.FullName, "Xvfb_screen0"));
        int Number(int i) => BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(i * 4));
        var picture = new SKBitmap(new SKImageInfo(Number(4), Number(5), SKColorType.Bgra8888, SKAlphaType.Opaque));
        file.AsSpan(Number(0) + Number(19) * 12, picture.ByteCount).CopyTo(picture.GetPixelSpan());
        return picture;
    }

    Process Launch(ProcessStartInfo program)
    {
        foreach (var (name, value) in surroundings) program.Environment[name] = value;
        return Process.Start(program)!;
    }

    static ProcessStartInfo Quiet(string program, params string[] arguments) =>
        new(program, arguments) { RedirectStandardOutput = true, RedirectStandardError = true };

    public void Dispose()
    {
        foreach (var process in running)
        {
            if (!process.HasExited) process.Kill();
            process.WaitForExit();
        }
        folder.Delete(recursive: true);
    }
}
