using System.Collections;
using System.Runtime.CompilerServices;

namespace Verdanova.Game;

public static partial class ViewExtensions
{
    sealed record Flash(Coroutine Fade, Color Original);

    // They run beyond screens, so that they end well whatever becomes of these.
    static readonly ConditionalWeakTable<Label, Flash> flashes = [];

    /// <summary>Lays a light over a view that fades away. The picture stays behind, transparent.</summary>
    public static void AnimateFlash(this Node thisObject, Color color, float duration = 0.25f)
    {
        var light = UIKit.addImage(0, 0, thisObject.width(), thisObject.height(), thisObject);
        light.Color = color;
        GlobalCoroutines.Start(UIKit.FadeOut(light.Node, duration));
    }

    /// <summary>Gives a text another colour, from which it fades back to its own.</summary>
    public static void AnimateTextFlash(this Label thisObject, Color color, float duration = 0.25f)
    {
        var original = thisObject.Color;
        if (flashes.TryGetValue(thisObject, out var running) && running.Fade.IsRunning)
        {
            running.Fade.Stop();
            original = running.Original; // in the middle of a flash the text has a mixed colour
        }
        thisObject.Color = color;
        flashes.AddOrUpdate(thisObject, new(GlobalCoroutines.Start(thisObject.FadeTextColor(original, duration)), original));
    }

    public static IEnumerator FadeTextColor(this Label text, Color target, float duration) => FadeColor(text, target, duration);

    public static Node? GetChildGameObject(this Node view, string withName) => view.Find(withName);

    /// <summary>Among active objects, the first of this name below the view; or only the view itself.</summary>
    public static Node? GetChildGameObject(this Node go, string name, bool includeParent = false) =>
        go.DescendantsAndSelf(includeInactive: false).Find(node => node == go == includeParent && node.Name == name);

    /// <summary>Among active objects, the first component of a kind below the view; or only on the view itself.</summary>
    public static T? GetChildComponent<T>(this Node go, bool includeParent = false) where T : class =>
        go.GetAllInChildren<T>().Find(component => (component as Component)!.Node == go == includeParent);
}
