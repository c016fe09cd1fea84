using System.Numerics;

namespace Verdanova.Engine.Tests;

public sealed class ControlTests : IDisposable
{
    readonly HeadlessHost host = new(720, 405); // at this size, one unit is one pixel
    readonly Node canvas = new Node("Canvas").Add<Canvas>().Node;
    readonly List<string> events = [];

    public void Dispose() => host.Dispose();

    T AddControl<T>(string name, float x = 0, float y = 0, float width = 100, float height = 100,
        Node? parent = null) where T : Control, new()
    {
        var view = Node.View(name, parent ?? canvas);
        view.Box.PlaceFromBottomLeft(x, y, width, height);
        view.Add<Image>();
        return view.Add<T>();
    }

    [Fact]
    public void Listeners_are_called_in_order_and_can_be_changed_during_the_call()
    {
        var button = AddControl<Button>("button");
        button.Tapped += First;
        button.Tapped += () => throw new InvalidOperationException("one fails");
        button.Tapped += () => events.Add("last");
        host.Tap("button");
        host.Tap("button");
        Assert.Equal(["first", "last", "last", "second"], events);

        button.RemoveListeners();
        host.Tap("button");
        Assert.Equal(4, events.Count);

        void First()
        {
            events.Add("first");
            button.Tapped -= First;
            button.Tapped += () => events.Add("second");
        }
    }

    [Fact]
    public void A_button_works_only_while_it_and_all_its_groups_are_interactable()
    {
        var group = Node.View("group", canvas).Add<CanvasGroup>();
        var button = AddControl<Button>("button", parent: group.Node);
        button.Tapped += () => events.Add("tap");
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
        Assert.Single(events);

        button.Interactable = true;
        host.Tap("button");
        Assert.Equal(2, events.Count);
    }

    [Fact]
    public void The_image_of_a_button_shows_its_state()
    {
        var button = AddControl<Button>("button");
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
        var toggle = AddControl<Toggle>("toggle");
        toggle.Changed += on => events.Add("changed " + on);
        toggle.Tapped += () => events.Add("tapped " + toggle.IsOn);
        host.Tap("toggle");
        toggle.IsOn = false;
        toggle.IsOn = false;
        Assert.Equal(["changed True", "tapped True", "changed False"], events);
    }

    Slider AddSlider(bool vertical)
    {
        var slider = vertical ? AddControl<Slider>("slider", 100, 100, 20, 220) : AddControl<Slider>("slider", 100, 100, 220, 20);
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
        var slider = AddSlider(vertical);
        slider.Max = 10;
        Vector2 PointAt(float distance) => vertical ? new(110, distance) : new(distance, 110);

        host.Tap(PointAt(160));
        Assert.Equal(2.5f, slider.Value, 0.01f);
        Assert.Equal(PointAt(160), HeadlessHost.CenterOf(slider.Handle!));
        Assert.Equal(50, vertical ? slider.Fill!.Box.Height : slider.Fill!.Box.Width, 0.01f);

        // A dragged handle keeps its offset from the pointer and stops at the ends of the track.
        host.PressMouse(PointAt(165));
        Assert.Equal(2.5f, slider.Value, 0.01f);

        host.MoveTo(PointAt(185));
        Assert.Equal(3.5f, slider.Value, 0.01f);
        host.MoveTo(PointAt(700));
        Assert.Equal(10, slider.Value);

        host.ReleaseMouse();
        slider.Interactable = false;
        host.Tap(PointAt(160));
        Assert.Equal(10, slider.Value);
    }

    [Fact]
    public void Scrolling_a_list_doesnt_move_a_slider_in_it()
    {
        var slider = AddSlider(vertical: false);
        var list = Node.View("list", canvas);
        list.Box.Fill();
        var content = ScrollView.AddTo(list, Axis.Vertical).Content!;
        content.Get<ContentFitter>()!.Enabled = false;
        content.Box.SizeDelta = new Vector2(0, 1000);
        slider.Node.SetParent(list);
        slider.Value = 0.9f;
        slider.Committed += value => events.Add($"{value}");

        var trackStart = new Vector2(120, 110);
        host.Touch(0, TouchPhase.Began, trackStart);
        host.Touch(0, TouchPhase.Moved, trackStart + new Vector2(0, 100));
        host.Touch(0, TouchPhase.Ended, trackStart + new Vector2(0, 100));
        Assert.Equal(0.9f, slider.Value);
        Assert.Empty(events);
    }

    [Fact]
    public void A_slider_that_is_hidden_during_a_drag_keeps_its_value()
    {
        var slider = AddSlider(vertical: false);
        host.PressMouse(new Vector2(120, 110));
        host.MoveTo(new Vector2(270, 110));
        slider.Node.Active = false;
        host.Step();
        Assert.Equal(0.8f, slider.Value, 0.01f);
    }

    [Fact]
    public void A_slider_stays_in_its_range_and_on_its_steps()
    {
        var slider = AddSlider(vertical: false);
        slider.Changed += value => events.Add(value.ToString());
        slider.WholeNumbers = true;
        slider.Min = 1;
        slider.Max = 24;

        slider.Value = 7.6f;
        slider.Value = 8.2f;
        slider.Value = float.NaN;
        slider.Value = 1000;
        slider.Max = 12;
        Assert.Equal(["1", "8", "1", "24", "12"], events);

        events.Clear();
        host.Tap(new Vector2(213, 110));
        foreach (var key in (Key[])[Key.Right, Key.Down, Key.Left, Key.End])
            host.PressKey(key);
        Assert.Equal(["7", "8", "7", "6", "12"], events);
    }

    [Fact]
    public void The_tab_key_cycles_through_usable_controls()
    {
        var a = AddControl<Button>("a");
        var b = AddControl<Button>("b", 200);
        var c = AddControl<Button>("c", 400);
        a.Tapped += () => events.Add("a");
        b.Tapped += () => events.Add("b");
        b.Interactable = false;
        c.Tapped += () => events.Add("c");
        AddControl<Button>("nobody listens", 600);

        host.PressKey(Key.Tab);
        Assert.Same(a, Keyboard.Focus);

        host.PressKey(Key.Tab);
        Assert.Same(c, Keyboard.Focus);

        host.PressKey(Key.Space);
        for (var i = 0; i < 20; i++)
            Input.PostKey(Key.Enter, down: true); // a held key repeats but only presses once
        host.PressKey(Key.Enter);
        Assert.Equal(["c", "c"], events);

        host.PressKey(Key.Tab, Key.Shift);
        Assert.Equal(ControlState.Selected, a.State);

        host.Tap("a"); // takes the focus away, so that Enter no longer presses a button
        Assert.Null(Keyboard.Focus);

        AddControl<Button>("popup", 0, 0, 300, 100);
        host.PressKey(Key.Tab);
        Assert.Same(c, Keyboard.Focus);

        c.Node.Destroy();
        host.Step();
        Assert.Null(Keyboard.Focus);
    }

    [Fact]
    public void The_tab_key_returns_to_the_last_control_when_a_popup_or_screen_is_closed()
    {
        var screen = OpenScreen();
        host.PressKey(Key.Tab);
        host.PressKey(Key.Tab);

        var popup = AddControl<Button>("popup", width: 720, height: 405);
        popup.Tapped += () => events.Add("popup");
        host.PressKey(Key.Tab);
        Assert.Same(popup, Keyboard.Focus);

        popup.Node.DestroyNow();
        host.PressKey(Key.Tab);
        Assert.Equal(1, Keyboard.Focus!.Node.SiblingIndex);

        screen.DestroyNow();
        OpenScreen();
        host.PressKey(Key.Tab);
        Assert.Equal(1, Keyboard.Focus!.Node.SiblingIndex);

        Node OpenScreen()
        {
            var view = Node.View("screen", canvas);
            view.Box.PlaceFromBottomLeft(0, 0, 720, 405);
            AddControl<Button>("button", parent: view).Tapped += () => events.Add("first");
            AddControl<Button>("button", 200, parent: view).Tapped += () => events.Add("second");
            return view;
        }
    }

    [Fact]
    public void The_tab_key_starts_with_the_first_control_of_another_scene()
    {
        foreach (var scene in (string[])["List", "Details"])
        {
            Scenes.Add(scene, static () => new SceneWithToggles());
            host.Open(scene);
            host.PressKey(Key.Tab);
            Assert.Equal(0, Keyboard.Focus!.Node.SiblingIndex);
            host.PressKey(Key.Tab); // the next scene must not start with this second control
        }
    }

    /// <summary>A scene whose controls have the same names as those of other scenes.</summary>
    sealed class SceneWithToggles : Scene
    {
        public override void Build()
        {
            var canvas = new Node("Canvas").Add<Canvas>().Node;
            for (var i = 0; i < 2; i++)
                GlassTheme.AddToggle(canvas, "").Node.Box.PlaceFromBottomLeft(0, 100 * i, 100, 50);
        }
    }
}
