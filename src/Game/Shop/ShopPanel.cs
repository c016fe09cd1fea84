namespace Verdanova.Game;

/// <summary>
/// The base class for the shop's panels. A panel fills the screen, and has a header with a title and a button that leads back.
/// </summary>
public abstract class ShopPanel : ShopView
{
    protected const float HeaderHeight = 48;

    /// <summary>The part of the header's width that the title takes up.</summary>
    protected const float TitlePart = 0.45f;

    const float ButtonSize = 44;

    /// <summary>The button in the header that leads back.</summary>
    public RKButton GoBackButton { get; private set; } = null!;

    /// <summary>Adds a header with an arrow on the left, which leads back to another panel.</summary>
    protected RKButton AddHeader(string title)
    {
        var buttonLeft = SideMargin - Margin; // the arrow is in the middle of the button
        var button = UIKit.addButton(buttonLeft, 0, ButtonSize, ButtonSize, Node);
        var arrow = button.Get<Label>()!;
        arrow.Text = "<";
        UIKit.setLabelSize(arrow, 20);
        GoBackButton = button.Get<RKButton>()!;

        AddTitle(title, buttonLeft + ButtonSize);
        return GoBackButton;
    }

    /// <summary>Adds a header with an X on the right, which leaves the shop.</summary>
    protected RKButton AddHeader(string title, Action close)
    {
        AddTitle(title, SideMargin);
        GoBackButton = UIKit.AddCloseButton(Node, close).Get<RKButton>()!;
        return GoBackButton;
    }

    /// <summary>Adds a list below the header.</summary>
    /// <param name="below">The height of the space to leave free below the list.</param>
    /// <param name="above">The height of the space to leave free between the header and the list.</param>
    protected ScrollView AddList(float below, float above = 0)
    {
        var height = Height - HeaderHeight - above - below;
        var view = Node.View("List", Node);
        UIKit.setToRect(new(SideMargin, HeaderHeight + above, Width - 2 * SideMargin, height), view);
        var list = ScrollView.AddTo(view, Axis.Vertical);
        var rows = list.Content!.Get<VerticalLayout>()!;
        rows.ControlsChildWidth = false; // they leave space for the scroll bar
        return list;
    }

    /// <summary>Adds the title to the left half of the header.</summary>
    void AddTitle(string title, float left)
    {
        const float RightMargin = 12;
        var width = Width * TitlePart - left - RightMargin;
        var label = AddText(new(left, 0, width, ButtonSize), 17);
        label.Text = title;
        label.LetterSpacing = 32;
        label.Wraps = false;
    }
}
