using System.Numerics;

namespace Verdanova.Game;

public static partial class Extension_Transform
{
    /// <summary>The active components of a kind whose objects are at most so far away in the world.</summary>
    public static List<T> FindObjectsWithinProximity<T>(this Node transform, float proximity) where T : Component =>
        Scenes.FindComponents<T>().FindAll(component => Vector3.Distance(component.Node.Position, transform.Position) <= proximity);
}
