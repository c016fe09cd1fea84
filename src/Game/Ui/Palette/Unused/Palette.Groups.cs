using System.Numerics;

namespace Verdanova.Game;

// Views that consist of several parts, such as popups and scroll views, and containers for other views.
public sealed partial class Palette
{
    public static Popup AddPopup(
        float x, float y, float width, float height, Node? parent, string title = "Title", string summary = "",
        string? imageName = null, string popupName = "Popup")
    {
        var popup = Node.View(popupName, parent ?? GetSafeArea()).Add<Popup>();
        popup.InitNotification(x, y, width, height, title, summary, imageName);
        return popup;
    }

    /// <summary>Adds a popup in the middle of the screen.</summary>
    public static Popup AddPopup(
        Vector2 size, Node? parent, string title = "Title", string summary = "", string? imageName = null,
        string popupName = "Popup")
    {
        var corner = (GetCanvas().Node.Box.Size - size) / 2;
        return AddPopup(corner.X, corner.Y, size.X, size.Y, parent, title, summary, imageName, popupName);
    }

    public static Popup AddPopup(
        Node? parent = null, string title = "Title", string summary = "", string? imageName = null,
        string popupName = "Popup") =>
        AddPopup(new Vector2(550, 200), parent, title, summary, imageName, popupName);

    /// <summary>The popup that stays in front of all others.</summary>
    public BasePopup? topMostPopup { get; private set; }

    public static void KeepPopupOnTop(BasePopup popup) => instance.topMostPopup = popup;

    /// <summary>
    /// Adds a popup that shows messages one after another. If there is no parent, the popup is added to the main canvas. The
    /// title isn't shown.
    /// </summary>
    public static MultipleMessagePopup AddMultipleMessagePopup(
        float x, float y, float width, float height, string title, IEnumerable<string> entries, string? image = null,
        Node? parent = null)
    {
        var popup = Node.View("MultipleMessagePopup", parent ?? GetCanvas().Node).Add<MultipleMessagePopup>();
        popup.Init(x, y, width, height, entries, LoadSprite(image));
        return popup;
    }

    /// <summary>
    /// Adds a scroll view for a column of views. The views aren't clipped, so they can be seen beyond its edges.
    /// </summary>
    public static PaletteScrollView AddDialogueScrollView(
        float x, float y, float width, float height, Node? parent, Color? backgroundColor = null, float margin = 0)
    {
        var (scroll, window) = AddScroll<PaletteScrollView>(
            "PaletteScrollView", new(x, y, width, height), parent, backgroundColor ?? Color.White);
        scroll.ScrollsHorizontally = false;
        window.Color = Color.White;
        window.Node.Box.OffsetMin = new(margin);
        window.Node.Box.OffsetMax = new(-margin);

        var content = Node.View("Content", window.Node);
        SetToRect(new(0, 0, width, height), content, pivotX: 0, pivotY: 1);
        content.Add<VerticalLayout>().ControlsChildHeight = false;
        content.Add<ContentFitter>().FitsHeight = true;
        scroll.Content = content;
        return scroll;
    }

    /// <summary>
    /// Adds a scroll view with a long text. If the text is null, the content is empty, and other views can be added to it.
    /// </summary>
    public static ScrollView AddSimpleScrollView(
        float x, float y, float width, float height, Node? parent, string? Text = null, Color? backgroundColor = null)
    {
        var (scroll, window) = AddScroll<ScrollView>(
            "ScrollRect", new(x, y, width, height), parent, backgroundColor ?? Color.Clear);
        scroll.Node.Add<ClipRect>();
        window.Color = Color.Clear;

        var text = AddText(0, 0, width, height, window.Node, Text, Alignment.UpperLeft);
        var content = text.Node;
        content.Name = "Content";
        var upperLeft = new Vector2(0, 1);
        content.Box.AnchorMin = upperLeft;
        content.Box.AnchorMax = upperLeft;
        content.Box.Pivot = upperLeft;
        content.Add<ContentFitter>().FitsHeight = true;
        scroll.Content = content;
        if (Text == null)
            text.Destroy();
        return scroll;
    }

    public static HorizontalLayout AddHorizontalLayoutGroup(float x, float y, float width, float height, Node? parent)
    {
        var group = Add<HorizontalLayout>("HorizontalLayoutGroup", new(x, y, width, height), parent);
        group.Spacing = 5;
        group.Alignment = Alignment.MiddleCenter;
        return group;
    }

    public static GridLayout AddGridLayoutGroup(
        float x, float y, float width, float height, Node? parent, int numberOfRows = 2, int numberOfColumbs = 1)
    {
        var group = Add<GridLayout>("GridLayoutGroup", new(x, y, width, height), parent);
        group.Spacing = new(5);
        group.Alignment = Alignment.MiddleCenter;
        group.CellSize = new(width / numberOfColumbs, height / numberOfRows);
        return group;
    }

    /// <summary>Adds a panel that is hidden beside the screen until <see cref="InfoPanel.Show"/> is called.</summary>
    public static InfoPanel AddInfoPanel(ScreenPosition screenPosition, Node? parent = null)
    {
        var isLeft = screenPosition is ScreenPosition.LeftHalf or ScreenPosition.LeftFourth;
        var width = GetPosition(screenPosition, parent ?? GetSafeArea()).Width;
        return AddInfoPanel(isLeft, width, parent);
    }

    public static InfoPanel AddInfoPanel(bool isLeft, float width, Node? parent = null) =>
        AddInfoPanel(isLeft ? InfoPanel.ScreenSide.Left : InfoPanel.ScreenSide.Right, width, parent);

    public static InfoPanel AddInfoPanel(InfoPanel.ScreenSide side, float width, Node? parent = null)
    {
        var x = side == InfoPanel.ScreenSide.Left ? -width : width;
        var panel = Add<InfoPanel>("InfoPanel", new(x, 0, safeAreaWidth, safeAreaHeight), parent);
        panel.side = side;
        panel.width = width;
        panel.Init();
        return panel;
    }

    /// <summary>Adds a scroll view that has no content yet.</summary>
    /// <returns>The scroll view, and the area through which its content will be seen.</returns>
    static (T Scroll, Image Window) AddScroll<T>(string name, Rect frame, Node? parent, Color color) where T : ScrollView, new()
    {
        var background = AddImage(frame.X, frame.Y, frame.Width, frame.Height, parent, null);
        background.Node.Name = name;
        background.Color = color;

        var window = AddImage(0, 0, 0, 0, background.Node, null);
        window.Node.Name = "ViewPort";
        window.Node.StretchHorizontalVertical(0, 0);
        return (background.Node.Add<T>(), window);
    }
}
