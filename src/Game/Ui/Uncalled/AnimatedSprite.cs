using System.Collections;

namespace Verdanova.Game;

/// <summary>Shows one picture after the other, over and over.</summary>
public sealed class AnimatedSprite : Component
{
    public List<Sprite> sprites = [];
    public Image targetImage = null!;

    /// <summary>How long each is there, in seconds.</summary>
    public float speed;

    public Color color = Color.White;

    /// <summary>Until then it waits; what has begun goes on.</summary>
    public bool animate;

    /// <summary>The last one is there three times as long.</summary>
    public bool delayLastSprite;

    protected override void OnStart() => StartRoutine(Play());

    IEnumerator Play()
    {
        while (!animate) yield return null;
        for (var i = 0; sprites.Count > 0; i = (i + 1) % sprites.Count)
        {
            (targetImage.Sprite, targetImage.Color) = (sprites[i], color);
            yield return Wait.Seconds(delayLastSprite && i == sprites.Count - 1 ? speed * 3 : speed);
        }
    }
}
