using System.Collections;

namespace Verdanova.Game;

// The way down to the ground, and the guide's last lesson.
public sealed partial class GameViewController
{
    /// <summary>The eye comes closer while it gets dark. Meanwhile the ground is painted.</summary>
    public IEnumerator ShowContent()
    {
        const float Near = 1.3f;
        ComeBackToThisView();
        canUseEsc = false;
        var curtain = Curtain.Hang(0);
        var load = Scenes.LoadInBackground(GroundScene());
        while (curtain.Color.A < 1 || Camera.Main is { Size: > Near + 0.01f })
        {
            if (Camera.Main is { Size: > Near } eye) eye.Size = float.Lerp(eye.Size, Near, 0.05f); // the player may have come closer
            Curtain.Move(curtain, 1.1f);
            yield return null;
        }
        load.MayStart = true;
    }

    /// <summary>Two thirds of all that the faction wants have been reached.</summary>
    public bool LaterStage() => HasReached(2 / 3.0);

    /// <summary>One third of it.</summary>
    public bool Metaphase() => HasReached(1 / 3.0);

    bool HasReached(double part)
    {
        var world = QVCurrentGame!;
        for (var zone = QVFacilityZone.Heat; zone <= QVFacilityZone.Biomass; zone++)
        {
            var goal = world.factionGoalStats(zone, world.factionID);
            var value = zone == QVFacilityZone.Biomass && world.isUsingBiospheres ? world.biomassRatio() * goal : world.valueForZone(zone);
            if (value < goal * part) return false;
        }
        return true;
    }

    string GroundScene()
    {
        var world = QVCurrentGame!;
        return world.oceanTotalRatio() >= 1 ? "Flood"
            : world.iceLevel() >= 1 ? "Snow"
            : world.lavaRatio() >= 1 ? "LavaScene"
            : LaterStage() ? "VisualizationLaterStage"
            : Metaphase() ? "VisualizationMetaphase" : "VisualizationEarlyStage";
    }

    /// <summary>Some steps of the tutorial say nothing. The first one waits until there is something to see on the world.</summary>
    void PassSilentSteps()
    {
        var step = QVCurrentGame!.tutorialStep;
        if (step == TutorialStep.TravelFar || step == TutorialStep.ViewPlanet && Metaphase()) AppDelegate.logTutorialStep(null, step);
    }

    /// <summary>Offers a look at what the world could become.</summary>
    void OfferDream() => AppDelegate.showTutorialStep(TutorialStep.WorldViewPlanet, "WorldViewPlanet",
        ["Tutorial: at the window", "Tutorial: a third of the way", "Tutorial: worlds take their time", "Tutorial: a free berth"],
        ShowPopul, FramePosition.BottomRight);

    public void ShowPopul() => new Notice(QVLocalization.stringForKey("reminder"),
        QVLocalization.stringForKey("If you start hibernation, you can't save the progress"))
    {
        Name = "payment",
        IsDismissable = false,
        Yes = new(QVLocalization.stringForKey("Ok"), () => StartRoutine(GreenPlanet())),
    }.Show();

    /// <summary>The globe in view gives way to another one like it, which is free to change.</summary>
    public IEnumerator GreenPlanet()
    {
        yield return Wait.Seconds(0.2f);
        if (!worldSphere.Exists() || !worldSphere.planetSphere.Exists()) yield break;
        AppDelegate.logTutorialStep(null, TutorialStep.WorldViewPlanet);
        QVCurrentGame!.saveGame(false); // who wakes up has left it
        screenCanvas!.Node.Active = false;
        var (globe, world) = (new Node("MarsClone").Add<WorldSphere>(), QVCurrentGame!);
        (globe.isAwakening, globe.RotationSpeed) = (true, 3);
        globe.Populate(world.planetName, world.biomassOpacity(), world.biomassSpread(), world.oceanTotalRatio(), 1 - world.iceLevel(),
            world.airPressureRatio(), world.oxygenRatio(), 0, 0, [], [], world.retrogradeRotation, useCaching: false, world.gameID);
        globe.shouldUpdatePlanet = false;
        globe.Resize(worldSphere.planetSphere.LocalScale.X);
        (globe.planetSphere!.Position, globe.planetSphere.Rotation) = (worldSphere.planetSphere.Position, worldSphere.planetSphere.Rotation);
        worldSphere.planetSphere.Active = false;
        globe.Node.Add<NoviceCoursePlanetShow>();
    }
}
