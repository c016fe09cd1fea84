namespace Verdanova.Game;

/// <summary>
/// The base class of the popups for daily gifts. On the left, there is a field for each day. On the right are the details of one
/// gift, with the buttons for claiming it.
/// </summary>
abstract class GiftsPopup : PagePopup
{
    protected const float Margin = 12;

    /// <summary>
    /// The size of the content in units of its own. The content is scaled to fit the screen, so it always looks the same.
    /// </summary>
    protected const float Width = 700, Height = 364;

    protected Node drawing = null!;

    protected static void Open<T>() where T : GiftsPopup, new()
    {
        PluginZephra.Data_Event("SingIn");
        var availableWidth = QVConstants.ScreenWidth("Canvas") - 20;
        var availableHeight = QVConstants.ScreenHeight("Canvas") - 10 - BarHeight;
        var scale = MathF.Min(1, MathF.Min(availableWidth / Width, availableHeight / Height));
        var popup = new Node("StarterPack").Add<T>();
        popup.ShowPage(new(Width * scale, Height * scale + BarHeight));
        AppDelegate.starterPackPopup = popup;
    }

    protected override void BuildPage()
    {
        drawing = Node.View("Drawing", page);
        UIKit.setToRect(new(0, BarHeight, Width, Height), drawing);
        drawing.LocalScale = new(page.width() / Width);
    }

    /// <summary>Adds the field for a day. Returns the field and a view for its content.</summary>
    /// <param name="isFaint">Whether to dim the content, because the gift can no longer be claimed.</param>
    protected (Node View, Node Content) AddDay(int day, Rect frame, bool isFaint)
    {
        var view = Node.View($"Day {day}", drawing);
        UIKit.setToRect(frame, view);
        Stretch(view.Add<Image>(), "StarterPack_Row");
        var content = Node.View("Content", view);
        UIKit.setToRect(new(0, 0, frame.Width, frame.Height), content);
        if (isFaint)
            UIKit.setOpacity(content, 0.3f);
        return (view, content);
    }

    /// <summary>Covers a field with a picture. Taps pass through it.</summary>
    protected static Image Mark(Node view, string sprite)
    {
        var mark = Stretch(UIKit.addImage(0, 0, view.width(), view.height(), view), sprite);
        mark.IsHitTestVisible = false;
        return mark;
    }

    /// <summary>
    /// Adds the details of a gift and the buttons for claiming it. They fill the space from
    /// <paramref name="x"/> to the right edge.
    /// </summary>
    /// <param name="isToday">Whether this is today's gift. No other gift can be claimed.</param>
    /// <param name="isOpen">Whether the gift hasn't been claimed yet. Otherwise, there is only one button, which says that the
    /// player has received it.</param>
    protected void AddGift(float x, string title, IReadOnlyList<string> goods, bool isToday, bool isOpen, Action receive,
        Action receiveDouble)
    {
        var width = Width - Margin - x;
        UIKit.AddText(drawing, new(x, Margin, width, 24), title, 18, color: Color.White);

        var list = Node.View("Goods", drawing).Add<StarterpackTableViewController>();
        list.items = goods;
        list.parent = drawing;
        list.ratio = Width / StarterpackTableViewController.DesignWidth;
        list.width = width / list.ratio;
        list.Init();
        UIKit.setToRect(new(x, 46, width, 200), list.tableView.Node);

        if (!isOpen)
        {
            UIKit.setOpacity(AddButton(1, "Received", receive).Node, 0.5f);
            return;
        }

        AddButton(2, "receive", receive);
        var video = AddButton(1, "A double to receive", receiveDouble);
        UIKit.addImage(8, 8, 18, 18, video.Node).Sprite = Assets.Get<Sprite>("advertisementUI");
        UIKit.setToRect(new(30, 0, width - 38, ButtonHeight), video.Node.GetInChildren<Label>()!.Node);

        RKButton AddButton(int fromBottom, string text, Action tapped)
        {
            var frame = new Rect(x, Height - Margin + Gap - fromBottom * (ButtonHeight + Gap), width, ButtonHeight);
            var button = UIKit.AddTextButton(drawing, frame, QVLocalization.stringForKey(text), tapped, 15);
            button.setEnabled(isToday);
            return button;
        }
    }

    static Image Stretch(Image image, string sprite)
    {
        image.Sprite = Assets.Get<Sprite>(sprite);
        image.Style = ImageStyle.Sliced;
        image.KeepsAspect = false;
        return image;
    }
}
