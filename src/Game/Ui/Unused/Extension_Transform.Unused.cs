using System.Numerics;

namespace Verdanova.Game;

public static partial class Extension_Transform
{
    /// <summary>
    /// Returns the active components of a type whose objects are within a distance of this object, in world units.
    /// </summary>
    public static List<T> FindObjectsWithinProximity<T>(this Node transform, float proximity) where T : Component =>
        Scenes.FindComponents<T>()
        .FindAll(component => Vector3.Distance(component.Node.Position, transform.Position) <= proximity);
}
