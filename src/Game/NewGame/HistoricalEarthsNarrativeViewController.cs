namespace Verdanova.Game;

/// <summary>Tells players what they find on a historical Earth, before the game starts.</summary>
public sealed class HistoricalEarthsNarrativeViewController : WorldScreen
{
    QVTypingText story = null!;

    protected override void Build()
    {
        var world = AppDelegate.currentGame;
        AddGlobe(GlobeX, 0, GlobeScale, globe => NewGame.Populate(globe, world.planetName));
        AddTitle(QVLocalization.stringForKey("Historical Earths"), world.localizedPlanetName(), "");

        story = Node.View("Story", Area).Add<QVTypingText>();
        UIKit.setToRect(new(Margin, 118, TextWidth, 210), story.Node);
        UIKit.setLabelFont(story, "Montserrat-Light");
        story.Size = 14;
        story.LineSpacing = 1.15f;
        story.Color = Color.White;
        story.Alignment = Alignment.UpperLeft;
        story.fullString = WorldGuide.DescribeArrival(world.planetName);

        AddButton(QVLocalization.stringForKey("Begin Game"), new(Margin, Height - 58, 140, 34), Continue);
        UIKit.AddCloseButton(Area, GoBack);
    }

    /// <summary>
    /// Returns to the game details. The prepared world is replaced with a new one, because the player can still change
    /// everything.
    /// </summary>
    protected override void GoBack()
    {
        NewGame.ChooseFaction(NewGame.faction);
        Scenes.Load(nameof(NewGameDetailsViewController));
    }

    /// <summary>Shows the rest of the story if it is still being typed. Otherwise, starts the game.</summary>
    void Continue()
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
