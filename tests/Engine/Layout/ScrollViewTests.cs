using System.Numerics;

namespace Verdanova.Engine.Tests;

public sealed class ScrollViewTests : IDisposable
{
    readonly HeadlessHost host = new(720, 405); // at this size, one unit is one pixel
    readonly Node canvas = new Node("Canvas").Add<Canvas>().Node;

    public void Dispose() => host.Dispose();

    sealed class Taps : Component, ITapHandler
    {
        public int Count;
        public void Tapped(PointerEvent e) => Count++;
    }

    /// <summary>Creates a scroll view of 200 by 200 units, with content of the given size.</summary>
    ScrollView Make(float width, float height, Axis along = Axis.Vertical, Node? parent = null)
    {
        var view = Node.View("view", parent ?? canvas);
        view.Box.PlaceFromTopLeft(0, 0, 200, 200);
        var scroll = ScrollView.AddTo(view, along);
        scroll.Content!.Get<ContentFitter>()!.Enabled = false;
        scroll.Content.Box.AnchorMax = scroll.Content.Box.AnchorMin = new Vector2(0, 1);
        scroll.Content.Box.SizeDelta = new Vector2(width, height);
        return scroll;
    }

    static Vector2 At(float x, float y) => new(x, 405 - y);

    static void Near(float expected, float actual, float tolerance = 0.5f) =>
        Assert.True(MathF.Abs(expected - actual) <= tolerance, $"expected {expected}, got {actual}");

    [Fact]
    public void Positions_count_from_the_upper_left_and_are_always_numbers()
    {
        var scroll = Make(500, 1200);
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
    public void Content_stays_under_the_finger_and_goes_on_when_it_is_thrown()
    {
        var scroll = Make(200, 2000);
        host.PressMouse(At(100, 180));
        host.MoveTo(At(100, 150));
        Assert.Equal(30, scroll.Offset.Y);
        host.MoveTo(At(100, 120));
        host.MoveTo(At(100, 90));
        Assert.Equal(new Vector2(0, 90), scroll.Offset);
        host.ReleaseMouse();
        host.Step(0.2);
        Assert.InRange(scroll.Offset.Y, 200, 500);
        host.Step(5);
        var rest = scroll.Offset.Y;
        Assert.Equal(Vector2.Zero, scroll.Velocity);

        // If the pointer rests before it is released, the content doesn't keep moving.
        host.PressMouse(At(100, 150));
        host.MoveTo(At(100, 100));
        host.Step(0.3);
        host.ReleaseMouse();
        host.Step(1);
        Near(rest + 50, scroll.Offset.Y, 3);
    }

    [Fact]
    public void Of_two_fingers_one_moves_the_content()
    {
        var scroll = Make(200, 2000);
        host.Touch(1, TouchPhase.Began, At(50, 150));
        host.Touch(1, TouchPhase.Moved, At(50, 130));
        host.Touch(2, TouchPhase.Began, At(150, 100));
        host.Touch(2, TouchPhase.Moved, At(150, 50));
        host.Touch(1, TouchPhase.Moved, At(50, 120));
        Assert.Equal(30, scroll.Offset.Y);
        host.Touch(1, TouchPhase.Ended, At(50, 120));
        host.Touch(2, TouchPhase.Moved, At(150, 40));
        var taken = scroll.Offset.Y;
        host.Touch(2, TouchPhase.Moved, At(150, 20));
        Assert.Equal(taken + 20, scroll.Offset.Y, 0.01);
    }

    [Fact]
    public void Edges_give_way_and_spring_back_without_swinging()
    {
        var scroll = Make(200, 500);
        host.PressMouse(At(100, 20));
        for (var i = 1; i <= 10; i++)
            host.MoveTo(At(100, 20 + i * 18));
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
        host.Drag(At(100, 180), At(100, 20), steps: 3);
        host.Step(3);
        Assert.Equal(300, scroll.Offset.Y);
        host.Drag(At(100, 180), At(100, 20), steps: 3);
        Assert.Equal(300, scroll.Offset.Y);
    }

    [Fact]
    public void Each_notch_of_the_wheel_counts_and_none_leads_past_the_end()
    {
        var scroll = Make(200, 500);
        host.MoveTo(At(100, 100));
        host.TurnWheel(-1);
        host.TurnWheel(-1);
        Assert.InRange(scroll.Offset.Y, 10, 60);
        host.Step(0.5);
        Assert.Equal(120, scroll.Offset.Y, 0.01);

        // Turning the wheel back takes effect at once, even if the last scroll isn't finished.
        host.TurnWheel(-2);
        host.TurnWheel(1);
        var turned = scroll.Offset.Y;
        host.Step();
        Assert.True(scroll.Offset.Y < turned);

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
    public void A_button_in_a_list_is_tapped_unless_the_press_drags_or_catches_the_list()
    {
        var scroll = Make(200, 2000);
        var button = Node.View("button", scroll.Content);
        button.Add<LayoutOverride>().PreferredHeight = 2000;
        button.Add<Image>();
        var taps = button.Add<Taps>();
        host.Step();
        host.Tap(At(100, 100));
        Assert.Equal(1, taps.Count);
        host.Drag(At(100, 180), At(100, 20), steps: 4);
        Assert.Equal(1, taps.Count);
        Assert.True(scroll.Velocity.Y > 500);

        host.Tap(At(100, 100));
        var caught = scroll.Offset.Y;
        host.Step(1);
        Assert.Equal((1, caught), (taps.Count, scroll.Offset.Y));
        host.Tap(At(100, 100));
        Assert.Equal(2, taps.Count);
    }

    [Theory]
    [InlineData(0, -90, 0, 90)]
    [InlineData(-90, 20, 90, 0)]
    public void A_drag_goes_to_the_list_that_moves_its_way(float x, float y, float outerMoves, float innerMoves)
    {
        var outer = Make(1000, 200, Axis.Horizontal);
        outer.Content!.Get<HorizontalLayout>()!.Enabled = false;
        var inner = Make(200, 1000, Axis.Vertical, outer.Content);
        host.PressMouse(At(100, 100));
        host.MoveTo(At(100 + x / 2, 100 + y / 2));
        host.MoveTo(At(100 + x, 100 + y));
        Assert.Equal((outerMoves, innerMoves), (outer.Offset.X, inner.Offset.Y));
    }

    [Fact]
    public void Changes_are_told_once_a_frame()
    {
        var scroll = Make(200, 1200);
        host.Step();
        var messages = new List<Vector2>();
        scroll.Changed += messages.Add;
        host.Step(0.1);
        Assert.Empty(messages);
        scroll.Offset = new Vector2(0, 100);
        scroll.Offset = new Vector2(0, 500);
        host.Step(0.1);
        Assert.Equal([new Vector2(0, 0.5f)], messages);
        scroll.Content!.Box.SizeDelta = new Vector2(200, 700);
        host.Step();
        Assert.Equal(new Vector2(0, 0), messages[^1]);
    }

    [Fact]
    public void The_bar_shows_the_place_and_leads_anywhere()
    {
        var scroll = Make(200, 2000);
        host.PressMouse(At(194, 10)); // on the thumb, which is 28 units long
        Assert.Equal(0, scroll.Offset.Y);
        host.MoveTo(At(194, 10 + 83));
        Assert.Equal(900, scroll.Offset.Y, 0.01);
        host.MoveTo(At(194, 400));
        Assert.Equal(1800, scroll.Offset.Y);
        host.ReleaseMouse();
        host.Tap(At(194, 100));
        Assert.Equal(900, scroll.Offset.Y, 0.01);
    }
}
