using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;
using Verdanova.Look;
using Verdanova.World;

namespace Verdanova.Tests;

public sealed class SituationTests
{
    /// <summary>
    /// Each situation is tested twice: in English on a 4:3 screen, and in German or Japanese on a 20:9 screen. German has the
    /// longest words, and Japanese uses another script.
    /// </summary>
    public static IEnumerable<object[]> Cases => Situations.All.Keys.SelectMany((name, i) =>
        (object[][])[[name, "English", 120], [name, i % 2 == 0 ? "German" : "Japanese", 200]]);

    [Theory, MemberData(nameof(Cases))]
    public void Every_situation_opens_without_errors(string name, string language, int width)
    {
        using var log = new LogRecorder();
        var problems = new List<string>();
        // The screens are small to save time. What can go wrong doesn't depend on the number of pixels.
        using var host = Situations.Enter(name, width, 90, language);
        if (language != "English" && Scenes.FindComponents<Label>().Count == 0) return; // without texts, one language is enough

        if (language == "English")
            host.TakeScreenshot().Dispose();

        // Samples that aren't screens of the game may be larger than the screen. During the opening,
        // the controls are still outside the screen.
        if (Scenes.Active != "" && !name.StartsWith("opening", StringComparison.Ordinal))
            problems.AddRange(Scenes.FindComponents<Control>().Where(IsOffScreen)
                .Select(control => $"{control.Node.Name} isn't completely on the screen."));
        problems.AddRange(Scenes.FindComponents<TitledPopup>().Where(NeedsScrolling)
            .Select(static popup => $"The end of '{popup.summaryLabel.Text}' is out of view."));
        problems.AddRange(Scenes.FindComponents<Label>().Where(IsCovered)
            .Select(static label => $"The text '{label.Text}' is behind a picture."));

        Screen.Resize(240, 135);
        host.Step(0.2);
        host.TakeScreenshot().Dispose();
        if (FindQuestionAboutPlace() is { } question && TryToPayForLostPlace(question))
            problems.Add("The player pays for a place that was lost while they were asked about it.");
        problems.AddRange(log.Errors);
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    /// <summary>Returns the question that the player is being asked about a place, or null if there is none.</summary>
    internal static Notice? FindQuestionAboutPlace()
    {
        // These screens also sell what doesn't need a place.
        string[] otherScreens = [nameof(GameViewController), nameof(WorldkillersViewController), nameof(StorePageViewController)];
        if (otherScreens.Contains(Scenes.Active)) return null;

        return Notice.Open.LastOrDefault() is { Yes.IsPossible: true } question ? question : null;
    }

    /// <summary>Destroys all places, and then answers a question with "yes". Returns whether the player has paid.</summary>
    internal static bool TryToPayForLostPlace(Notice question)
    {
        var world = QVGame.Current;
        var player = QVArchiver.LoadAll();
        world.cities.Clear();
        world.outposts.Clear();
        world.natives.villages.Clear();
        var (money, points) = (world.money, player.op);
        question.Choose(question.Yes);
        return world.money < money || player.op < points;
    }

    /// <summary>
    /// Returns whether the text of a popup has to be scrolled. If a text fills its popup, few players would look for more below.
    /// </summary>
    static bool NeedsScrolling(TitledPopup popup) =>
        popup.scrollView.Exists() && popup.scrollView.Get<ScrollView>()!.ScrollableSize.Y > 1;

    /// <summary>
    /// Returns whether most of a text is behind a picture in the same view, such as a card's note behind the card's picture.
    /// </summary>
    static bool IsCovered(Label label)
    {
        if (label.Text == "" || label.Node.Parent is not { } parent) return false;

        const int PointCount = 9;
        var box = label.Node.Box;
        var points = Enumerable.Range(0, PointCount).Select(i => GetPointOnText((i + 0.5f) / PointCount)).ToList();
        return parent.Children.Skip(label.Node.SiblingIndex + 1).Any(view =>
            view.Get<Image>() is { IsActive: true, Sprite: not null, Style: ImageStyle.Simple } picture
            && points.Count(point => Covers(picture, point)) > PointCount / 2);

        // Returns the point on the screen where the text is closest to a point in the middle row of its view.
        Vector2 GetPointOnText(float x) =>
            box.ToScreen(label.GetCaretRect(label.GetCaretIndexAt(new(x * box.Width, box.Height / 2))).Center);

        static bool Covers(Image picture, Vector2 point)
        {
            var pointInPicture = picture.Node.Box.FromScreen(point);
            return picture.Node.Box.Contains(pointInPicture) && picture.AlphaAt(pointInPicture) > 0.9f;
        }
    }

    /// <summary>
    /// Returns whether a control isn't completely on the screen. Controls in lists don't count, because the player can scroll to
    /// them.
    /// </summary>
    static bool IsOffScreen(Control control)
    {
        for (var node = control.Node; node != null; node = node.Parent)
        {
            if (node.Get<ScrollView>() != null || node.Get<CanvasGroup>() is { IsHitTestVisible: false }) return false;
        }
        const float Tolerance = 0.1f; // in pixels, for rounding errors
        var screen = new Rect(-Tolerance, -Tolerance, Screen.Width + 2 * Tolerance, Screen.Height + 2 * Tolerance);
        var box = control.Node.Box;
        var isOnScreen = screen.Contains(box.ToScreen(Vector2.Zero)) && screen.Contains(box.ToScreen(box.Size));
        return control.CanInteract && !isOnScreen;
    }

    [Fact]
    public void A_flare_disappears_soon()
    {
        using var host = Situations.Enter("flare");
        Assert.Equal(2, Scenes.FindComponents<QVFlare>().Count);
        host.Step(0.3);
        Assert.Empty(Scenes.FindComponents<QVFlare>());
    }
}
