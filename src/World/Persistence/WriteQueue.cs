using System.Buffers;
using System.Collections.Concurrent;

namespace Verdanova.World;

/// <summary>
/// Files that wait to be written, behind the main thread's back. A file that changes again before its turn is written once, as it
/// is then. What can't be written waits on, and goes with the next change: so the disk never has a part of what belongs together.
/// </summary>
/// <param name="write">Gets all that waits, and returns which of it has to wait on.</param>
sealed class WriteQueue(Func<Dictionary<string, ArrayBufferWriter<byte>>, ICollection<string>> write)
{
    readonly object state = new();
    // Late worlds have megabytes: fresh memory for each save would cost more than writing them down.
    readonly ConcurrentBag<ArrayBufferWriter<byte>> spare = [];
    // Of a change that is being made, what waits to be written, and what is being written.
    readonly Dictionary<string, ArrayBufferWriter<byte>> held = [];
    Dictionary<string, ArrayBufferWriter<byte>> waiting = [], taken = [];
    bool isWriting, hasNews;
    int changes;

    /// <param name="fill">Writes down what the file is to hold, at once.</param>
    public void Add(string file, Action<ArrayBufferWriter<byte>> fill)
    {
        if (!spare.TryTake(out var content)) content = new();
        content.ResetWrittenCount();
        fill(content);
        lock (state) Put(file, content, changes > 0 ? held : waiting);
        Go();
    }

    /// <summary>What a file will hold, if it has not been written yet.</summary>
    public byte[]? Find(string file)
    {
        lock (state)
            return (held.GetValueOrDefault(file) ?? waiting.GetValueOrDefault(file) ?? taken.GetValueOrDefault(file))?.WrittenSpan.ToArray();
    }

    /// <summary>Others replace these files, or take them away.</summary>
    public void Discard(Predicate<string> isMeant)
    {
        Finish();
        lock (state)
            foreach (var files in (Dictionary<string, ArrayBufferWriter<byte>>[])[held, waiting])
                foreach (var file in files.Keys.Where(file => isMeant(file)).ToList())
                    if (files.Remove(file, out var content)) spare.Add(content);
    }

    /// <summary>What is added from now on waits for <see cref="Release"/>, and is then written together. Changes may have parts.</summary>
    public void Hold()
    {
        lock (state) changes++;
    }

    public void Release()
    {
        lock (state)
        {
            if (--changes > 0) return;
            foreach (var (file, content) in held) Put(file, content, waiting);
            held.Clear();
        }
        Go();
    }

    /// <summary>Returns when nothing is written any more. What belongs to a change that is still being made waits.</summary>
    public void Finish()
    {
        lock (state)
            while (isWriting) Monitor.Wait(state);
    }

    /// <summary>The same, after another try at what could not be written. Returns whether all of it is there now.</summary>
    public bool RetryAndFinish()
    {
        lock (state) hasNews |= waiting.Count > 0;
        Go();
        Finish();
        lock (state) return waiting.Count == 0;
    }

    void Put(string file, ArrayBufferWriter<byte> content, Dictionary<string, ArrayBufferWriter<byte>> among)
    {
        if (among.Remove(file, out var older)) spare.Add(older);
        among.Add(file, content);
        hasNews |= among == waiting;
    }

    void Go()
    {
        lock (state)
        {
            if (isWriting || !hasNews) return;
            isWriting = true;
        }
        BackgroundTasks.Run(WriteAll);
    }

    void WriteAll()
    {
        while (Take())
        {
            var left = write(taken);
            lock (state)
            {
                foreach (var (file, content) in taken)
                    if (!left.Contains(file) || !waiting.TryAdd(file, content)) spare.Add(content);
                taken = [];
            }
        }
    }

    /// <summary>What could not be written is no reason to go on.</summary>
    bool Take()
    {
        lock (state)
        {
            isWriting = hasNews;
            if (isWriting) (taken, waiting, hasNews) = (waiting, [], false);
            else Monitor.PulseAll(state);
            return isWriting;
        }
    }
}
