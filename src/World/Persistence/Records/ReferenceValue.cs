namespace Verdanova.World;

/// <summary>How a request stands: shared by the routine that waits for it and the callback that answers.</summary>
public sealed class ReferenceValue<T>
{
    public T? cancelRequested;
    public T? completed;
    public T? success;
    public T? noSaveFiles;
}
