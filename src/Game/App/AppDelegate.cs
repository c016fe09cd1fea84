using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// The application: the world in play and what lives across all screens. There is one, so its state is static; the object is
/// there to run what must outlive a screen.
/// </summary>
public sealed partial class AppDelegate : Component
{
    static AppDelegate? instance;

    /// <summary>Never missing: a blank world (without a planet's name) stands in until one is chosen.</summary>
    public static QVGame currentGame = new();

    public static AdManager adManager = new();

    /// <summary>False while the money earned in the player's absence waits to be collected.</summary>
    public static bool hasPassedWelcomeBack = true;

    /// <summary>The notice about that money while the player is in the store for it, and what shows it again afterwards.</summary>
    public static Notice? advancedWelcombackPopup;
    public static Action? advancedWelcomBackAction;
    public static bool startFinished;

    /// <summary>Whether the archive logs what it could not do.</summary>
    public static bool saveErrorDebugStatements;

    public static AppDelegate Instance => instance.Exists()
        ? instance
        : instance = new Node(nameof(AppDelegate)) { SurvivesSceneChanges = true }.Add<AppDelegate>();

    public static void StartChildCoroutine(IEnumerator routine) => Instance.StartRoutine(routine);

    public static bool HasInternetConnection() => Device.IsOnline;

    public static bool hasCompletedTutorial() => currentGame.planetName == "" || currentGame.tutorialStep > TutorialStep.GoodLuck;

    public static bool hasAchievedVictoryOnWorld(string planetName, QVFaction faction) =>
        QVArchiver.VictoryHistory().HasAchievedVictoryOnWorld(planetName, faction);

    public static void LoadNextScene(bool softRefresh, bool savePreviousGame) => throw new NotImplementedException();

    public static void HandleFatalErrorAndStartNewGame() => throw new NotImplementedException();
}
