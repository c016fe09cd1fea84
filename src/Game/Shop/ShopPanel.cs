namespace Verdanova.Game;

/// <summary>
/// The base class for the shop's panels. A panel fills the screen, and has a header with a title and a button that leads back.
/// </summary>
public abstract class ShopPanel : ShopView
{
    protected const float Header = 48;

    public RKButton GoBackButton { get; private set; } = null!;

    protected RKButton AddHeader(string title)
    {
        var view = UIKit.addButton(Side - Margin, 0, 44, 44, Node);
        var label = view.Get<Label>()!;
        label.Text = "<";
        UIKit.setLabelSize(label, 20);
        AddTitle(title, Side - Margin + 44);
        return GoBackButton = view.Get<RKButton>()!;
    }

    protected RKButton AddHeader(string title, Action close)
    {
        AddTitle(title, Side);
        return GoBackButton = UIKit.AddCloseButton(Node, close).Get<RKButton>()!;
    }

    /// <summary>Adds a list below the header.</summary>
    /// <param name="below">The height of the space to leave free below the list.</param>
    /// <param name="above">The height of the space to leave free between the header and the list.</param>
    protected ScrollView AddList(float below, float above = 0)
    {
        var view = Node.View("List", Node);
        UIKit.setToRect(new(Side, Header + above, Width - 2 * Side, Height - Header - above - below), view);
        var list = ScrollView.AddTo(view, Axis.Vertical);
        list.Content!.Get<VerticalLayout>()!.ControlsChildWidth = false; // the rows leave space for the scroll bar
        return list;
    }

    void AddTitle(string title, float left)
    {
        var label = AddText(new(left, 0, Width * 0.45f - left - 12, 44), 17);
        label.Text = title;
        label.LetterSpacing = 32;
        label.Wraps = false;
    }
}
