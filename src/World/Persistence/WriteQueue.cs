using System.Buffers;
using System.Collections.Concurrent;

namespace Verdanova.World;

/// <summary>
/// Writes files in the background. If a file changes again before its turn, only the latest version is written. A file that can't
/// be written keeps waiting, and is written together with the next change. The disk therefore never has only a part of what
/// belongs together.
/// </summary>
/// <param name="write">Writes all waiting files. Returns those that have to keep waiting.</param>
sealed class WriteQueue(Func<Dictionary<string, ArrayBufferWriter<byte>>, ICollection<string>> write)
{
    readonly object state = new();
    // Buffers that can be used again. The saves of late-game worlds have several megabytes, and allocating new memory for each
    // save would take longer than filling it.
    readonly ConcurrentBag<ArrayBufferWriter<byte>> spare = [];
    // The files of a change that is still being made.
    readonly Dictionary<string, ArrayBufferWriter<byte>> held = [];
    // The files that are waiting to be written, and those that are being written now.
    Dictionary<string, ArrayBufferWriter<byte>> waiting = [], taken = [];
    bool isWriting, hasNews;
    int changes;

    /// <param name="fill">Writes the content of the file to a buffer. Called immediately.</param>
    public void Add(string file, Action<ArrayBufferWriter<byte>> fill)
    {
        if (!spare.TryTake(out var content)) content = new();
        content.ResetWrittenCount();
        fill(content);
        lock (state) Put(file, content, changes > 0 ? held : waiting);
        Go();
    }

    /// <summary>Returns the content of a file that is still waiting to be written. Null if the file isn't in the queue.</summary>
    public byte[]? Find(string file)
    {
        lock (state)
            return (held.GetValueOrDefault(file) ?? waiting.GetValueOrDefault(file) ?? taken.GetValueOrDefault(file))?.WrittenSpan.ToArray();
    }

    /// <summary>Removes files from the queue, because they are about to be replaced or deleted in another way.</summary>
    public void Discard(Predicate<string> isMeant)
    {
        Finish();
        lock (state)
            foreach (var files in (Dictionary<string, ArrayBufferWriter<byte>>[])[held, waiting])
                foreach (var file in files.Keys.Where(file => isMeant(file)).ToList())
                    if (files.Remove(file, out var content)) spare.Add(content);
    }

    /// <summary>
    /// Starts a change. All files that are added before <see cref="Release"/> are written together. Changes can be nested.
    /// </summary>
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

    /// <summary>Waits until nothing is being written anymore. Files of an unfinished change aren't written yet.</summary>
    public void Finish()
    {
        lock (state)
            while (isWriting) Monitor.Wait(state);
    }

    /// <summary>
    /// Tries again to write the files that couldn't be written, and waits for them. Returns whether all files have been written.
    /// </summary>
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

    /// <summary>
    /// Takes all waiting files if there are new ones, and returns whether there were any. Files that couldn't be written aren't
    /// tried again on their own.
    /// </summary>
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
