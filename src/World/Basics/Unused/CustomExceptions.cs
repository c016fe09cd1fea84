namespace Verdanova.World;

/// <summary>The exceptions that can occur when the player chooses a picture.</summary>
public static class CustomExceptions
{
    public sealed class FileTooLargeException(string? message = null, Exception? cause = null) : Exception(message, cause);
    public sealed class InvalidImageException(string? message = null, Exception? cause = null) : Exception(message, cause);
    public sealed class InvalidFileLocationException(string? message = null, Exception? cause = null) : Exception(message, cause);
    public sealed class UserCancelledException(string? message = null, Exception? cause = null) : Exception(message, cause);
}
