using System.Collections;

namespace Verdanova.Game;

/// <summary>Plays a sequence of sprites in a loop.</summary>
public sealed class AnimatedSprite : Component
{
    public List<Sprite> sprites = [];
    public Image targetImage = null!;

    /// <summary>The time for which each sprite is shown, in seconds.</summary>
    public float speed;
    public Color color = Color.White;

    /// <summary>Whether the animation may start. Setting this to false later doesn't stop it.</summary>
    public bool animate;

    /// <summary>Whether the last sprite is shown three times as long as the others.</summary>
    public bool delayLastSprite;

    /// <summary>Adds the icon for an incoming transmission: a dot with radio waves.</summary>
    /// <param name="isAnimated">Whether the waves move. If not, the icon shows all of them.</param>
    public static void AddTransmissionIcon(Node parent, Rect frame, bool isAnimated = true)
    {
        const int SpriteCount = 4;
        const float SecondsPerSprite = 0.39f;
        var image = UIKit.addImage(frame.X, frame.Y, frame.Width, frame.Height, parent);
        var animation = image.Node.Add<AnimatedSprite>();
        for (var i = 0; i < SpriteCount; i++)
            animation.sprites.Add(Assets.Get<Sprite>($"Icon_IncomingTransmission_{i}")!);
        animation.targetImage = image;
        animation.speed = SecondsPerSprite;
        animation.color = QVConstants.QVColorBlueGlow;
        animation.animate = isAnimated;
        animation.delayLastSprite = true;

        image.Sprite = isAnimated ? animation.sprites[0] : animation.sprites[^1];
        image.Color = animation.color;
    }

    protected override void OnStart() => StartCoroutine(Play());

    IEnumerator Play()
    {
        yield return Wait.Until(() => animate);
        for (var i = 0; sprites.Count > 0; i = (i + 1) % sprites.Count)
        {
            targetImage.Sprite = sprites[i];
            targetImage.Color = color;
            var isLast = i == sprites.Count - 1;
            yield return Wait.Seconds(isLast && delayLastSprite ? 3 * speed : speed);
        }
    }
}
