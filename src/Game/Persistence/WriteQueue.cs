using System.Buffers;
using System.Collections.Concurrent;

namespace Verdanova.Game;

/// <summary>
/// Files that wait to be written, behind the main thread's back. A file that changes again before its turn is written once, as
/// it is then. The archive's own record (the file without a name) comes after the worlds that it lists.
/// </summary>
sealed class WriteQueue(Action<string, ReadOnlyMemory<byte>> write)
{
    readonly object state = new();
    // Late worlds have megabytes: fresh memory for each save would cost more than writing them down.
    readonly ConcurrentBag<ArrayBufferWriter<byte>> spare = [];
    Dictionary<string, ArrayBufferWriter<byte>> waiting = [];
    bool isWriting, isHeld;

    /// <param name="fill">Writes down what the file is to hold, at once.</param>
    public void Add(string file, Action<ArrayBufferWriter<byte>> fill)
    {
        if (!spare.TryTake(out var content)) content = new();
        content.ResetWrittenCount();
        fill(content);
        lock (state)
        {
            if (waiting.Remove(file, out var older)) spare.Add(older);
            waiting.Add(file, content);
        }
        Go();
    }

    /// <summary>What is added from now on waits for <see cref="Release"/>, and is then written together.</summary>
    public void Hold()
    {
        lock (state) isHeld = true;
    }

    public void Release()
    {
        lock (state) isHeld = false;
        Go();
    }

    /// <summary>Returns when nothing waits any more.</summary>
    public void Finish()
    {
        Release();
        lock (state)
            while (isWriting) Monitor.Wait(state);
    }

    void Go()
    {
        lock (state)
        {
            if (isWriting || isHeld || waiting.Count == 0) return;
            isWriting = true;
        }
        Background.Run(WriteAll);
    }

    void WriteAll()
    {
        while (Take() is { } files)
            foreach (var (file, content) in files.OrderBy(f => f.Key == ""))
            {
                write(file, content.WrittenMemory);
                spare.Add(content);
            }
    }

    Dictionary<string, ArrayBufferWriter<byte>>? Take()
    {
        lock (state)
        {
            if (isHeld || waiting.Count == 0)
            {
                isWriting = false;
                Monitor.PulseAll(state);
                return null;
            }
            var taken = waiting;
            waiting = [];
            return taken;
        }
    }
}
