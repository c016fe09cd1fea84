using System.Runtime.CompilerServices;
using Xunit.Abstractions;
using Xunit.Sdk;

namespace Verdanova.Tests;

/// <summary>Writes messages to the output of a test run, even if no test fails.</summary>
public sealed class TestNotes(IMessageSink runner)
{
    /// <param name="details">Lines that are only written to out/notes.txt.</param>
    public void Write(string note, IEnumerable<string> details)
    {
        var folder = Directory.CreateDirectory(Path.Combine(Path.GetDirectoryName(GetSourcePath())!, "../../out"));
        File.WriteAllLines(Path.Combine(folder.FullName, "notes.txt"), details);
        WriteMessage($"{note}\n(all in out/notes.txt)");
    }

    static string GetSourcePath([CallerFilePath] string here = "") => here;

    public void WriteMessage(string note) => runner.OnMessage(new DiagnosticMessage(note));
}
