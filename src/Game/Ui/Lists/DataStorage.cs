namespace Verdanova.Game;

/// <summary>
/// Highlights the icon of the current page in the statistics. Only the first instance is kept, and it survives scene changes.
/// </summary>
public sealed class DataStorage : Component
{
    /// <summary>The part of the highlighted icon that was made half-transparent.</summary>
    public Image? afterImage;

    public static DataStorage? Instanc { get; private set; }

    protected override void OnCreate()
    {
        if (Instanc.Exists())
        {
            Node.Destroy();
            return;
        }
        Instanc = this;
        Node.SurvivesSceneChanges = true;
    }

    public void ChangImageFade(int index)
    {
        if (Scenes.Find("Canvas/SafeArea/PageControl") is not { } marks || index >= marks.Children.Count) return;
        var image = marks.Children[index].Children[1].Get<Image>()!;
        if (afterImage.Exists()) afterImage.Color = afterImage.Color.WithAlpha(1);
        image.Color = image.Color.WithAlpha(0.5f);
        afterImage = image;
    }
}
