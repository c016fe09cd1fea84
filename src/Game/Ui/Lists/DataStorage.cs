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

    /// <summary>Highlights the icon of a page, and makes the previous one look normal again.</summary>
    public void ChangImageFade(int index)
    {
        var icons = Scenes.Find("Canvas/SafeArea/PageControl")?.Children;
        if (icons == null || index >= icons.Count) return;

        var circle = icons[index].Children[1].Get<Image>()!; // the dark circle behind the icon, in front of a bright one
        if (afterImage.Exists())
            afterImage.Color = afterImage.Color.WithAlpha(1);
        circle.Color = circle.Color.WithAlpha(0.5f);
        afterImage = circle;
    }
}
