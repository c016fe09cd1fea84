using System.Numerics;

namespace Verdanova.Engine.Tests;

public sealed class ScrollViewTests : IDisposable
{
    readonly HeadlessHost host = new(720, 405); // at this size, one unit is one pixel
    readonly Node canvas = new Node("Canvas").Add<Canvas>().Node;

    public void Dispose() => host.Dispose();

    sealed class TapRecorder : Component, ITapHandler
    {
        public int Count;
        public void Tapped(PointerEvent e) => Count++;
    }

    /// <summary>Creates a scroll view of 200 by 200 units, with content of the given size.</summary>
    ScrollView AddScrollView(float width, float height, Axis axis = Axis.Vertical, Node? parent = null)
    {
        var view = Node.View("view", parent ?? canvas);
        view.Box.PlaceFromTopLeft(0, 0, 200, 200);
        var scroll = ScrollView.AddTo(view, axis);
        scroll.Content!.Get<ContentFitter>()!.Enabled = false;
        scroll.Content.Box.AnchorMax = scroll.Content.Box.AnchorMin = new Vector2(0, 1);
        scroll.Content.Box.SizeDelta = new Vector2(width, height);
        return scroll;
    }

    static Vector2 PointAt(float x, float y) => new(x, 405 - y);

    static void AssertNear(float expected, float actual, float tolerance = 0.5f) =>
        Assert.True(MathF.Abs(expected - actual) <= tolerance, $"expected {expected}, got {actual}");

    [Fact]
    public void Offsets_are_measured_from_the_upper_left_corner_and_are_never_NaN()
    {
        var scroll = AddScrollView(500, 1200);
        Assert.Equal((Vector2.Zero, new Vector2(0, 1)), (scroll.Offset, scroll.NormalizedPosition));

        scroll.NormalizedPosition = new Vector2(0.5f, 0.25f);
        Assert.Equal(new Vector2(150, 750), scroll.Offset);
        Assert.Equal(new Vector2(0.5f, 0.25f), scroll.NormalizedPosition);

        // Content that is zoomed about its center, such as a map, can be scrolled to all of its edges.
        scroll.Content!.Box.Pivot = new Vector2(0.5f);
        scroll.Content.LocalScale = new Vector3(2);
        scroll.NormalizedPosition = new Vector2(1, 0);
        Assert.Equal(new Vector2(800, 2200), scroll.Offset);

        scroll.Content.LocalScale = Vector3.One;
        scroll.ScrollsHorizontally = true;
        foreach (var size in new[] { new Vector2(200), new Vector2(50), Vector2.Zero })
        {
            scroll.Content.Box.SizeDelta = size;
            scroll.NormalizedPosition = new Vector2(0.5f, 0.5f);
            host.Step(0.5);
            Assert.Equal(new Vector2(0, 1), scroll.NormalizedPosition);
            // Content that is smaller than the view is placed by its pivot.
            Assert.Equal(100, scroll.Content.Box.RectInParent.Center.X);
        }
    }

    [Fact]
    public void Content_follows_the_pointer_and_keeps_moving_after_a_swipe()
    {
        var scroll = AddScrollView(200, 2000);
        host.PressMouse(PointAt(100, 180));
        host.MoveTo(PointAt(100, 150));
        Assert.Equal(30, scroll.Offset.Y);

        host.MoveTo(PointAt(100, 120));
        host.MoveTo(PointAt(100, 90));
        Assert.Equal(new Vector2(0, 90), scroll.Offset);

        host.ReleaseMouse();
        host.Step(0.2);
        Assert.InRange(scroll.Offset.Y, 200, 500);

        host.Step(5);
        var offset = scroll.Offset.Y;
        Assert.Equal(Vector2.Zero, scroll.Velocity);

        // If the pointer rests before it is released, the content doesn't keep moving.
        host.PressMouse(PointAt(100, 150));
        host.MoveTo(PointAt(100, 100));
        host.Step(0.3);
        host.ReleaseMouse();
        host.Step(1);
        AssertNear(offset + 50, scroll.Offset.Y, 3);
    }

    [Fact]
    public void Only_one_of_two_fingers_moves_the_content()
    {
        var scroll = AddScrollView(200, 2000);
        host.Touch(1, TouchPhase.Began, PointAt(50, 150));
        host.Touch(1, TouchPhase.Moved, PointAt(50, 130));
        host.Touch(2, TouchPhase.Began, PointAt(150, 100));
        host.Touch(2, TouchPhase.Moved, PointAt(150, 50));
        host.Touch(1, TouchPhase.Moved, PointAt(50, 120));
        Assert.Equal(30, scroll.Offset.Y);

        host.Touch(1, TouchPhase.Ended, PointAt(50, 120));
        host.Touch(2, TouchPhase.Moved, PointAt(150, 40));
        var offset = scroll.Offset.Y;
        host.Touch(2, TouchPhase.Moved, PointAt(150, 20));
        Assert.Equal(offset + 20, scroll.Offset.Y, 0.01);
    }

    [Fact]
    public void Content_can_be_pulled_past_its_edge_and_springs_back()
    {
        var scroll = AddScrollView(200, 500);
        host.PressMouse(PointAt(100, 20));
        for (var i = 1; i <= 10; i++)
            host.MoveTo(PointAt(100, 20 + i * 18));
        Assert.InRange(scroll.Offset.Y, -100, -40);
        Assert.True(scroll.NormalizedPosition.Y > 1);

        var pulled = scroll.Offset.Y;
        host.ReleaseMouse();
        for (var last = pulled; last < 0; last = scroll.Offset.Y)
        {
            host.Step();
            // The content may move a little farther at first but doesn't swing past the edge on its way back.
            Assert.InRange(scroll.Offset.Y, pulled - 60, 0);
        }

        scroll.IsElastic = false;
        scroll.Offset = new Vector2(0, -50);
        host.Step();
        Assert.Equal(0, scroll.Offset.Y);

        host.Drag(PointAt(100, 180), PointAt(100, 20), steps: 3);
        host.Step(3);
        Assert.Equal(300, scroll.Offset.Y);

        host.Drag(PointAt(100, 180), PointAt(100, 20), steps: 3);
        Assert.Equal(300, scroll.Offset.Y);
    }

    [Fact]
    public void The_wheel_scrolls_by_each_notch_but_not_past_the_end()
    {
        var scroll = AddScrollView(200, 500);
        host.MoveTo(PointAt(100, 100));
        host.TurnWheel(-1);
        host.TurnWheel(-1);
        Assert.InRange(scroll.Offset.Y, 10, 60);

        host.Step(0.5);
        Assert.Equal(120, scroll.Offset.Y, 0.01);

        // Turning the wheel back takes effect at once, even if the last scroll isn't finished.
        host.TurnWheel(-2);
        host.TurnWheel(1);
        var offsetBefore = scroll.Offset.Y;
        host.Step();
        Assert.True(scroll.Offset.Y < offsetBefore);

        host.TurnWheel(-9);
        for (var i = 0; i < 60; i++)
        {
            host.Step();
            Assert.InRange(scroll.Offset.Y, 0, 300);
        }
        Assert.Equal(300, scroll.Offset.Y);

        // The steps of a trackpad are small and take effect at once.
        host.TurnWheel(0.25f);
        Assert.Equal(285, scroll.Offset.Y);
    }

    [Fact]
    public void A_press_that_drags_or_stops_a_list_doesnt_tap_a_button_in_it()
    {
        var scroll = AddScrollView(200, 2000);
        var button = Node.View("button", scroll.Content);
        button.Add<LayoutOverride>().PreferredHeight = 2000;
        button.Add<Image>();
        var taps = button.Add<TapRecorder>();
        host.Step();
        host.Tap(PointAt(100, 100));
        Assert.Equal(1, taps.Count);

        host.Drag(PointAt(100, 180), PointAt(100, 20), steps: 4);
        Assert.Equal(1, taps.Count);
        Assert.True(scroll.Velocity.Y > 500);

        host.Tap(PointAt(100, 100));
        var offset = scroll.Offset.Y;
        host.Step(1);
        Assert.Equal((1, offset), (taps.Count, scroll.Offset.Y));

        host.Tap(PointAt(100, 100));
        Assert.Equal(2, taps.Count);
    }

    [Theory]
    [InlineData(0, -90, 0, 90)]
    [InlineData(-90, 20, 90, 0)]
    public void A_drag_scrolls_the_list_that_moves_in_its_direction(float x, float y, float outerOffset, float innerOffset)
    {
        var outer = AddScrollView(1000, 200, Axis.Horizontal);
        outer.Content!.Get<HorizontalLayout>()!.Enabled = false;
        var inner = AddScrollView(200, 1000, Axis.Vertical, outer.Content);
        host.PressMouse(PointAt(100, 100));
        host.MoveTo(PointAt(100 + x / 2, 100 + y / 2));
        host.MoveTo(PointAt(100 + x, 100 + y));
        Assert.Equal((outerOffset, innerOffset), (outer.Offset.X, inner.Offset.Y));
    }

    [Fact]
    public void Changes_are_reported_once_per_frame()
    {
        var scroll = AddScrollView(200, 1200);
        host.Step();
        var positions = new List<Vector2>();
        scroll.Changed += positions.Add;
        host.Step(0.1);
        Assert.Empty(positions);

        scroll.Offset = new Vector2(0, 100);
        scroll.Offset = new Vector2(0, 500);
        host.Step(0.1);
        Assert.Equal([new Vector2(0, 0.5f)], positions);

        scroll.Content!.Box.SizeDelta = new Vector2(200, 700);
        host.Step();
        Assert.Equal(new Vector2(0, 0), positions[^1]);
    }

    [Fact]
    public void The_scroll_bar_can_be_dragged_and_tapped()
    {
        var scroll = AddScrollView(200, 2000);
        host.PressMouse(PointAt(194, 10)); // on the thumb, which is 28 units long
        Assert.Equal(0, scroll.Offset.Y);

        host.MoveTo(PointAt(194, 10 + 83));
        Assert.Equal(900, scroll.Offset.Y, 0.01);
        host.MoveTo(PointAt(194, 400));
        Assert.Equal(1800, scroll.Offset.Y);

        host.ReleaseMouse();
        host.Tap(PointAt(194, 100));
        Assert.Equal(900, scroll.Offset.Y, 0.01);
    }
}
