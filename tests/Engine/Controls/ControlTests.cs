using System.Numerics;

namespace Verdanova.Engine.Tests;

public sealed class ControlTests : IDisposable
{
    readonly HeadlessHost host = new(720, 405); // at this size, one unit is one pixel
    readonly Node canvas = new Node("Canvas").Add<Canvas>().Node;
    readonly List<string> seen = [];

    public void Dispose() => host.Dispose();

    T Make<T>(string name, float x = 0, float y = 0, float width = 100, float height = 100,
        Node? parent = null) where T : Control, new()
    {
        var view = Node.View(name, parent ?? canvas);
        view.Box.PlaceFromBottomLeft(x, y, width, height);
        view.Add<Image>();
        return view.Add<T>();
    }

    [Fact]
    public void Listeners_are_called_in_order_and_may_change_while_they_are()
    {
        var button = Make<Button>("button");
        button.Tapped += First;
        button.Tapped += () => throw new InvalidOperationException("one fails");
        button.Tapped += () => seen.Add("last");
        host.Tap("button");
        host.Tap("button");
        Assert.Equal(["first", "last", "last", "second"], seen);
        button.RemoveListeners();
        host.Tap("button");
        Assert.Equal(4, seen.Count);

        void First()
        {
            seen.Add("first");
            button.Tapped -= First;
            button.Tapped += () => seen.Add("second");
        }
    }

    [Fact]
    public void A_button_answers_only_while_it_and_all_groups_above_are_on()
    {
        var group = Node.View("group", canvas).Add<CanvasGroup>();
        var button = Make<Button>("button", parent: group.Node);
        button.Tapped += () => seen.Add("tap");
        host.Tap("button");
        group.Interactable = false;
        Assert.Equal(ControlState.Disabled, button.State);
        host.Tap("button");
        group.Enabled = false;
        Assert.Equal(ControlState.Highlighted, button.State);
        group.Enabled = true;
        group.Interactable = true;
        button.Interactable = false;
        host.Tap("button");
        Assert.Single(seen);
        button.Interactable = true;
        host.Tap("button");
        Assert.Equal(2, seen.Count);
    }

    [Fact]
    public void The_target_shows_the_state()
    {
        var button = Make<Button>("button");
        var image = button.Node.Get<Image>()!;
        button.Tints = new()
        {
            Highlighted = Color.White.WithAlpha(0.8f),
            Pressed = Color.White.WithAlpha(0.5f),
            Disabled = Color.Clear,
        };
        host.MoveTo(new Vector2(50, 50));
        Assert.Equal(ControlState.Highlighted, button.State);
        Assert.InRange(image.Tint.A, 0.81f, 1); // the fade starts at once and takes 0.1 s
        host.Step(0.1);
        Assert.Equal(0.8f, image.Tint.A);
        host.PressMouse(new Vector2(50, 50));
        host.Step(0.1);
        Assert.Equal(0.5f, image.Tint.A);
        host.MoveTo(new Vector2(250, 50));
        Assert.Equal(ControlState.Normal, button.State);
        host.ReleaseMouse();
        button.Interactable = false;
        host.Step(0.1);
        Assert.Equal(0, image.Tint.A);

        var pressed = new Sprite(1, 1, _ => { });
        button.Interactable = true;
        button.Transition = Transition.Sprites;
        button.Sprites = new StateSprites(Pressed: pressed);
        host.PressMouse(new Vector2(50, 50));
        Assert.Same(pressed, image.StateSprite);
        button.Node.Active = false;
        button.Node.Active = true;
        host.ReleaseMouse();
        Assert.Null(image.StateSprite);
    }

    [Fact]
    public void A_toggle_changes_with_every_tap()
    {
        var toggle = Make<Toggle>("toggle");
        toggle.Changed += on => seen.Add("changed " + on);
        toggle.Tapped += () => seen.Add("tapped " + toggle.IsOn);
        host.Tap("toggle");
        toggle.IsOn = false;
        toggle.IsOn = false;
        Assert.Equal(["changed True", "tapped True", "changed False"], seen);
    }

    Slider MakeSlider(bool vertical)
    {
        var slider = vertical ? Make<Slider>("slider", 100, 100, 20, 220) : Make<Slider>("slider", 100, 100, 220, 20);
        slider.IsVertical = vertical;
        var track = Node.View("track", slider.Node);
        track.Box.Fill();
        track.Box.OffsetMin = vertical ? new Vector2(0, 10) : new Vector2(10, 0);
        track.Box.OffsetMax = -track.Box.OffsetMin;
        slider.Handle = Node.View("handle", track);
        slider.Handle.Box.SizeDelta = new Vector2(20);
        slider.Fill = Node.View("fill", track);
        slider.Fill.Box.Fill();
        return slider;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_slider_follows_the_pointer(bool vertical)
    {
        var slider = MakeSlider(vertical);
        slider.Max = 10;
        Vector2 At(float along) => vertical ? new(110, along) : new(along, 110);

        host.Tap(At(160));
        Assert.Equal(2.5f, slider.Value, 0.01f);
        Assert.Equal(At(160), HeadlessHost.CenterOf(slider.Handle!));
        Assert.Equal(50, vertical ? slider.Fill!.Box.Height : slider.Fill!.Box.Width, 0.01f);

        // A dragged handle keeps its offset from the pointer and stops at the ends of the track.
        host.PressMouse(At(165));
        Assert.Equal(2.5f, slider.Value, 0.01f);
        host.MoveTo(At(185));
        Assert.Equal(3.5f, slider.Value, 0.01f);
        host.MoveTo(At(700));
        Assert.Equal(10, slider.Value);
        host.ReleaseMouse();
        slider.Interactable = false;
        host.Tap(At(160));
        Assert.Equal(10, slider.Value);
    }

    [Fact]
    public void Scrolling_a_list_leaves_a_slider_in_it_alone()
    {
        var slider = MakeSlider(vertical: false);
        var list = Node.View("list", canvas);
        list.Box.Fill();
        var content = ScrollView.AddTo(list, Axis.Vertical).Content!;
        content.Get<ContentFitter>()!.Enabled = false;
        content.Box.SizeDelta = new Vector2(0, 1000);
        slider.Node.SetParent(list);
        slider.Value = 0.9f;
        slider.Committed += value => seen.Add($"{value}");

        var trackStart = new Vector2(120, 110);
        host.Touch(0, TouchPhase.Began, trackStart);
        host.Touch(0, TouchPhase.Moved, trackStart + new Vector2(0, 100));
        host.Touch(0, TouchPhase.Ended, trackStart + new Vector2(0, 100));
        Assert.Equal(0.9f, slider.Value);
        Assert.Empty(seen);
    }

    [Fact]
    public void A_slider_keeps_to_its_range_and_its_steps()
    {
        var slider = MakeSlider(vertical: false);
        slider.Changed += value => seen.Add(value.ToString());
        slider.WholeNumbers = true;
        slider.Min = 1;
        slider.Max = 24;
        slider.Value = 7.6f;
        slider.Value = 8.2f;
        slider.Value = float.NaN;
        slider.Value = 1000;
        slider.Max = 12;
        Assert.Equal(["1", "8", "1", "24", "12"], seen);

        seen.Clear();
        host.Tap(new Vector2(213, 110));
        foreach (var key in (Key[])[Key.Right, Key.Down, Key.Left, Key.End])
            host.PressKey(key);
        Assert.Equal(["7", "8", "7", "6", "12"], seen);
    }

    [Fact]
    public void The_tab_key_goes_round_what_can_be_reached()
    {
        var a = Make<Button>("a");
        var b = Make<Button>("b", 200);
        var c = Make<Button>("c", 400);
        a.Tapped += () => seen.Add("a");
        b.Tapped += () => seen.Add("b");
        b.Interactable = false;
        c.Tapped += () => seen.Add("c");
        Make<Button>("nobody listens", 600);
        host.PressKey(Key.Tab);
        Assert.Same(a, Keyboard.Focus);
        host.PressKey(Key.Tab);
        Assert.Same(c, Keyboard.Focus);
        host.PressKey(Key.Space);
        for (var i = 0; i < 20; i++)
            Input.PostKey(Key.Enter, down: true); // a held key repeats but only presses once
        host.PressKey(Key.Enter);
        Assert.Equal(["c", "c"], seen);
        host.PressKey(Key.Tab, Key.Shift);
        Assert.Equal(ControlState.Selected, a.State);
        host.Tap("a"); // takes the focus away, so that Enter no longer presses a button
        Assert.Null(Keyboard.Focus);

        Make<Button>("popup", 0, 0, 300, 100);
        host.PressKey(Key.Tab);
        Assert.Same(c, Keyboard.Focus);
        c.Node.Destroy();
        host.Step();
        Assert.Null(Keyboard.Focus);
    }
}
