namespace Verdanova.Game;

public interface IVideoPlayer
{
    /// <summary>The current picture of the video, or null until it has started.</summary>
    Texture? Picture { get; }
}

/// <summary>Shows the video of the node's <see cref="IVideoPlayer"/> in the node's image.</summary>
public sealed class PlayVideo : Component
{
    public IVideoPlayer? videoPlayer;
    public Image? rawImage;

    Texture? shown;

    protected override void OnStart()
    {
        videoPlayer = Node.Get<IVideoPlayer>();
        rawImage = Node.Get<Image>();
    }

    protected override void OnFrame()
    {
        if (videoPlayer?.Picture is not { } picture || picture == shown || !rawImage.Exists()) return;

        shown = picture;
        rawImage.Sprite = new(picture);
    }
}
