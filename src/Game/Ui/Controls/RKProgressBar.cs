namespace Verdanova.Game;

/// <summary>A progress bar in front of a track. Call <see cref="initWithFrame"/> before anything else.</summary>
public class RKProgressBar : Component
{
    /// <summary>From 0 to 1.</summary>
    public float progress;
    public Image bar = null!, track = null!;
    public Color barColor, trackColor;

    public void initWithFrame(float x, float y, float width, float height)
    {
        UIKit.setToRect(new(x, y, width, height), Node);
        track = UIKit.addImage(0, 0, width, height, Node);
        bar = UIKit.addImage(0, 0, width * progress, height, Node);
    }

    public void setProgress(float inputProgress)
    {
        progress = Math.Clamp(inputProgress, 0, 1);
        bar.Node.setWidth(Node.width() * progress);
    }

    public void setBarColor(Color inputColor)
    {
        barColor = inputColor;
        bar.Color = inputColor;
    }

    public void setTrackColor(Color inputColor)
    {
        trackColor = inputColor;
        track.Color = inputColor;
    }
}
