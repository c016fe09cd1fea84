namespace Verdanova.Game;

/// <summary>The page on which the player pays. It reports exactly one result, no matter how it is closed.</summary>
sealed class CheckoutPage : PagePopup
{
    const float Margin = 14, LineHeight = 22;

    Cart cart = null!;

    // The callbacks, only one of which is called.
    Action succeeded = null!, cancelled = null!;
    Action<string> failed = null!;

    bool hasReported;

    public void Open(Cart cart, Action succeeded, Action cancelled, Action<string> failed)
    {
        this.cart = cart;
        this.succeeded = succeeded;
        this.cancelled = cancelled;
        this.failed = failed;
        ShowPage(new(440, 250));
    }

    /// <summary>Lists everything in the cart. The total, a note, and the buttons are below the list.</summary>
    protected override void BuildPage()
    {
        const float TotalRoom = 52, NoteRoom = 28, ListGap = 16;
        setTitle("Checkout");
        var width = page.width() - 2 * Margin;
        var buttonsTop = page.height() - ButtonHeight - Margin;
        var totalTop = buttonsTop - TotalRoom;

        var list = Node.View("Order", page);
        var listHeight = totalTop - ListGap - BarHeight;
        UIKit.setToRect(new(Margin, BarHeight + Gap, width + Margin, listHeight), list);
        var lines = ScrollView.AddTo(list, Axis.Vertical).Content!;
        foreach (var line in cart.Lines)
            AddCartLine(lines, width, line);

        AddRow(page, new(Margin, totalTop, width, LineHeight), "Total", cart.Subtotal, Color.White);
        const string Notice = "This counter has no till: nothing is charged, and nothing is sent.";
        var note = UIKit.AddText(page, new(Margin, buttonsTop - NoteRoom, width, 18), Notice, 11);
        note.Alignment = Alignment.MiddleLeft;

        AddButton(0, "Cancel", cancelled);
        AddButton(1, "Try an Old Card", () => failed("The card has expired."));
        AddButton(2, "Pay", Pay);
    }

    static void AddCartLine(Node list, float width, CartLine line)
    {
        var view = Node.View("Line", list);
        view.Add<LayoutOverride>().PreferredHeight = LineHeight;
        var variant = line.Variant.IsDefault ? "" : $", {line.Variant.Title}";
        var text = $"{line.Quantity} × {line.Product.Title}{variant}";
        AddRow(view, new(0, 0, width, LineHeight), text, line.Price * line.Quantity, UIKit.SecondaryTextColor);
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

    /// <summary>Adds one of the three buttons at the bottom. It closes the page and reports a result.</summary>
    /// <param name="index">The position from the left, starting at 0.</param>
    void AddButton(int index, string title, Action report)
    {
        const int ButtonCount = 3;
        var width = (page.width() - 2 * Margin + Gap) / ButtonCount - Gap;
        var left = Margin + index * (width + Gap);
        var frame = new Rect(left, page.height() - ButtonHeight - Margin, width, ButtonHeight);
        UIKit.AddTextButton(page, frame, title, OnTapped, 14);

        void OnTapped()
        {
            ReportOnce(report);
            dismissPopupAnimated(animated: true);
        }
    }

    /// <summary>Reports a result, unless another one has been reported already.</summary>
    void ReportOnce(Action report)
    {
        if (hasReported) return;

        hasReported = true;
        report();
    }

    /// <summary>Adds a row with a text on the left and a price on the right.</summary>
    static void AddRow(Node parent, Rect frame, string text, decimal price, Color color)
    {
        const float PriceWidth = 90;
        var textWidth = frame.Width - PriceWidth;
        var label = UIKit.AddText(parent, frame with { Width = textWidth }, text, 13, color: color);
        label.Alignment = Alignment.MiddleLeft;

        var priceFrame = frame with { X = frame.X + textWidth, Width = PriceWidth };
        var priceLabel = UIKit.AddText(parent, priceFrame, StringHelper.Price(price), 13, color: color);
        priceLabel.Alignment = Alignment.MiddleRight;
    }
}
