using System.Collections;
using System.Runtime.CompilerServices;

namespace Verdanova.Game;

public static partial class ViewExtensions
{
    sealed record Flash(Coroutine Fade, Color Original);

    // The latest flash of each label. Flashes are global coroutines, so that they always finish, even if the screen changes.
    static readonly ConditionalWeakTable<Label, Flash> flashes = [];

    /// <summary>
    /// Covers a view with a color that fades away. Afterward, the image that showed the color remains on the view, but is
    /// transparent.
    /// </summary>
    public static void AnimateFlash(this Node thisObject, Color color, float duration = 0.25f)
    {
        var light = UIKit.addImage(0, 0, thisObject.width(), thisObject.height(), thisObject);
        light.Color = color;
        GlobalCoroutines.Start(UIKit.FadeOut(light.Node, duration));
    }

    /// <summary>Changes the color of a text, which then fades back to its original color.</summary>
    public static void AnimateTextFlash(this Label thisObject, Color color, float duration = 0.25f)
    {
        var original = thisObject.Color;
        if (flashes.TryGetValue(thisObject, out var running) && running.Fade.IsRunning)
        {
            running.Fade.Stop();
            original = running.Original; // during a flash, the current color is a mixture
        }
        thisObject.Color = color;
        var fade = GlobalCoroutines.Start(thisObject.FadeTextColor(original, duration));
        flashes.AddOrUpdate(thisObject, new(fade, original));
    }

    public static IEnumerator FadeTextColor(this Label text, Color target, float duration) => FadeColor(text, target, duration);

    public static Node? GetChildGameObject(this Node view, string withName) => view.Find(withName);

    /// <summary>
    /// Returns the first active object with a name below the view. If <paramref name="includeParent"/> is true, only the view
    /// itself is checked.
    /// </summary>
    public static Node? GetChildGameObject(this Node go, string name, bool includeParent = false) =>
        go.DescendantsAndSelf(includeInactive: false).Find(node => node.Name == name && (node == go) == includeParent);

    /// <summary>
    /// Returns the first component of a type on an active object below the view. If <paramref name="includeParent"/> is true,
    /// only the view itself is checked.
    /// </summary>
    public static T? GetChildComponent<T>(this Node go, bool includeParent = false) where T : class =>
        go.GetAllInChildren<T>().Find(component => ((component as Component)!.Node == go) == includeParent);
}
