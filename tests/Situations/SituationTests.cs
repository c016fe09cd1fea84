using Verdanova.Engine;
using Verdanova.Game;
using Verdanova.Look;

namespace Verdanova.Tests;

public sealed class SituationTests
{
    /// <summary>All in English on the highest screen, and on the lowest one in turn with the longest words and with another script.</summary>
    public static IEnumerable<object[]> Cases => Situations.All.Keys.SelectMany((name, i) =>
        (object[][])[[name, "English", 120], [name, i % 2 == 0 ? "German" : "Japanese", 200]]);

    [Theory, MemberData(nameof(Cases))]
    public void Every_situation_can_be_seen(string name, string language, int width)
    {
        using var complaints = new Complaints();
        // Small ones: what can fail does not depend on the number of pixels, but the time does.
        using var host = Situations.Enter(name, width, 90, language);
        if (language != "English" && Scenes.FindComponents<Label>().Count == 0) return; // without words, one will do
        if (language == "English") host.TakeScreenshot().Dispose();
        // What is only there to be looked at may be larger than the screen, and after the opening the controls have yet to come.
        if (Scenes.Active != "" && !name.StartsWith("opening", StringComparison.Ordinal))
            complaints.All.AddRange(Scenes.FindComponents<Control>().Where(IsOutOfReach).Select(control => $"{control.Node.Name} is out of reach."));
        complaints.All.AddRange(Scenes.FindComponents<TitledPopup>().Where(IsCutOff).Select(static popup => $"The end of '{popup.summaryLabel.Text}' is out of view."));
        Screen.Resize(240, 135);
        host.Step(0.2);
        host.TakeScreenshot().Dispose();
        complaints.AssertNone();
    }

    /// <summary>Few look for more below a text that fills its popup.</summary>
    static bool IsCutOff(TitledPopup popup) => popup.scrollView.Exists() && popup.scrollView.Get<ScrollView>()!.ScrollableSize.Y > 1;

    /// <summary>A button that one can see, but for the edge of the screen. Lists can be scrolled.</summary>
    static bool IsOutOfReach(Control control)
    {
        for (var node = control.Node; node != null; node = node.Parent)
            if (node.Get<ScrollView>() != null || node.Get<CanvasGroup>() is { IsHitTestVisible: false }) return false;
        var place = HeadlessHost.CenterOf(control.Node) / Screen.Size;
        return control.CanInteract && (place.X is < 0 or > 1 || place.Y is < 0 or > 1);
    }

    [Fact]
    public void A_flare_is_over_soon()
    {
        using var host = Situations.Enter("flare");
        Assert.Equal(2, Scenes.FindComponents<QVFlare>().Count);
        host.Step(0.3);
        Assert.Empty(Scenes.FindComponents<QVFlare>());
    }
}
