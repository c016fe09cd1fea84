namespace Verdanova.World;

/// <summary>
/// The state of a request. The coroutine that waits for the answer and the callback that delivers it share this object.
/// </summary>
public sealed class ReferenceValue<T>
{
    public T? cancelRequested;
    public T? completed;
    public T? success;
    public T? noSaveFiles;
}
