using Verdanova.Engine;
using Verdanova.Game;
using Verdanova.Look;

namespace Verdanova.Tests;

public sealed class SituationTests
{
    /// <summary>All in English, and in turn with the longest words and with another script.</summary>
    public static IEnumerable<object[]> Cases => Situations.All.Keys.SelectMany((name, i) =>
        (object[][])[[name, "English"], [name, i % 2 == 0 ? "German" : "Japanese"]]);

    [Theory, MemberData(nameof(Cases))]
    public void Every_situation_can_be_seen(string name, string language)
    {
        var errors = new List<string>();
        void Listen(LogLevel level, string text)
        {
            if (level == LogLevel.Error) errors.Add(text);
        }

        Log.Written += Listen;
        try
        {
            // Small ones: what can fail does not depend on the number of pixels, but the time does.
            using var host = Situations.Enter(name, 320, 180, language);
            if (language != "English" && Scenes.All<Label>().Count == 0) return; // without words, one will do
            if (language == "English") host.Picture().Dispose();
            Screen.Resize(480, 270);
            host.Step(0.2);
            host.Picture().Dispose();
        }
        finally
        {
            Log.Written -= Listen;
        }
        Assert.Empty(errors);
    }

    [Fact]
    public void A_flare_is_over_soon()
    {
        using var host = Situations.Enter("flare");
        Assert.Equal(2, Scenes.All<QVFlare>().Count);
        host.Step(0.3);
        Assert.Empty(Scenes.All<QVFlare>());
    }
}
