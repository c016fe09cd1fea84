using System.Globalization;

namespace Verdanova.Engine.Tests;

public sealed class DeviceTests : IDisposable
{
    readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData("https://example.org/a?b=c d", "https://example.org/a?b=c%20d")]
    [InlineData("http://example.org", "http://example.org/")]
    [InlineData("mailto:help@example.org?subject=Mars", "mailto:help@example.org?subject=Mars")]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("/etc/passwd", null)]
    [InlineData("example.org/token-4711", null)]
    [InlineData("javascript:alert('token-4711')", null)]
    [InlineData("", null)]
    public void Only_web_and_mail_addresses_are_opened(string address, string? opened)
    {
        Device.OpenUrl(address);
        Assert.Equal(opened, Device.Platform.OpenedUrl?.AbsoluteUri);
        Assert.DoesNotContain(Log.Recent, line => line.Text.Contains("4711"));
    }

    [Theory]
    [InlineData("pt-BR", "pt")]
    [InlineData("zh-TW", "zh-Hant")]
    [InlineData("zh-HK", "zh-Hant")]
    [InlineData("zh-CN", "zh-Hans")]
    [InlineData("zh", "zh-Hans")]
    [InlineData("", "en")]
    [InlineData("no such language", "en")]
    public void The_system_language_is_reported_without_its_country(string tag, string language)
    {
        Device.Platform.Language = tag;
        Assert.Equal(language, Device.Language);
    }

    [Fact]
    public void Every_thread_uses_the_invariant_culture()
    {
        var results = new List<string>();
        var thread = new Thread(() => results.Add($"{1234.5} {CultureInfo.CurrentCulture.Name}"));
        thread.Start();
        thread.Join();
        Assert.Equal(["1234.5 "], results);
        // Checks that the data of other cultures is available.
        Assert.Equal("1.234,5", 1234.5.ToString("N1", CultureInfo.GetCultureInfo("de")));
    }

    [Fact]
    public void The_players_documents_arent_in_the_games_data_folder()
    {
        using var platform = new SystemPlatform();
        Assert.False(platform.DocumentsFolder.StartsWith(platform.DataFolder));
    }

    [Fact]
    public void A_test_host_deletes_its_files()
    {
        var folder = Device.DataFolder;
        Device.Settings.Set("a", 1);
        Loop.Quit();
        Assert.True(File.Exists(Path.Combine(folder, "settings.json")));
        host.Dispose();
        Assert.False(Directory.Exists(folder));
    }
}
