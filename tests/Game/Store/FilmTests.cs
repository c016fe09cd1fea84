using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public class FilmTests : HubTest
{
    [Fact]
    public void The_screen_is_hidden_during_a_film()
    {
        OpenHub(World());
        var canvas = Scenes.Find("Canvas")!;
        RewardVideo.Play();
        HeadlessHost.StepUntil(static () => Scenes.FindComponent<FilmStage>() != null);
        Assert.Equal(0, canvas.Get<CanvasGroup>()!.Alpha);

        Scenes.Load(nameof(StatsPageViewController));
        Step(1);
        Assert.Equal(nameof(GameViewController), Scenes.Active);

        Scenes.FindComponent<RewardVideo>()!.End(false);
        Assert.Equal(1, canvas.Get<CanvasGroup>()!.Alpha);
        Assert.Null(Scenes.FindComponent<FilmStage>());

        Step(1);
        Assert.Equal(nameof(StatsPageViewController), Scenes.Active);
    }

    /// <summary>The film must end first, because it would cover the exit prompt and take its keys.</summary>
    [Fact]
    public void Closing_the_window_ends_the_film_and_shows_the_exit_question()
    {
        var world = World();
        OpenHub(world);
        world.money = 100;
        AppDelegate.startFinished = true;
        world.effects.AddEvent("Costs", Effect.Money, -0.755);
        RewardVideo.Play();
        HeadlessHost.StepUntil(static () => Scenes.FindComponent<FilmStage>() != null);
        Assert.False(AppDelegate.TryQuit());

        Step(2);
        Assert.Equal((1, null), (Scenes.Find("Canvas")!.Get<CanvasGroup>()!.Alpha, Scenes.FindComponent<RewardVideo>()));
        Assert.Equal("ExitPopup", Scenes.FindComponent<RKPopupView>()!.Node.Name);

        Host.PressKey(Key.Escape);
        Step(1);
        Assert.Empty(Notice.Open);
    }

    [Fact]
    public void No_film_is_repeated_before_all_have_been_shown()
    {
        var films = Table.Read<Film>("Films.txt");
        Assert.Equal(films.Count, films.Select(_ => Film.PickNext()).Distinct().Count());
        foreach (var film in films)
        {
            Assert.True(LanguageTables.Has(film.Title), film.Title);
            Assert.All(film.Captions, caption => Assert.InRange(caption.Length, 20, 170));
        }
    }
}
