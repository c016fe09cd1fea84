using System.Collections;

namespace Verdanova.Game;

/// <summary>Fades the whole screen to and from black, for example between the hub and the view from the ground.</summary>
static class FadeOverlay
{
    /// <param name="opacity">From 0 (transparent) to 1 (black).</param>
    public static Image Add(float opacity)
    {
        var canvas = Scenes.Find("CourseCanvas") ?? new Node("CourseCanvas").Add<Canvas>().Node;
        var image = UIKit.addImage(0, 0, canvas.Box.Width, canvas.Box.Height, canvas);
        image.Color = Color.Black.WithAlpha(opacity);
        return image;
    }

    /// <summary>
    /// Removes the overlay, so that it no longer hides the screen. A fade in progress still runs to its end, so code that waits
    /// for it continues.
    /// </summary>
    public static void Remove() => Scenes.Find("CourseCanvas")?.DestroyNow();

    public static IEnumerator FadeOut(Image overlay)
    {
        while (overlay.Color.A > 0)
        {
            StepTowards(overlay, -0.1f);
            yield return null;
        }
        overlay.Node.Destroy();
    }

    public static IEnumerator FadeIn(Image overlay)
    {
        while (overlay.Color.A < 1)
        {
            StepTowards(overlay, 1.1f);
            yield return null;
        }
    }

    /// <summary>
    /// Moves the opacity 5% closer to a goal. The steps get smaller and smaller, so to reach 0 or 1, the goal has to be slightly
    /// below 0 or above 1.
    /// </summary>
    public static void StepTowards(Image overlay, float goal) =>
        overlay.Color = Color.Black.WithAlpha(Math.Clamp(float.Lerp(overlay.Color.A, goal, 0.05f), 0, 1));
}
