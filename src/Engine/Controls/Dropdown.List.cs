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
        var screen = Node.View("DropdownList", canvas);
        screen.Box.Fill();
        screen.Add<Image>().Color = Color.Clear;
        var dismissArea = screen.Add<Row>();
        dismissArea.Owner = this;
        dismissArea.Tapped += Close;

        var buttonStart = canvas.Box.FromScreen(Node.Box.ToScreen(Vector2.Zero));
        var buttonEnd = canvas.Box.FromScreen(Node.Box.ToScreen(Node.Box.Size));
        var rowHeight = buttonEnd.Y - buttonStart.Y;
        var fullHeight = options.Count * rowHeight + 2 * Padding;

        // The list opens below the button if it fits there. Otherwise, it opens on the side that has more room.
        var roomBelow = buttonStart.Y - 2 * Gap;
        var roomAbove = canvas.Box.Height - buttonEnd.Y - 2 * Gap;
        var opensBelow = fullHeight <= roomBelow || roomBelow >= roomAbove;
        var height = Math.Min(fullHeight, opensBelow ? roomBelow : roomAbove);
        var bottom = opensBelow ? buttonStart.Y - Gap - height : buttonEnd.Y + Gap;
        var panel = GlassTheme.AddPanel("List", screen, isOpaque: true);
        panel.Box.PlaceFromBottomLeft(buttonStart.X, bottom, buttonEnd.X - buttonStart.X, height);

        AddOptions(panel, rowHeight, visibleHeight: height - 2 * Padding);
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

        var row = view.Add<Row>();
        row.Owner = this;
        row.Tints = new()
        {
            Normal = Color.White.WithAlpha(index == selected ? 0.2f : 0),
            Highlighted = Color.White.WithAlpha(0.3f),
            Pressed = Color.White.WithAlpha(0.5f),
            Selected = Color.White.WithAlpha(0.4f),
        };
        row.Tapped += () =>
        {
            Close();
            Selected = index;
        };

        var label = GlassTheme.AddLabel(view, options[index]);
        label.Alignment = Alignment.MiddleLeft;
        if (caption.Exists())
        {
            label.Font = caption.Font;
            label.Size = caption.FittedSize * height / Node.Box.Height;
        }
        label.Node.Box.OffsetMin = new Vector2(GlassTheme.Inset - Padding, 0);
    }
}
