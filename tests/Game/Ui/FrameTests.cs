using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests the frames of views, finding views by name, and outlines.</summary>
public class FrameTests : GameTest
{
    readonly Node view;

    public FrameTests()
    {
        view = Node.View("view", Node.View("parent"));
        UIKit.setToRect(new(10, 20, 100, 50), view);
    }

    [Theory]
    [InlineData(20)]
    [InlineData(-20)]
    public void Frames_are_measured_from_the_upper_left_corner(float y)
    {
        UIKit.setToRect(new(10, y, 100, 50), view);
        Assert.Equal((10, -20, 100, 50, 110, -70),
            (view.left(), view.top(), view.width(), view.height(), view.right(), view.bottom()));
        Assert.Equal(new Vector2(60, -45), view.center());
        view.LocalScale = new(2);
        Assert.Equal(new Rect(10, -20, 200, 100), view.frame());
        Assert.Equal(100, view.width());
    }

    public static TheoryData<Action<Node>, Rect> Changes => new()
    {
        { v => v.setLeft(3), new(3, -20, 100, 50) },
        { v => v.setRight(110), new(10, -20, 100, 50) },
        { v => v.setTop(5), new(10, 5, 100, 50) },
        { v => v.setTop(-5), new(10, -5, 100, 50) },
        { v => v.setBottom(-70), new(10, -20, 100, 50) },
        { v => v.setBottom(-10), new(10, 40, 100, 50) },
        { v => v.setCenter(new(60, 45)), new(10, -20, 100, 50) },
        { v => v.setCenter(new(60, -45)), new(10, -20, 100, 50) },
        { v => v.setWidth(-30), new(10, -20, 30, 50) },
        { v => v.setHeight(-30), new(10, -20, 100, 30) },
        { v => UIKit.adjustRect(new(5, 5, 10, 10), v), new(15, -15, 110, 60) },
        { v => UIKit.adjustRect(new(0, 30, 0, 0), v), new(10, -10, 100, 50) },
    };

    [Theory, MemberData(nameof(Changes), DisableDiscoveryEnumeration = true)]
    public void Setting_an_edge_moves_or_resizes_the_view(Action<Node> change, Rect frame)
    {
        change(view);
        Assert.Equal(frame, view.frame());
    }

    [Fact]
    public void Views_are_found_by_name()
    {
        var child = Node.View("343", view);
        var grandchild = Node.View("343", child);
        var image = grandchild.Add<Image>();
        Assert.Same(view, view.GetChildWithTag("view"));
        Assert.Same(child, view.GetChildWithTag("343"));
        Assert.Same(grandchild, view.GetLastChildWithName("343"));
        Assert.Null(view.GetChildWithTag("34"));

        child.Active = false;
        Assert.Same(child, view.GetChildGameObject("343"));
        Assert.Null(view.GetChildGameObject("343", includeParent: false));
        Assert.Null(view.GetChildGameObject("view", includeParent: false));
        Assert.Same(view, view.GetChildGameObject("view", includeParent: true));

        child.Active = true;
        Assert.Same(image, view.GetChildComponent<Image>());
        Assert.Null(view.GetChildComponent<Image>(includeParent: true));
        Assert.Null(view.GetComponentInChildrenOnly<Image>());
        Assert.Equal([image], child.GetComponentsInChildrenOnly<Image>());
    }

    [Fact]
    public void Removed_children_are_found_until_the_end_of_the_frame()
    {
        Node.View("child", Node.View("inner", view));
        view.RemoveAllChildren();
        Assert.True(view.HasChildWithName("child"));
        Step();
        Assert.Single(view.DescendantsAndSelf());
    }

    [Fact]
    public void Outlines_are_on_the_edges_of_a_view()
    {
        view.addOutline();
        view.addOutline(isWhite: true);
        Assert.Equal([new(0, 0, 100, 1), new(99, 0, 1, 50), new(0, -49, 100, 1), new(0, 0, 1, 50)],
            view.Children.Select(line => line.frame()));

        view.addOutline(100, 64, 1, Color.White); // as if the view now showed a taller row
        Assert.Equal((4, -63), (view.Children.Count, view.Children[2].top()));

        view.removeOutline();
        Assert.Empty(view.Children);

        var button = Node.View("button", view);
        UIKit.setToRect(new(10, 10, 20, 5), button);
        button.addOutline();
        view.addOutline(); // doesn't affect the outline of the button
        Assert.Equal((new(0, -4, 20, 1), 5), (button.Children[2].frame(), view.Children.Count));

        view.removeOutline();
        Assert.Equal(4, button.Children.Count);
        button.DestroyNow();

        view.AddOutline(Color.White);
        Assert.Equal(["Outline-Top", "Outline-Right", "Outline-Bottom", "Outline-Left"], view.Children.Select(line => line.Name));
        Assert.Equal([new(0, 49, 100, 1), new(99, 0, 1, 50), new(0, 0, 100, 1), new(0, 0, 1, 50)],
            view.Children.Select(line => line.Box.RectInParent));
    }
}
