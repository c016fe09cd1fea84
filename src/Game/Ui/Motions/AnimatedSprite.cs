using System.Collections;

namespace Verdanova.Game;

/// <summary>Shows pictures one after the other, again and again.</summary>
public sealed class AnimatedSprite : Component
{
    public List<Sprite> sprites = [];
    public Image targetImage = null!;

    /// <summary>Seconds for each.</summary>
    public float speed;
    public Color color = Color.White;

    /// <summary>It waits for this to begin.</summary>
    public bool animate;

    /// <summary>It stays three times as long as the others.</summary>
    public bool delayLastSprite;

    protected override void OnStart() => StartRoutine(Play());

    IEnumerator Play()
    {
        yield return Wait.Until(() => animate);
        for (var i = 0; sprites.Count > 0; i = (i + 1) % sprites.Count)
        {
            (targetImage.Sprite, targetImage.Color) = (sprites[i], color);
            yield return Wait.Seconds(delayLastSprite && i == sprites.Count - 1 ? 3 * speed : speed);
        }
    }
}
