namespace Verdanova.Game;

/// <summary>What the player finds when he arrives in an age of the Earth. Then the game begins.</summary>
public sealed class HistoricalEarthsNarrativeViewController : WorldScreen
{
    QVTypingText story = null!;

    protected override void Build()
    {
        var world = AppDelegate.currentGame;
        AddGlobe(0.78f, 0, 1.5f, globe => NewGame.Populate(globe, world.planetName));
        AddTitle(QVLocalization.stringForKey("Historical Earths"), world.localizedPlanetName(), "");
        story = Node.View("Story", Area).Add<QVTypingText>();
        UIKit.setToRect(new(Margin, 118, TextWidth, 210), story.Node);
        UIKit.setLabelFont(story, "Montserrat-Light");
        (story.Size, story.LineSpacing, story.Color, story.Alignment) = (14, 1.15f, Color.White, Alignment.UpperLeft);
        story.fullString = WorldGuide.Arrival(world.planetName);
        AddButton(QVLocalization.stringForKey("Begin Game"), new(Margin, Height - 58, 140, 34), GoOn);
        UIKit.AddCloseButton(Area, GoBack);
    }

    /// <summary>Nothing has begun yet.</summary>
    protected override void GoBack()
    {
        NewGame.Choose(NewGame.faction);
        Scenes.Load(nameof(NewGameDetailsViewController));
    }

    /// <summary>Who is in a hurry gets the whole text first.</summary>
    void GoOn()
    {
        if (story.shouldType && !story.HasCompleted())
        {
            story.CompleteNow();
            return;
        }
        Scenes.Load(nameof(GameViewController));
        NewGame.ShowIntroNotice(AppDelegate.currentGame);
    }
}
