using System.Numerics;
using Verdanova.Engine;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>
    /// Shows everything that scrolls: a long list, a grid that is pulled past its edge, and a row of cards. Below these, a
    /// group of labels is centered in its panel.
    /// </summary>
    public static void Lists(HeadlessHost host)
    {
        var canvas = new Node("Canvas").Add<Canvas>().Node;
        var outposts = AddScrollView(AddPanel(canvas, 20, 20, 300, 365), Axis.Vertical).Node.Add<RecyclingList>();
        outposts.Source = new OutpostSource(outposts);

        var grid = AddScrollView(AddPanel(canvas, 340, 20, 360, 200), Axis.Vertical);
        grid.Content!.Get<StackLayout>()!.DestroyNow();
        var cells = grid.Content.Add<GridLayout>();
        cells.CellSize = new(60);
        cells.Spacing = new(8);
        cells.Padding = 8;
        cells.Alignment = Alignment.UpperCenter;
        for (var i = 0; i < 23; i++)
            Node.View("cell", grid.Content).Add<Image>().Color = GlassTheme.LineColor.WithAlpha(0.2f + i * 0.02f);

        var cardList = AddScrollView(AddPanel(canvas, 340, 240, 360, 100), Axis.Horizontal);
        var row = cardList.Content!.Get<StackLayout>()!;
        row.Spacing = 8;
        row.Padding = new Thickness(8, 8, 8, 14);
        for (var i = 0; i < 9; i++)
        {
            var card = Node.View("card", cardList.Content);
            card.Add<Image>().Color = GlassTheme.LineColor.WithAlpha(0.3f);
            card.Add<LayoutOverride>().PreferredWidth = 80;
        }

        var group = AddPanel(canvas, 340, 350, 360, 35).Add<HorizontalLayout>();
        group.ControlsChildHeight = false;
        group.ExpandsChildWidth = false;
        group.Spacing = 10;
        group.Alignment = Alignment.MiddleCenter;
        foreach (var text in new[] { "Credits", "1,250,000", "a month" })
        {
            var label = GlassTheme.AddLabel(group.Node, text);
            label.Wraps = false;
            label.Alignment = Alignment.MiddleLeft;
        }

        host.Step();
        outposts.Offset = 100_010;
        cardList.Offset = new Vector2(120, 0);
        host.PressMouse(new Vector2(900, 600));
        for (var y = 600; y > 450; y -= 30)
            host.MoveTo(new Vector2(900, y));
    }

    static ScrollView AddScrollView(Node panel, Axis axis)
    {
        var scroll = ScrollView.AddTo(panel, axis);
        scroll.Viewport.Box.SizeDelta = new Vector2(-2); // leaves room for the panel's outline
        return scroll;
    }

    static Node AddPanel(Node canvas, float x, float y, float width, float height)
    {
        var panel = GlassTheme.AddPanel("panel", canvas);
        panel.Box.PlaceFromTopLeft(x, y, width, height);
        return panel;
    }

    sealed class OutpostSource(RecyclingList list) : IListDataSource
    {
        public int Count => 10_000;

        public float GetRowSize(int row) => row % 10 == 0 ? 26 : 44;

        public ListCell GetCell(int row)
        {
            var cell = list.TakeReusableCell(nameof(OutpostCell)) as OutpostCell ?? Node.View("row").Add<OutpostCell>();
            cell.Show(row);
            return cell;
        }
    }

    sealed class OutpostCell : ListCell
    {
        Image back = null!;
        Label title = null!, subtitle = null!;

        public void Show(int row)
        {
            var isHeader = row % 10 == 0;
            back.Color = GlassTheme.LineColor.WithAlpha(isHeader ? 0.3f : row % 2 * 0.06f);
            title.Text = isHeader ? $"Sector {row / 10}" : $"Outpost {row}";
            subtitle.Text = isHeader ? "" : $"{row * 37} people";
        }

        protected override void OnCreate()
        {
            back = Node.Add<Image>();
            title = Line(14, top: 3);
            subtitle = Line(10, top: 23);

            Label Line(float size, float top)
            {
                var label = GlassTheme.AddLabel(Node, "");
                label.Size = size;
                label.Node.Box.OffsetMin = new Vector2(GlassTheme.Inset, 0);
                label.Node.Box.OffsetMax = new Vector2(-GlassTheme.Inset, -top);
                return label;
            }
        }
    }
}
