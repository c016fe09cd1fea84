using System.Text;
using Verdanova.Engine;

namespace Verdanova.Tests;

public class EncryptionTests : GameTest
{
    const string Key = "Verdanova keeps its worlds here.";

    [Fact]
    public void The_encryption_is_compatible_with_existing_files()
    {
        // The encrypted text was made by another program with AES-256-CBC. It has no header or trailer.
        const string text = """{"name":"Ätna"}""";
        const string encrypted = "a232275ac78fe83fdd74b0e8768dafe7b34afd80c59239382135bdd88e710e34";
        Assert.Equal(encrypted, Convert.ToHexStringLower(Encryption.Encrypt(text, Key)!));
        Assert.Equal(text, Encryption.Decrypt(Convert.FromHexString(encrypted), Key));
    }

    [Theory]
    [InlineData("0123456789012345678901234567890123456789", "01234567890123456789012345678901")]
    [InlineData("abcde", "abcdeabcdeabcdeabcdeabcdeabcdeab")]
    [InlineData("Kéy", "K?yK?yK?yK?yK?yK?yK?yK?yK?yK?yK?")]
    public void Any_text_can_be_a_key(string key, string sameKey) =>
        Assert.Equal(Encryption.Encrypt("text", key), Encryption.Encrypt("text", sameKey));

    [Theory]
    [InlineData(1, 16)]
    [InlineData(15, 16)]
    [InlineData(16, 32)]
    public void The_last_block_is_padded(int length, int encrypted) =>
        Assert.Equal(encrypted, Encryption.Encrypt(new string('a', length), Key)!.Length);

    [Fact]
    public void Failures_are_logged_without_the_key()
    {
        Assert.Null(Encryption.Encrypt("", Key));
        Assert.Equal("", Encryption.Decrypt(new byte[15], Key));
        Assert.Equal("", Encryption.Decrypt([], Key));

        Device.Settings.Set("SaveVector", "too short");
        Assert.Null(Encryption.Encrypt("text", Key));

        // Other errors may have been logged before.
        var lines = Log.Recent.Where(static line => line.Level == LogLevel.Error).TakeLast(4).ToArray();
        Assert.All(lines, line => Assert.StartsWith("Error: ", line.Text));
        Assert.DoesNotContain(lines, line => line.Text.Contains(Key) || line.Text.Contains("too short"));
        Assert.Throws<ArgumentNullException>(() => Encryption.Encrypt("text", null!));
    }

    [Fact]
    public void A_byte_order_mark_is_skipped() =>
        Assert.Equal("a", Encryption.Decrypt(Encryption.Encrypt([.. Encoding.UTF8.Preamble, (byte)'a'], Key)!, Key));
}
