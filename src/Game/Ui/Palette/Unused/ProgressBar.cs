namespace Verdanova.Game;

/// <summary>A progress bar or ring in front of a track.</summary>
public class ProgressBar : Component
{
    public Image track = null!, bar = null!;
    public Image? icon;
    public Label? label;
    public float progressValue;

    /// <summary>From 0 to 1. Values outside this range look like an empty or a full bar.</summary>
    public float progress
    {
        get => progressValue;
        set
        {
            progressValue = value;
            bar.FillAmount = value;
        }
    }

    public Color trackColor { get => track.Color; set => track.Color = value; }
    public Color barColor { get => bar.Color; set => bar.Color = value; }

    public void initWithFrame(float x, float y, float width, float height, FillDirection fillMethod)
    {
        Palette.SetToRect(new(x, y, width, height), Node);
        var sprite = Assets.Get<Sprite>(fillMethod == FillDirection.Clockwise ? "Sprites/progressRing" : "white");
        if (sprite == null)
            Log.Error("ProgressBar Sprite is null");

        track = AddPart("Track");
        bar = AddPart("Bar");
        bar.Style = ImageStyle.Filled;
        bar.FillDirection = fillMethod;
        bar.FillAmount = progress;
        if (fillMethod is not (FillDirection.Right or FillDirection.Clockwise))
            Log.Error($"PALETTE: ProgressBar fillMethod not implemented ({fillMethod})");

        Image AddPart(string name)
        {
            var image = Palette.AddImage(0, 0, width, height, Node, sprite, preserveAspect: false);
            image.Node.Name = name;
            return image;
        }
    }

    public void AddIcon(string imageName) => AddIcon(Assets.Get<Sprite>(imageName));

    public void AddIcon(Sprite? sprite)
    {
        var area = GetInnerArea();
        icon = Palette.AddImage(area.X, area.Y, area.Width, area.Height, Node, sprite);
    }

    public void AddLabel(string text)
    {
        var area = GetInnerArea();
        label = Palette.AddText(area.X, area.Y, area.Width, area.Height, Node, text);
    }

    /// <summary>
    /// Returns the space inside the bar. The margin is a fifth of the width on all sides, so that the space also fits inside a
    /// ring.
    /// </summary>
    Rect GetInnerArea()
    {
        var width = Node.GetWidth();
        var height = Node.GetHeight();
        var margin = width * 0.2f;
        return new(margin, margin, width - 2 * margin, height - 2 * margin);
    }
}

/// <summary>
/// A progress bar that fills up between two dates. While it is stopped, both dates are postponed, so that it later continues from
/// the same progress.
/// </summary>
public sealed class CountdownProgressBar : ProgressBar
{
    public DateTime startDate, targetDate;
    public bool shouldRefresh = true;

    DateTime lastFrame = Time.Now;

    public void setStartDateAndTargetDate(DateTime inputStart, DateTime inputTarget)
    {
        startDate = inputStart;
        targetDate = inputTarget;
    }

    public void stopCountdown() => shouldRefresh = false;

    protected override void OnFrame()
    {
        var now = Time.Now;
        var elapsed = Time.Now - lastFrame;
        lastFrame = now;
        if (!shouldRefresh)
        {
            startDate += elapsed;
            targetDate += elapsed;
            return;
        }

        var hasDuration = startDate != targetDate;
        progress = hasDuration ? (float)((now - startDate) / (targetDate - startDate)) : 1;
        shouldRefresh = hasDuration && now <= targetDate;
    }
}
