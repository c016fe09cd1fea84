using System.Numerics;

namespace Verdanova.Engine;

public partial class Dropdown
{
    const float Gap = 3, Padding = 3;

    /// <summary>
    /// An option in the open list, or the area around the list. When pressed, it receives the keyboard focus and passes all
    /// keystrokes on to the dropdown.
    /// </summary>
    sealed class Row : Button
    {
        public Row() => TakesFocus = true;

        public Dropdown Owner { get; set; } = null!;

        protected internal override bool OnKeyStroke(in KeyStroke stroke) => Owner.OnKeyStroke(stroke);
    }

    /// <summary>
    /// Creates the list of options. Its root view covers the whole canvas, so that a tap outside the list only closes the list.
    /// </summary>
    Node CreateList()
    {
        var canvas = Node;
        while (canvas.Parent != null)
            canvas = canvas.Parent;
        var screen = AddDismissArea(canvas);

        // The corners of the dropdown on the canvas.
        var lowerLeft = canvas.Box.FromScreen(Node.Box.ToScreen(Vector2.Zero));
        var upperRight = canvas.Box.FromScreen(Node.Box.ToScreen(Node.Box.Size));
        var rowHeight = upperRight.Y - lowerLeft.Y;
        var fullHeight = options.Count * rowHeight + 2 * Padding;

        // The list opens below the dropdown if it fits there. Otherwise, it opens on the side that has more room.
        var roomBelow = lowerLeft.Y - 2 * Gap;
        var roomAbove = canvas.Box.Height - upperRight.Y - 2 * Gap;
        var opensBelow = fullHeight <= roomBelow || roomBelow >= roomAbove;
        var height = Math.Min(fullHeight, opensBelow ? roomBelow : roomAbove);
        var bottom = opensBelow ? lowerLeft.Y - Gap - height : upperRight.Y + Gap;

        var panel = GlassTheme.AddPanel("List", screen, isOpaque: true);
        panel.Box.PlaceFromBottomLeft(lowerLeft.X, bottom, upperRight.X - lowerLeft.X, height);
        AddOptions(panel, rowHeight, visibleHeight: height - 2 * Padding);
        return screen;
    }

    /// <summary>Adds an invisible view that covers the canvas. A tap on it closes the list.</summary>
    Node AddDismissArea(Node canvas)
    {
        var screen = Node.View("DropdownList", canvas);
        screen.Box.Fill();
        screen.Add<Image>().Color = Color.Clear;
        var dismissArea = screen.Add<Row>();
        dismissArea.Owner = this;
        dismissArea.Tapped += Close;
        return screen;
    }

    /// <summary>Adds a row for each option, and scrolls to the selected one.</summary>
    void AddOptions(Node panel, float rowHeight, float visibleHeight)
    {
        var scroll = ScrollView.AddTo(panel, Axis.Vertical);
        scroll.Viewport.Box.OffsetMin = new Vector2(Padding);
        scroll.Viewport.Box.OffsetMax = new Vector2(-Padding);
        for (var i = 0; i < options.Count; i++)
            AddRow(scroll.Content!, i, rowHeight);
        LayoutEngine.Rebuild(panel.Parent!);

        var centeredOffset = selected * rowHeight - (visibleHeight - rowHeight) / 2;
        var maxOffset = Math.Max(0, options.Count * rowHeight - visibleHeight);
        scroll.Offset = new Vector2(0, Math.Clamp(centeredOffset, 0, maxOffset));
    }

    void AddRow(Node content, int index, float height)
    {
        var view = Node.View("Row", content);
        view.Add<LayoutOverride>().PreferredHeight = height;
        view.Add<Image>().Color = GlassTheme.LineColor;

        var button = view.Add<Row>();
        button.Owner = this;
        button.Tints = new()
        {
            Normal = Color.White.WithAlpha(index == selected ? 0.2f : 0),
            Highlighted = Color.White.WithAlpha(0.3f),
            Pressed = Color.White.WithAlpha(0.5f),
            Selected = Color.White.WithAlpha(0.4f),
        };
        button.Tapped += () =>
        {
            Close();
            Selected = index;
        };

        AddRowText(view, options[index], height);
    }

    /// <summary>Adds the text of an option, which looks like the caption of the dropdown.</summary>
    void AddRowText(Node row, string text, float rowHeight)
    {
        var label = GlassTheme.AddLabel(row, text);
        label.Alignment = Alignment.MiddleLeft;
        label.Node.Box.OffsetMin = new Vector2(GlassTheme.Inset - Padding, 0);
        if (!caption.Exists()) return;

        label.Font = caption.Font;
        // If the dropdown is scaled, the row has a different height in its own units.
        label.Size = caption.FittedSize * rowHeight / Node.Box.Height;
    }
}
