namespace Verdanova.Game;

/// <summary>
/// A panel that slides in from one side of the screen. It can only be shown once, because hiding it destroys it.
/// </summary>
public sealed class InfoPanel : Component
{
    public enum ScreenSide { Left, Right, Unknown }

    public ScreenSide side;

    /// <summary>The width of the visible panel.</summary>
    public float width;
    public Color color = Color.Black.WithAlpha(0.67f);

    /// <summary>The transparent area beside the panel. A tap on it hides the panel.</summary>
    public Button background = null!;
    public Image panel = null!;

    public static void HideAll(InfoPanel? excluding, float duration)
    {
        foreach (var panel in Scenes.FindComponents<InfoPanel>())
        {
            if (panel != excluding)
                panel.Hide(duration);
        }
    }

    public void Init()
    {
        background = Palette.AddButton(ScreenPosition.Fill, Node);
        background.Node.DestroyAllChildren();
        background.Node.Get<Image>()!.Color = Color.Clear;
        background.Tapped += () => Hide(0.25f);
        background.Enabled = false;

        var left = side == ScreenSide.Right ? Node.GetWidth() - width : 0;
        panel = Palette.AddImage(left, 0, width, Node.GetHeight(), Node, null);
        panel.Color = color;
    }

    public void Show(float duration, bool shouldHideOthers)
    {
        if (shouldHideOthers)
            HideAll(excluding: this, duration);
        background.Enabled = true;
        Palette.AnimateLeft(Node, 0, duration);
    }

    public void Hide(float duration)
    {
        var leftWhileHidden = side == ScreenSide.Left ? -width : width;
        Palette.AnimateLeft(Node, leftWhileHidden, duration);
        Palette.DelayedAction(duration, () =>
        {
            if (Node.Exists())
                Node.Destroy();
        });
    }
}
