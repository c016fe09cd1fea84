namespace Verdanova.Game;

/// <summary>
/// The base class of the popups for daily gifts. On the left, there is a field for each day. On the right are the details of one
/// gift, with the buttons for claiming it.
/// </summary>
abstract class GiftsPopup : PagePopup
{
    /// <summary>What the right side of the popup shows about a gift.</summary>
    /// <param name="Title">The title, in the player's language.</param>
    /// <param name="Products">The product IDs of the contents.</param>
    protected sealed record GiftDetails(string Title, IReadOnlyList<string> Products)
    {
        /// <summary>Whether this is today's gift. No other gift can be claimed.</summary>
        public bool IsToday { get; init; } = true;

        /// <summary>Whether the player has already received the gift.</summary>
        public required bool IsClaimed { get; init; }

        public required Action Claim { get; init; }

        /// <summary>Starts a video that doubles the gift.</summary>
        public required Action ClaimDouble { get; init; }
    }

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
    protected (Node Field, Node Content) AddField(int day, Rect frame, bool isFaint)
    {
        var field = Node.View($"Day {day}", drawing);
        UIKit.setToRect(frame, field);
        Stretch(field.Add<Image>(), "StarterPack_Row");
        var content = Node.View("Content", field);
        UIKit.setToRect(new(0, 0, frame.Width, frame.Height), content);
        if (isFaint)
            UIKit.setOpacity(content, 0.3f);
        return (field, content);
    }

    /// <summary>Covers a field with a picture. Taps pass through it.</summary>
    protected static Image Mark(Node field, string sprite)
    {
        var mark = Stretch(UIKit.addImage(0, 0, field.width(), field.height(), field), sprite);
        mark.IsHitTestVisible = false;
        return mark;
    }

    /// <summary>
    /// Adds the details of a gift: its title and contents at the top, and the buttons for claiming it at the bottom. They fill
    /// the space from <paramref name="left"/> to the right edge.
    /// </summary>
    protected void AddDetails(float left, GiftDetails gift)
    {
        const float TitleHeight = 24, ListTop = 46, ListHeight = 200;
        var width = Width - Margin - left;
        UIKit.AddText(drawing, new(left, Margin, width, TitleHeight), gift.Title, 18, color: Color.White);
        AddProducts(new(left, ListTop, width, ListHeight), gift.Products);

        var lowerButton = new Rect(left, Height - Margin - ButtonHeight, width, ButtonHeight);
        if (gift.IsClaimed)
        {
            var received = AddButton(lowerButton, "Received", gift.Claim);
            UIKit.setOpacity(received.Node, 0.5f);
            return;
        }

        var upperButton = lowerButton with { Y = lowerButton.Y - Gap - ButtonHeight };
        AddButton(upperButton, "receive", gift.Claim);
        AddVideoIcon(AddButton(lowerButton, "A double to receive", gift.ClaimDouble));

        RKButton AddButton(Rect frame, string title, Action tapped)
        {
            var button = UIKit.AddTextButton(drawing, frame, QVLocalization.stringForKey(title), tapped, 15);
            button.setEnabled(gift.IsToday);
            return button;
        }
    }

    void AddProducts(Rect frame, IReadOnlyList<string> products)
    {
        var list = Node.View("Goods", drawing).Add<StarterpackTableViewController>();
        list.items = products;
        list.parent = drawing;
        list.ratio = Width / StarterpackTableViewController.DesignWidth;
        list.width = frame.Width / list.ratio;
        list.Init();
        UIKit.setToRect(frame, list.tableView.Node);
    }

    /// <summary>Adds an icon to the left of a button's title, which says that the button starts a video.</summary>
    static void AddVideoIcon(RKButton button)
    {
        const float IconMargin = 8, IconSize = 18, TitleLeft = 30;
        var view = button.Node;
        UIKit.addImage(IconMargin, IconMargin, IconSize, IconSize, view).Sprite = Assets.Get<Sprite>("advertisementUI");

        var title = view.GetInChildren<Label>()!.Node;
        UIKit.setToRect(new(TitleLeft, 0, view.width() - TitleLeft - IconMargin, ButtonHeight), title);
    }

    static Image Stretch(Image image, string sprite)
    {
        image.Sprite = Assets.Get<Sprite>(sprite);
        image.Style = ImageStyle.Sliced;
        image.KeepsAspect = false;
        return image;
    }
}
