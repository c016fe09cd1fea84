using System.Collections;

namespace Verdanova.Game;

/// <summary>Black over everything, which comes and goes between space and the ground.</summary>
static class FadeOverlay
{
    /// <param name="opacity">0 is open, 1 is closed.</param>
    public static Image Add(float opacity)
    {
        var canvas = Scenes.Find("CourseCanvas") ?? new Node("CourseCanvas").Add<Canvas>().Node;
        var image = UIKit.addImage(0, 0, canvas.Box.Width, canvas.Box.Height, canvas);
        image.Color = Color.Black.WithAlpha(opacity);
        return image;
    }

    /// <summary>It hides nothing any more. Whoever moves it goes on.</summary>
    public static void Remove() => Scenes.Find("CourseCanvas")?.DestroyNow();

    public static IEnumerator FadeOut(Image curtain)
    {
        while (curtain.Color.A > 0)
        {
            StepTowards(curtain, -0.1f);
            yield return null;
        }
        curtain.Node.Destroy();
    }

    public static IEnumerator FadeIn(Image curtain)
    {
        while (curtain.Color.A < 1)
        {
            StepTowards(curtain, 1.1f);
            yield return null;
        }
    }

    /// <summary>A part of the way, which leads a little too far, so that it arrives.</summary>
    public static void StepTowards(Image curtain, float goal) =>
        curtain.Color = Color.Black.WithAlpha(Math.Clamp(float.Lerp(curtain.Color.A, goal, 0.05f), 0, 1));
}
