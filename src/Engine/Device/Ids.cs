using System.Security.Cryptography;

namespace Verdanova.Engine;

/// <summary>
/// Names for what the game creates, never given twice. They come from the system's own randomness: <see cref="SeededRandom"/> is
/// re-seeded and would repeat them.
/// </summary>
public static class Ids
{
    public const string Letters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";

    public static string New(int length = 32) => RandomNumberGenerator.GetString(Letters, length);
}
