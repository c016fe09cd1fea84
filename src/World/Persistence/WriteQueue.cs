using System.Buffers;
using System.Collections.Concurrent;

namespace Verdanova.World;

/// <summary>
/// Writes files in the background. If a file changes again before its turn, only the latest version is written. A file that can't
/// be written keeps waiting, and is written together with the next change. The disk therefore never has only a part of what
/// belongs together.
/// </summary>
/// <param name="writeFiles">Writes the given files, and returns the names of those that have to keep waiting.</param>
sealed class WriteQueue(Func<Dictionary<string, ArrayBufferWriter<byte>>, ICollection<string>> writeFiles)
{
    /// <summary>Must be locked whenever any of the fields below is used, except for the spare buffers.</summary>
    readonly object stateLock = new();

    /// <summary>
    /// Buffers that can be used again. The saves of late-game worlds have several megabytes, and allocating new memory for each
    /// save would take longer than filling it.
    /// </summary>
    readonly ConcurrentBag<ArrayBufferWriter<byte>> spareBuffers = [];

    /// <summary>The files of a change that isn't complete yet.</summary>
    readonly Dictionary<string, ArrayBufferWriter<byte>> heldFiles = [];

    /// <summary>The files that can be written next.</summary>
    Dictionary<string, ArrayBufferWriter<byte>> waitingFiles = [];

    /// <summary>The files that are being written now.</summary>
    Dictionary<string, ArrayBufferWriter<byte>> currentFiles = [];

    /// <summary>The number of changes that have begun, but not ended.</summary>
    int openChangeCount;

    /// <summary>
    /// Whether the waiting files should be written. If all of them have already failed, they wait for the next change.
    /// </summary>
    bool isWriteDue;
    bool isWriting;

    /// <summary>Adds a file, and starts to write it unless a change is open.</summary>
    /// <param name="fill">Writes the content of the file to a buffer. Called immediately.</param>
    public void Add(string file, Action<ArrayBufferWriter<byte>> fill)
    {
        if (!spareBuffers.TryTake(out var content))
            content = new();
        content.ResetWrittenCount();
        fill(content);

        lock (stateLock)
        {
            if (openChangeCount > 0)
                AddOrReplace(heldFiles, file, content);
            else
                AddToWaitingFiles(file, content);
        }
        StartWriting();
    }

    /// <summary>
    /// Returns a copy of the latest content of a file that hasn't been written yet. Null if the file isn't in the queue.
    /// </summary>
    public byte[]? Find(string file)
    {
        lock (stateLock)
        {
            var content = heldFiles.GetValueOrDefault(file)
                ?? waitingFiles.GetValueOrDefault(file)
                ?? currentFiles.GetValueOrDefault(file);
            return content?.WrittenSpan.ToArray();
        }
    }

    /// <summary>Removes files from the queue, because they are about to be replaced or deleted in another way.</summary>
    public void Discard(Predicate<string> shouldDiscard)
    {
        Finish();
        lock (stateLock)
        {
            Discard(heldFiles, shouldDiscard);
            Discard(waitingFiles, shouldDiscard);
        }
    }

    /// <summary>
    /// Begins a change. All files that are added before <see cref="EndChange"/> are written together. Changes can be nested.
    /// </summary>
    public void BeginChange()
    {
        lock (stateLock)
            openChangeCount++;
    }

    /// <summary>Ends a change. If it isn't part of another one, its files are written now.</summary>
    public void EndChange()
    {
        lock (stateLock)
        {
            openChangeCount--;
            if (openChangeCount > 0) return;

            foreach (var (file, content) in heldFiles)
                AddToWaitingFiles(file, content);
            heldFiles.Clear();
        }
        StartWriting();
    }

    /// <summary>Waits until nothing is being written anymore. Files of an unfinished change aren't written yet.</summary>
    public void Finish()
    {
        lock (stateLock)
        {
            while (isWriting)
                Monitor.Wait(stateLock);
        }
    }

    /// <summary>
    /// Tries again to write the files that couldn't be written, and waits for them. Returns whether all files have been written.
    /// </summary>
    public bool RetryAndFinish()
    {
        lock (stateLock)
        {
            if (waitingFiles.Count > 0)
                isWriteDue = true;
        }
        StartWriting();
        Finish();
        lock (stateLock)
            return waitingFiles.Count == 0;
    }

    void AddToWaitingFiles(string file, ArrayBufferWriter<byte> content)
    {
        AddOrReplace(waitingFiles, file, content);
        isWriteDue = true;
    }

    void AddOrReplace(Dictionary<string, ArrayBufferWriter<byte>> files, string file, ArrayBufferWriter<byte> content)
    {
        if (files.Remove(file, out var outdatedContent))
            spareBuffers.Add(outdatedContent);
        files.Add(file, content);
    }

    void Discard(Dictionary<string, ArrayBufferWriter<byte>> files, Predicate<string> shouldDiscard)
    {
        var discardedFiles = files.Keys.Where(file => shouldDiscard(file)).ToList();
        foreach (var file in discardedFiles)
        {
            spareBuffers.Add(files[file]);
            files.Remove(file);
        }
    }

    /// <summary>Starts to write in the background, unless that is already happening or there is nothing to write.</summary>
    void StartWriting()
    {
        lock (stateLock)
        {
            if (isWriting || !isWriteDue) return;
            isWriting = true;
        }
        BackgroundTasks.Run(WriteWaitingFiles);
    }

    /// <summary>Writes the waiting files, and then those that have been added in the meantime.</summary>
    void WriteWaitingFiles()
    {
        while (TryTakeWaitingFiles(out var files))
        {
            var unwrittenFiles = writeFiles(files);
            FinishFiles(files, unwrittenFiles);
        }
    }

    /// <summary>Makes the waiting files the current ones. If none are due, this ends the writing instead.</summary>
    bool TryTakeWaitingFiles(out Dictionary<string, ArrayBufferWriter<byte>> files)
    {
        lock (stateLock)
        {
            if (isWriteDue)
            {
                currentFiles = waitingFiles;
                waitingFiles = [];
                isWriteDue = false;
            }
            else
            {
                isWriting = false;
                Monitor.PulseAll(stateLock); // wakes the threads that wait in Finish
            }
            files = currentFiles;
            return isWriting;
        }
    }

    /// <summary>Puts the files that couldn't be written back into the queue, unless it already has newer versions.</summary>
    void FinishFiles(Dictionary<string, ArrayBufferWriter<byte>> files, ICollection<string> unwrittenFiles)
    {
        lock (stateLock)
        {
            foreach (var (file, content) in files)
            {
                var keepsWaiting = unwrittenFiles.Contains(file) && waitingFiles.TryAdd(file, content);
                if (!keepsWaiting)
                    spareBuffers.Add(content);
            }
            currentFiles = [];
        }
    }
}
