using System.Numerics;

namespace Verdanova.Engine.Tests;

public sealed class PointerTests : IDisposable
{
    static readonly List<string> events = [];
    readonly HeadlessHost host = new(720, 405); // at this size, one unit is one pixel
    readonly Node canvas = new Node("Canvas").Add<Canvas>().Node;

    public PointerTests() => events.Clear();

    public void Dispose() => host.Dispose();

    abstract class EventRecorder : Component
    {
        protected void Record(string name) => events.Add(name + " " + Node.Name);
    }

    sealed class TapRecorder : EventRecorder, ITapHandler, IPressHandler
    {
        public void PointerDown(PointerEvent e) => Record("down");
        public void PointerUp(PointerEvent e) => Record("up");
        public void Tapped(PointerEvent e) => Record(e.Taps == 1 ? "tap" : "tap" + e.Taps);
    }

    sealed class DragRecorder : EventRecorder, IDragHandler
    {
        public void DragBegan(PointerEvent e) => Record("begin");
        public void Dragged(PointerEvent e) => Record($"drag {e.Delta.X}");
        public void DragEnded(PointerEvent e) => Record("end");
    }

    sealed class HoverRecorder : EventRecorder, IHoverHandler, IWheelHandler
    {
        public void PointerEntered(PointerEvent e) => Record("enter");
        public void PointerLeft(PointerEvent e) => Record("leave");
        public void WheelTurned(PointerEvent e) => Record($"wheel {e.Wheel.Y}");
    }

    sealed class SilentHandler : Component, IHoverHandler, IDragHandler, IPressHandler
    {
        public void PointerEntered(PointerEvent e) { }
        public void PointerLeft(PointerEvent e) { }
        public void DragBegan(PointerEvent e) { }
        public void Dragged(PointerEvent e) { }
        public void DragEnded(PointerEvent e) { }
        public void PointerDown(PointerEvent e) { }
        public void PointerUp(PointerEvent e) { }
    }

    Node AddPanel(string name, float x, float y, float size, Node? parent = null)
    {
        var view = Node.View(name, parent ?? canvas);
        view.Box.PlaceFromBottomLeft(x, y, size, size);
        view.Add<Image>();
        return view;
    }

    [Fact]
    public void A_tap_goes_only_to_the_topmost_handler()
    {
        var panel = AddPanel("panel", 0, 0, 300);
        panel.Add<TapRecorder>();
        var button = AddPanel("button", 100, 100, 100, panel);
        button.Add<TapRecorder>();
        AddPanel("icon", 10, 10, 50, button);
        AddPanel("plain", 250, 250, 20, panel);

        host.Tap(new Vector2(130, 130));
        host.Tap(new Vector2(260, 260));
        host.Tap(new Vector2(500, 130));
        Assert.Equal(["down button", "up button", "tap button", "down panel", "up panel", "tap panel"], events);
        Assert.Equal(["icon", "button", "panel"], Pointer.HitTestAll(new Vector2(130, 130)).Select(g => g.Node.Name));
    }

    public static TheoryData<string, Action<Node>> PanelsOverButton => new()
    {
        { "lid", _ => { } },
        { "button", lid => lid.Active = false },
        { "button", lid => lid.Get<Image>()!.Enabled = false },
        { "button", lid => lid.Get<Image>()!.IsHitTestVisible = false },
        { "button", lid => lid.Add<CanvasGroup>().IsHitTestVisible = false },
        { "lid", lid => lid.Add<CanvasGroup>().Alpha = 0 },
        { "button", lid => lid.MoveToBack() },
        { "button", lid => lid.LocalAngles = new Vector3(0, 0, 90) },
        { "button", lid => lid.LocalScale = new Vector3(0.1f) },
        { "button", lid => lid.LocalScale = Vector3.Zero },
        { "button", lid =>
        {
            lid.SetParent(AddClip(lid.Parent, 0));
        } },
        { "lid", lid =>
        {
            lid.SetParent(AddClip(lid.Parent, 100));
        } },
    };

    [Theory]
    [InlineData(0.4f, "tap old")]
    [InlineData(0.5f, "tap old, tap2 new")]
    public void A_double_click_doesnt_reach_a_view_that_has_only_begun_to_appear(float alpha, string expected)
    {
        AddPanel("old", 0, 0, 100).Add<TapRecorder>();
        host.Tap(new Vector2(50, 50));
        var view = AddPanel("new", 0, 0, 100);
        view.Add<TapRecorder>();
        view.Add<CanvasGroup>().Alpha = alpha;
        host.Tap(new Vector2(50, 50));
        Assert.Equal(expected, string.Join(", ", events.Where(static what => what.StartsWith("tap"))));
    }

    static Node AddClip(Node? parent, float size)
    {
        var clip = Node.View("clip", parent);
        clip.Box.PlaceFromBottomLeft(100, 100, size, size);
        clip.Add<ClipRect>();
        return clip;
    }

    [Theory]
    [MemberData(nameof(PanelsOverButton))]
    public void A_panel_over_a_button_blocks_touches_only_while_it_can_be_touched(string expected, Action<Node> change)
    {
        AddPanel("button", 100, 100, 100);
        var panel = AddPanel("lid", 100, 100, 100);
        change(panel);
        Assert.Equal(expected, Pointer.HitTest(new Vector2(150, 150))?.Node.Name);
    }

    [Fact]
    public void A_press_that_becomes_a_drag_isnt_a_tap()
    {
        var list = AddPanel("list", 0, 0, 300);
        list.Add<DragRecorder>();
        AddPanel("row", 0, 0, 100, list).Add<TapRecorder>();
        var plain = AddPanel("plain", 400, 0, 100);
        plain.Add<TapRecorder>();

        host.Drag(new Vector2(50, 50), new Vector2(80, 50), steps: 2);
        host.Drag(new Vector2(50, 50), new Vector2(52, 50), steps: 1);
        Assert.Equal(["down row", "up row", "begin list", "drag 15 list", "drag 15 list", "end list", "down row", "up row",
            "tap row"], events);

        // Nothing here can be dragged. However far a press moves, it is a tap if it ends on the object where it began.
        events.Clear();
        host.Drag(new Vector2(410, 50), new Vector2(490, 50));
        host.Step(1);
        host.Drag(new Vector2(410, 50), new Vector2(550, 50));
        Assert.Equal(["down plain", "up plain", "tap plain", "down plain", "up plain"], events);
    }

    sealed class ScrollRecorder : EventRecorder, IDragHandler
    {
        public bool WantsDrag(PointerEvent e) => MathF.Abs(e.Position.Y - e.PressPosition.Y) > 30;
        public void DragBegan(PointerEvent e) => Record("begin");
        public void Dragged(PointerEvent e) { }
        public void DragEnded(PointerEvent e) => Record("end");
    }

    [Fact]
    public void A_press_becomes_a_drag_only_when_a_handler_wants_it()
    {
        var list = AddPanel("list", 0, 0, 300);
        list.Add<ScrollRecorder>();
        AddPanel("row", 0, 0, 100, list).Add<TapRecorder>();
        host.Drag(new Vector2(10, 50), new Vector2(90, 50));
        host.Drag(new Vector2(10, 50), new Vector2(50, 95));
        Assert.Equal(["down row", "up row", "tap row", "down row", "up row", "begin list", "end list"], events);
    }

    public static TheoryData<string, Action<Node>> WaysToDisappear => new()
    {
        { "hidden", node => node.Active = false },
        { "disabled", node => { foreach (var c in node.Components)
            c.Enabled = false; } },
        { "parent hidden", node => node.Parent!.Active = false },
        { "destroyed", node => node.Destroy() },
        { "covered", node =>
        {
            var lid = Node.View("lid", node.Parent);
            lid.Box.Fill();
            lid.Add<Image>();
        } },
    };

    [Theory]
    [MemberData(nameof(WaysToDisappear))]
    public void An_object_that_disappears_during_a_press_gets_its_end_but_no_tap(string way, Action<Node> makeDisappear)
    {
        var button = AddPanel("button", 0, 0, 100);
        button.Add<TapRecorder>();
        host.PressMouse(new Vector2(50, 50));
        makeDisappear(button);
        host.Step(0.1);
        host.ReleaseMouse();
        Assert.Equal(way == "destroyed" ? ["down button"] : ["down button", "up button"], events);
    }

    [Fact]
    public void The_mouse_is_over_an_object_while_it_is_over_its_children()
    {
        var card = AddPanel("card", 100, 0, 100);
        card.Add<HoverRecorder>();
        AddPanel("icon", 20, 20, 20, card).Add<HoverRecorder>();
        AddPanel("other", 300, 0, 100).Add<HoverRecorder>();
        host.Step();
        foreach (var x in (int[])[110, 130, 110, 250])
            host.MoveTo(new Vector2(x, 30));
        Assert.Equal(["enter card", "enter icon", "leave icon", "leave card"], events);

        events.Clear();
        host.MoveTo(new Vector2(130, 30));
        host.TurnWheel(2);
        card.Active = false;
        host.Step();
        Assert.Equal(["enter icon", "enter card", "wheel 2 icon", "leave card", "leave icon"], events);

        // While the button is held, the mouse doesn't enter other objects. Fingers never hover.
        events.Clear();
        host.Drag(new Vector2(250, 30), new Vector2(350, 30));
        Assert.Empty(events);

        host.Step();
        Input.PostMouseLeave();
        host.Step();
        host.MoveTo(new Vector2(350, 30));
        host.Touch(0, TouchPhase.Began, new Vector2(350, 30));
        Assert.Equal(["enter other", "leave other", "enter other", "leave other"], events);
    }

    [Fact]
    public void Each_finger_presses_independently()
    {
        AddPanel("left", 0, 0, 100).Add<TapRecorder>();
        AddPanel("right", 200, 0, 100).Add<DragRecorder>();

        host.Touch(1, TouchPhase.Began, new Vector2(50, 50));
        host.Touch(2, TouchPhase.Began, new Vector2(250, 50));
        host.Touch(2, TouchPhase.Moved, new Vector2(280, 50));
        host.Touch(1, TouchPhase.Ended, new Vector2(50, 50));
        host.Touch(2, TouchPhase.Canceled, new Vector2(280, 50));
        host.Touch(1, TouchPhase.Began, new Vector2(50, 50));
        host.Touch(1, TouchPhase.Canceled, new Vector2(50, 50));
        Assert.Equal(["down left", "begin right", "drag 30 right", "up left", "tap left", "end right", "down left", "up left"],
            events);
    }

    sealed class SceneChanger : Component, ITapHandler
    {
        public void Tapped(PointerEvent e) => Scenes.Load("Elsewhere");
    }

    sealed class OtherScene : Scene
    {
        public override void Build() { }
    }

    /// <summary>A tap that opens another screen cancels all other presses, because their effects would continue there.</summary>
    [Fact]
    public void Leaving_a_scene_cancels_all_other_presses()
    {
        Scenes.Add("Elsewhere", static () => new OtherScene());
        Input.MultiTouch = true;
        AddPanel("way out", 0, 0, 100).Add<SceneChanger>();
        AddPanel("offer", 200, 0, 100).Add<TapRecorder>();

        host.Touch(1, TouchPhase.Began, new Vector2(50, 50));
        host.Touch(2, TouchPhase.Began, new Vector2(250, 50));
        Input.PostTouch(1, TouchPhase.Ended, new Vector2(50, 50));
        host.Touch(2, TouchPhase.Ended, new Vector2(250, 50));
        Assert.Equal("Elsewhere", Scenes.Active);
        Assert.DoesNotContain("tap offer", events);
    }

    [Fact]
    public void Quick_taps_are_counted()
    {
        AddPanel("field", 0, 0, 100).Add<TapRecorder>();
        host.Tap(new Vector2(50, 50));
        host.Tap(new Vector2(51, 50));
        host.Tap(new Vector2(90, 50));
        host.Step(0.5);
        host.Tap(new Vector2(90, 50));
        Assert.Equal(["tap field", "tap2 field", "tap field", "tap field"], events.Where(s => s.StartsWith("tap")));
    }

    [Fact]
    public void Pointer_input_allocates_nothing()
    {
        for (var i = 0; i < 20; i++)
            AddPanel("panel" + i, i, i, 100, i % 4 == 0 ? canvas : canvas.Children[^1]).Add<SilentHandler>();
        Run(200);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Run(200);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        static void Run(int steps)
        {
            for (var i = 0; i < steps; i++)
            {
                Input.PostMouseMove(new Vector2(i % 90, 30));
                Input.PostMouseButton(MouseButton.Left, i % 20 < 10);
                Input.PostText("a");
                Input.BeginStep();
                Pointer.Step();
            }
        }
    }
}
