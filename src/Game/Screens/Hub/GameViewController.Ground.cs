using System.Collections;

namespace Verdanova.Game;

// Opens the view from the ground, and starts the dream of a green world that the tutorial offers.
public sealed partial class GameViewController
{
    /// <summary>Opens the view from the ground. While it loads, the camera zooms in and the screen fades to black.</summary>
    IEnumerator EnterGroundView()
    {
        const float EndSize = 1.3f, Tolerance = 0.01f, ZoomPerFrame = 0.05f, FadeSpeed = 1.1f;
        SaveViewMode();
        MarkAsSeen(Prompt.PlanetView); // the hint would tell the player how to get to where they have been
        canUseEsc = false;
        var overlay = FadeOverlay.Add(0);
        var groundScene = Scenes.LoadInBackground(GetGroundScene());

        while (overlay.Color.A < 1 || Camera.Main is { Size: > EndSize + Tolerance })
        {
            // The player may have already zoomed in farther.
            if (Camera.Main is { Size: > EndSize } camera)
                camera.Size = float.Lerp(camera.Size, EndSize, ZoomPerFrame);
            FadeOverlay.StepTowards(overlay, FadeSpeed);
            yield return null;
        }
        groundScene.MayStart = true;
    }

    /// <summary>Returns whether every climate value has reached two-thirds of the faction's goal.</summary>
    public bool LaterStage() => HasReached(2 / 3.0);

    /// <summary>Returns whether every climate value has reached one-third of the faction's goal.</summary>
    public bool Metaphase() => HasReached(1 / 3.0);

    /// <summary>Returns whether every climate value has reached a given fraction of the faction's goal.</summary>
    /// <param name="fraction">From 0 to 1.</param>
    bool HasReached(double fraction)
    {
        var world = QVCurrentGame;
        for (var zone = QVFacilityZone.Heat; zone <= QVFacilityZone.Biomass; zone++)
        {
            var goal = world.factionGoalStats(zone, world.factionID);
            // For designed species, biomass is measured as a ratio instead of an amount.
            var isRatio = zone == QVFacilityZone.Biomass && world.isUsingBiospheres;
            var value = isRatio ? world.biomassRatio() * goal : world.valueForZone(zone);
            if (value < goal * fraction) return false;
        }
        return true;
    }

    /// <summary>Returns the name of the scene that matches the current state of the ground.</summary>
    string GetGroundScene()
    {
        var world = QVCurrentGame;
        if (world.oceanTotalRatio() >= 1) return "Flood";
        if (world.iceLevel() >= 1) return "Snow";
        if (world.lavaRatio() >= 1) return "LavaScene";
        if (LaterStage()) return "VisualizationLaterStage";
        return Metaphase() ? "VisualizationMetaphase" : "VisualizationEarlyStage";
    }

    /// <summary>Warns the player that the dream can't be saved. Confirming the warning starts the dream.</summary>
    void ConfirmDream() => new Notice(QVLocalization.stringForKey("reminder"),
        QVLocalization.stringForKey("If you start hibernation, you can't save the progress"))
    {
        Name = "payment",
        IsDismissable = false,
        Yes = new(QVLocalization.stringForKey("Ok"), () => StartCoroutine(StartDream())),
    }.Show();

    /// <summary>Starts the dream of a green world, using a copy of the globe that isn't tied to the real world.</summary>
    IEnumerator StartDream()
    {
        yield return Wait.Seconds(0.2f);
        if (GlobeNode is not { } original) yield break;

        AppDelegate.logTutorialStep(title: null, TutorialStep.WorldViewPlanet);
        QVCurrentGame.SaveChange(); // because the dream ends in the main menu
        screenCanvas.Node.Active = false;
        var copy = CopyGlobe(QVCurrentGame, original);
        original.Active = false;
        copy.Node.Add<NoviceCoursePlanetShow>();
    }

    /// <summary>Adds a copy of the globe that shows the world as it is now, in the same position as the original.</summary>
    static WorldSphere CopyGlobe(QVGame world, Node original)
    {
        var copy = new Node("MarsClone").Add<WorldSphere>();
        copy.isAwakening = true;
        copy.RotationSpeed = 3;
        copy.Create(new(world.planetName, world.gameID)
        {
            Biomass = world.biomassOpacity(),
            BiomassSpread = world.biomassSpread(),
            Water = world.oceanTotalRatio(),
            Ice = 1 - world.iceLevel(),
            Clouds = world.airPressureRatio(),
            Oxygen = world.oxygenRatio(),
            IsRetrograde = world.retrogradeRotation,
        });
        copy.shouldUpdatePlanet = false;
        copy.Resize(original.LocalScale.X);
        copy.planetSphere!.Position = original.Position;
        copy.planetSphere.Rotation = original.Rotation;
        return copy;
    }
}
