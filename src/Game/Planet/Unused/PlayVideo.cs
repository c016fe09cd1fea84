namespace Verdanova.Game;

public interface IVideoPlayer
{
    /// <summary>What can be seen now; nothing until the film has begun.</summary>
    Texture? Picture { get; }
}

/// <summary>Shows on the object's image what the player beside it plays.</summary>
public sealed class PlayVideo : Component
{
    public IVideoPlayer? videoPlayer;
    public Image? rawImage;

    Texture? shown;

    protected override void OnStart() => (videoPlayer, rawImage) = (Node.Get<IVideoPlayer>(), Node.Get<Image>());

    protected override void OnFrame()
    {
        if (videoPlayer?.Picture is not { } picture || picture == shown || !rawImage.Exists()) return;
        rawImage.Sprite = new(shown = picture);
    }
}
