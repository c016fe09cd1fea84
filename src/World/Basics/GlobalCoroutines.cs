using System.Collections;

namespace Verdanova.World;

/// <summary>Runs coroutines that don't belong to any screen. They continue when the screen changes.</summary>
public sealed class GlobalCoroutines : Component
{
    static GlobalCoroutines? instance;

    static GlobalCoroutines Instance => instance.Exists()
        ? instance
        : instance = new Node(nameof(GlobalCoroutines)) { SurvivesSceneChanges = true }.Add<GlobalCoroutines>();

    public static Coroutine Start(IEnumerator routine) => Instance.StartCoroutine(routine);
}
