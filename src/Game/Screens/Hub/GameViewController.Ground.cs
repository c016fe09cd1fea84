using System.Collections;

namespace Verdanova.Game;

// Opens the view from the ground, and the dream of a green world that the tutorial offers.
public sealed partial class GameViewController
{
    /// <summary>Zooms in and fades to black, while the view from the ground loads in the background.</summary>
    public IEnumerator ShowContent()
    {
        const float Near = 1.3f;
        SaveViewMode();
        canUseEsc = false;
        var curtain = FadeOverlay.Add(0);
        var load = Scenes.LoadInBackground(GroundScene());
        while (curtain.Color.A < 1 || Camera.Main is { Size: > Near + 0.01f })
        {
            // The player may already have zoomed in further.
            if (Camera.Main is { Size: > Near } eye) eye.Size = float.Lerp(eye.Size, Near, 0.05f);
            FadeOverlay.StepTowards(curtain, 1.1f);
            yield return null;
        }
        load.MayStart = true;
    }

    /// <summary>Whether the planet has reached at least two thirds of each value that the faction wants.</summary>
    public bool LaterStage() => HasReached(2 / 3.0);

    /// <summary>Whether the planet has reached at least one third of each value that the faction wants.</summary>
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

    /// <summary>
    /// Skips the tutorial steps that have no message. The first of them, <see cref="TutorialStep.ViewPlanet"/>, waits until there
    /// is something to see on the planet.
    /// </summary>
    void PassSilentSteps()
    {
        var step = QVCurrentGame!.tutorialStep;
        if (step == TutorialStep.TravelFar || step == TutorialStep.ViewPlanet && Metaphase()) AppDelegate.logTutorialStep(null, step);
    }

    /// <summary>Shows the tutorial step that offers a dream of what the world could become.</summary>
    void OfferTerraformingPreview() => AppDelegate.showTutorialStep(TutorialStep.WorldViewPlanet, "WorldViewPlanet",
        ["Tutorial: at the window", "Tutorial: a third of the way", "Tutorial: worlds take their time", "Tutorial: a free berth"],
        ShowPopul, FramePosition.BottomRight);

    public void ShowPopul() => new Notice(QVLocalization.stringForKey("reminder"),
        QVLocalization.stringForKey("If you start hibernation, you can't save the progress"))
    {
        Name = "payment",
        IsDismissable = false,
        Yes = new(QVLocalization.stringForKey("Ok"), () => StartCoroutine(GreenPlanet())),
    }.Show();

    /// <summary>Starts the dream of a green world, with a copy of the globe that doesn't follow the real world.</summary>
    public IEnumerator GreenPlanet()
    {
        yield return Wait.Seconds(0.2f);
        if (!worldSphere.Exists() || !worldSphere.planetSphere.Exists()) yield break;
        AppDelegate.logTutorialStep(null, TutorialStep.WorldViewPlanet);
        QVCurrentGame!.saveGame(false); // the dream leads out of this world, to the main menu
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
