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
    public static void AddTransmissionIcon(Node parent, Rect frame, bool areMoving = true)
    {
        var image = UIKit.addImage(frame.X, frame.Y, frame.Width, frame.Height, parent);
        var waves = image.Node.Add<AnimatedSprite>();
        waves.sprites = [.. Enumerable.Range(0, 4).Select(static count => Assets.Get<Sprite>($"Icon_IncomingTransmission_{count}")!)];
        (waves.targetImage, waves.speed, waves.color) = (image, 0.39f, QVConstants.QVColorBlueGlow);
        (waves.animate, waves.delayLastSprite) = (areMoving, true);
        (image.Sprite, image.Color) = (waves.sprites[areMoving ? 0 : ^1], waves.color);
    }

    protected override void OnStart() => StartCoroutine(Play());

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
