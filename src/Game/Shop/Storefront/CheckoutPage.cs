namespace Verdanova.Game;

/// <summary>The page on which the player pays. It reports exactly one result, no matter how it is closed.</summary>
sealed class CheckoutPage : PagePopup
{
    const float Margin = 14, LineHeight = 22;

    Cart cart = null!;
    Action succeeded = null!, cancelled = null!;
    Action<string> failed = null!;
    bool isAnswered;

    public void Open(Cart cart, Action succeeded, Action cancelled, Action<string> failed)
    {
        this.cart = cart;
        this.succeeded = succeeded;
        this.cancelled = cancelled;
        this.failed = failed;
        ShowPage(new(440, 250));
    }

    protected override void BuildPage()
    {
        setTitle("Checkout");
        var width = page.width() - 2 * Margin;
        var bottom = page.height() - ButtonHeight - Margin;
        var list = Node.View("Order", page);
        UIKit.setToRect(new(Margin, BarHeight + Gap, width + Margin, bottom - BarHeight - 68), list);
        var content = ScrollView.AddTo(list, Axis.Vertical).Content!;
        foreach (var line in cart.Lines)
            AddCartLine(content, width, line);
        AddRow(page, bottom - 52, width, "Total", cart.Subtotal, Color.White, Margin);
        const string Notice = "This counter has no till: nothing is charged, and nothing is sent.";
        UIKit.AddText(page, new(Margin, bottom - 28, width, 18), Notice, 11).Alignment = Alignment.MiddleLeft;

        AddButton(0, "Cancel", cancelled);
        AddButton(1, "Try an Old Card", () => failed("The card has expired."));
        AddButton(2, "Pay", Pay);
    }

    static void AddCartLine(Node list, float width, CartLine line)
    {
        var variant = line.Variant.IsDefault ? "" : $", {line.Variant.Title}";
        var view = Node.View("Line", list);
        view.Add<LayoutOverride>().PreferredHeight = LineHeight;
        AddRow(view, 0, width, $"{line.Quantity} × {line.Product.Title}{variant}", line.Price * line.Quantity,
            UIKit.SecondaryTextColor);
    }

    void Pay()
    {
        succeeded();
        var thanks = new Notice("Well Chosen!",
            "All of it goes back on the shelf: this counter has no till. Nothing was charged, and nothing will be sent.")
        {
            IsMessage = true,
        };
        thanks.Show();
    }

    /// <summary>If the page is closed without a choice, reports that the player has canceled.</summary>
    protected override void OnDestroy() => ReportOnce(cancelled);

    void AddButton(int index, string title, Action answer)
    {
        var width = (page.width() - 2 * Margin + Gap) / 3 - Gap;
        var frame = new Rect(Margin + index * (width + Gap), page.height() - ButtonHeight - Margin, width, ButtonHeight);
        UIKit.AddTextButton(page, frame, title, () =>
        {
            ReportOnce(answer);
            dismissPopupAnimated(true);
        }, 14);
    }

    void ReportOnce(Action answer)
    {
        if (isAnswered) return;

        isAnswered = true;
        answer();
    }

    static void AddRow(Node parent, float y, float width, string what, decimal price, Color color, float x = 0)
    {
        const float Price = 90;
        Write(x, width - Price, what, Alignment.MiddleLeft);
        Write(x + width - Price, Price, StringHelper.Price(price), Alignment.MiddleRight);

        void Write(float left, float room, string text, Alignment alignment) =>
            UIKit.AddText(parent, new(left, y, room, LineHeight), text, 13, color: color).Alignment = alignment;
    }
}
