using System.Collections;

namespace Verdanova.Game;

/// <summary>Runs what belongs to no screen and outlives them all.</summary>
public sealed class Errands : Component
{
    static Errands? instance;

    static Errands Instance => instance.Exists()
        ? instance
        : instance = new Node(nameof(Errands)) { SurvivesSceneChanges = true }.Add<Errands>();

    public static Routine Start(IEnumerator routine) => Instance.StartRoutine(routine);
}
