using System.Security.Cryptography;

namespace Verdanova.Engine;

/// <summary>
/// Creates unique IDs. They come from the random number generator of the operating system, because <see cref="SeededRandom"/> is
/// reseeded and would repeat them.
/// </summary>
public static class Ids
{
    public const string Letters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";

    public static string New(int length = 32) => RandomNumberGenerator.GetString(Letters, length);
}
