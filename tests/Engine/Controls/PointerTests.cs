using System.Numerics;

namespace Verdanova.Engine.Tests;

public sealed class PointerTests : IDisposable
{
    static readonly List<string> seen = [];
    readonly HeadlessHost host = new(720, 405); // at this size, one unit is one pixel
    readonly Node canvas = new Node("Canvas").Add<Canvas>().Node;

    public PointerTests() => seen.Clear();

    public void Dispose() => host.Dispose();

    abstract class Witness : Component
    {
        protected void See(string what) => seen.Add(what + " " + Node.Name);
    }

    sealed class Taps : Witness, ITapHandler, IPressHandler
    {
        public void PointerDown(PointerEvent e) => See("down");
        public void PointerUp(PointerEvent e) => See("up");
        public void Tapped(PointerEvent e) => See(e.Taps == 1 ? "tap" : "tap" + e.Taps);
    }

    sealed class Drags : Witness, IDragHandler
    {
        public void DragBegan(PointerEvent e) => See("begin");
        public void Dragged(PointerEvent e) => See($"drag {e.Delta.X}");
        public void DragEnded(PointerEvent e) => See("end");
    }

    sealed class Hovers : Witness, IHoverHandler, IWheelHandler
    {
        public void PointerEntered(PointerEvent e) => See("enter");
        public void PointerLeft(PointerEvent e) => See("leave");
        public void WheelTurned(PointerEvent e) => See($"wheel {e.Wheel.Y}");
    }

    sealed class Silent : Component, IHoverHandler, IDragHandler, IPressHandler
    {
        public void PointerEntered(PointerEvent e) { }
        public void PointerLeft(PointerEvent e) { }
        public void DragBegan(PointerEvent e) { }
        public void Dragged(PointerEvent e) { }
        public void DragEnded(PointerEvent e) { }
        public void PointerDown(PointerEvent e) { }
        public void PointerUp(PointerEvent e) { }
    }

    Node Panel(string name, float x, float y, float size, Node? parent = null)
    {
        var view = Node.View(name, parent ?? canvas);
        view.Box.PlaceFromBottomLeft(x, y, size, size);
        view.Add<Image>();
        return view;
    }

    [Fact]
    public void A_tap_goes_to_the_topmost_taker_and_no_further()
    {
        var panel = Panel("panel", 0, 0, 300);
        panel.Add<Taps>();
        var button = Panel("button", 100, 100, 100, panel);
        button.Add<Taps>();
        Panel("icon", 10, 10, 50, button);
        Panel("plain", 250, 250, 20, panel);
        host.Tap(new Vector2(130, 130));
        host.Tap(new Vector2(260, 260));
        host.Tap(new Vector2(500, 130));
        Assert.Equal(["down button", "up button", "tap button", "down panel", "up panel", "tap panel"], seen);
        Assert.Equal(["icon", "button", "panel"], Pointer.HitTestAll(new Vector2(130, 130)).Select(g => g.Node.Name));
    }

    public static TheoryData<string, Action<Node>> Coverings => new()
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
            lid.SetParent(Panel(lid, 0));
            lid.Parent!.Add<ClipRect>();
        } },
        { "lid", lid =>
        {
            lid.SetParent(Panel(lid, 100));
            lid.Parent!.Add<ClipRect>();
        } },
    };

    [Theory]
    [InlineData(0.4f, "tap old")]
    [InlineData(0.5f, "tap old, tap2 new")]
    public void The_second_half_of_a_double_click_is_not_for_what_only_begins_to_show(float alpha, string heard)
    {
        Panel("old", 0, 0, 100).Add<Taps>();
        host.Tap(new Vector2(50, 50));
        var view = Panel("new", 0, 0, 100);
        view.Add<Taps>();
        view.Add<CanvasGroup>().Alpha = alpha;
        host.Tap(new Vector2(50, 50));
        Assert.Equal(heard, string.Join(", ", seen.Where(static what => what.StartsWith("tap"))));
    }

    static Node Panel(Node lid, float size)
    {
        var frame = Node.View("frame", lid.Parent);
        frame.Box.PlaceFromBottomLeft(100, 100, size, size);
        return frame;
    }

    [Theory]
    [MemberData(nameof(Coverings))]
    public void What_covers_a_button_takes_its_touches_only_while_it_is_there(string hit, Action<Node> change)
    {
        Panel("button", 100, 100, 100);
        var lid = Panel("lid", 100, 100, 100);
        change(lid);
        Assert.Equal(hit, Pointer.HitTest(new Vector2(150, 150))?.Node.Name);
    }

    [Fact]
    public void A_press_that_becomes_a_drag_is_no_tap()
    {
        var list = Panel("list", 0, 0, 300);
        list.Add<Drags>();
        Panel("row", 0, 0, 100, list).Add<Taps>();
        var plain = Panel("plain", 400, 0, 100);
        plain.Add<Taps>();

        host.Drag(new Vector2(50, 50), new Vector2(80, 50), steps: 2);
        host.Drag(new Vector2(50, 50), new Vector2(52, 50), steps: 1);
        Assert.Equal(["down row", "up row", "begin list", "drag 15 list", "drag 15 list", "end list", "down row", "up row",
            "tap row"], seen);

        // Nothing here can be dragged. However far a press moves, it is a tap if it ends on the object where it began.
        seen.Clear();
        host.Drag(new Vector2(410, 50), new Vector2(490, 50));
        host.Step(1);
        host.Drag(new Vector2(410, 50), new Vector2(550, 50));
        Assert.Equal(["down plain", "up plain", "tap plain", "down plain", "up plain"], seen);
    }

    sealed class Scrolls : Witness, IDragHandler
    {
        public bool WantsDrag(PointerEvent e) => MathF.Abs(e.Position.Y - e.PressPosition.Y) > 30;
        public void DragBegan(PointerEvent e) => See("begin");
        public void Dragged(PointerEvent e) { }
        public void DragEnded(PointerEvent e) => See("end");
    }

    [Fact]
    public void A_drag_that_nobody_wants_stays_a_press_until_somebody_does()
    {
        var list = Panel("list", 0, 0, 300);
        list.Add<Scrolls>();
        Panel("row", 0, 0, 100, list).Add<Taps>();
        host.Drag(new Vector2(10, 50), new Vector2(90, 50));
        host.Drag(new Vector2(10, 50), new Vector2(50, 95));
        Assert.Equal(["down row", "up row", "tap row", "down row", "up row", "begin list", "end list"], seen);
    }

    public static TheoryData<string, Action<Node>> Ends => new()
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
    [MemberData(nameof(Ends))]
    public void An_object_that_goes_away_during_a_press_gets_its_end_but_no_tap(string how, Action<Node> end)
    {
        var button = Panel("button", 0, 0, 100);
        button.Add<Taps>();
        host.PressMouse(new Vector2(50, 50));
        end(button);
        host.Step(0.1);
        host.ReleaseMouse();
        Assert.Equal(how == "destroyed" ? ["down button"] : ["down button", "up button"], seen);
    }

    [Fact]
    public void The_mouse_enters_and_leaves_an_object_with_all_that_is_on_it()
    {
        var card = Panel("card", 100, 0, 100);
        card.Add<Hovers>();
        Panel("icon", 20, 20, 20, card).Add<Hovers>();
        Panel("other", 300, 0, 100).Add<Hovers>();
        host.Step();
        foreach (var x in (int[])[110, 130, 110, 250])
            host.MoveTo(new Vector2(x, 30));
        Assert.Equal(["enter card", "enter icon", "leave icon", "leave card"], seen);

        seen.Clear();
        host.MoveTo(new Vector2(130, 30));
        host.TurnWheel(2);
        card.Active = false;
        host.Step();
        Assert.Equal(["enter icon", "enter card", "wheel 2 icon", "leave card", "leave icon"], seen);

        // While the button is held, the mouse doesn't enter other objects. Fingers never hover.
        seen.Clear();
        host.Drag(new Vector2(250, 30), new Vector2(350, 30));
        Assert.Empty(seen);
        host.Step();
        Input.PostMouseLeave();
        host.Step();
        host.MoveTo(new Vector2(350, 30));
        host.Touch(0, TouchPhase.Began, new Vector2(350, 30));
        Assert.Equal(["enter other", "leave other", "enter other", "leave other"], seen);
    }

    [Fact]
    public void Fingers_press_for_themselves()
    {
        Panel("left", 0, 0, 100).Add<Taps>();
        Panel("right", 200, 0, 100).Add<Drags>();
        host.Touch(1, TouchPhase.Began, new Vector2(50, 50));
        host.Touch(2, TouchPhase.Began, new Vector2(250, 50));
        host.Touch(2, TouchPhase.Moved, new Vector2(280, 50));
        host.Touch(1, TouchPhase.Ended, new Vector2(50, 50));
        host.Touch(2, TouchPhase.Canceled, new Vector2(280, 50));
        host.Touch(1, TouchPhase.Began, new Vector2(50, 50));
        host.Touch(1, TouchPhase.Canceled, new Vector2(50, 50));
        Assert.Equal(["down left", "begin right", "drag 30 right", "up left", "tap left", "end right", "down left", "up left"],
            seen);
    }

    sealed class Door : Component, ITapHandler
    {
        public void Tapped(PointerEvent e) => Scenes.Load("Elsewhere");
    }

    sealed class Elsewhere : Scene
    {
        public override void Build() { }
    }

    /// <summary>A tap that opens another screen cancels all other presses, because their effects would continue there.</summary>
    [Fact]
    public void Whoever_leaves_a_screen_does_nothing_more_there()
    {
        Scenes.Add("Elsewhere", static () => new Elsewhere());
        Input.MultiTouch = true;
        Panel("way out", 0, 0, 100).Add<Door>();
        Panel("offer", 200, 0, 100).Add<Taps>();
        host.Touch(1, TouchPhase.Began, new Vector2(50, 50));
        host.Touch(2, TouchPhase.Began, new Vector2(250, 50));
        Input.PostTouch(1, TouchPhase.Ended, new Vector2(50, 50));
        host.Touch(2, TouchPhase.Ended, new Vector2(250, 50));
        Assert.Equal("Elsewhere", Scenes.Active);
        Assert.DoesNotContain("tap offer", seen);
    }

    [Fact]
    public void Taps_in_quick_succession_are_counted()
    {
        Panel("field", 0, 0, 100).Add<Taps>();
        host.Tap(new Vector2(50, 50));
        host.Tap(new Vector2(51, 50));
        host.Tap(new Vector2(90, 50));
        host.Step(0.5);
        host.Tap(new Vector2(90, 50));
        Assert.Equal(["tap field", "tap2 field", "tap field", "tap field"], seen.Where(s => s.StartsWith("tap")));
    }

    [Fact]
    public void Busy_hands_allocate_nothing()
    {
        for (var i = 0; i < 20; i++)
            Panel("panel" + i, i, i, 100, i % 4 == 0 ? canvas : canvas.Children[^1]).Add<Silent>();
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
