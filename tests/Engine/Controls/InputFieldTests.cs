using System.Numerics;

namespace Verdanova.Engine.Tests;

public sealed class InputFieldTests : IDisposable
{
    readonly HeadlessHost host = new(720, 405); // at this size, one unit is one pixel
    readonly Node canvas = new Node("Canvas").Add<Canvas>().Node;
    readonly InputField field;
    readonly List<string> seen = [];

    public InputFieldTests()
    {
        field = GlassTheme.InputField(canvas, "Name");
        field.Node.Box.PlaceFromBottomLeft(100, 100, 200, 30);
        host.Step();
        host.Tap("InputField");
    }

    public void Dispose() => host.Dispose();

    // Presses keys and types texts, which are separated by spaces. ^ holds Control, + holds Shift, and _ types a space.
    void Do(string strokes)
    {
        foreach (var stroke in strokes.Split(' '))
        {
            var held = new List<Key>();
            if (stroke.Contains('^'))
                held.Add(Key.Control);
            if (stroke.Contains('+'))
                held.Add(Key.Shift);
            var name = stroke.TrimStart('^', '+');
            if (Enum.TryParse<Key>(name, out var key) && (name.Length > 1 || held.Count > 0))
                host.PressKey(key, [.. held]);
            else
                host.Type(name.Replace('_', ' '));
        }
    }

    /// <summary>Returns the screen position of the caret before a character.</summary>
    Vector2 At(int index)
    {
        var label = field.Label!;
        var caret = label.GetCaretRect(index);
        return label.Node.Box.ToScreen(new(caret.X, caret.Center.Y));
    }

    [Theory]
    [InlineData("New_Earth", "New Earth|")]
    [InlineData("New_Earth Left Left Backspace", "New Ea|th")]
    [InlineData("New_Earth Home Delete Right x", "ex|w Earth")]
    [InlineData("New_Earth_Two ^Left ^Left The_", "New The |Earth Two")]
    [InlineData("New_Earth_Two Home ^Right ^+Right x", "New x|Two")]
    [InlineData("New_Earth_Two ^Backspace ^Backspace", "New |")]
    [InlineData("New_Earth +Left +Left +Left Left x", "New Eax|rth")]
    [InlineData("New_Earth +Home x", "x|")]
    [InlineData("New ^A ^C End ^V ^V", "NewNewNew|")]
    [InlineData("New_Earth ^+Left ^X Home ^V", "Earth|New ")]
    [InlineData("a👩‍🚀e\u0301 Left Left x Right Backspace", "ax|e\u0301")]
    [InlineData("O n e Backspace Backspace ^Z", "One|")]
    [InlineData("O n e Backspace Backspace ^Z ^Z", "|")]
    [InlineData("O n e _ t w o ^Z ^Z ^Z ^+Z ^Y", "One |")]
    [InlineData("O n e ^Z x ^Y", "x|")]
    [InlineData("One\ntwo\tthree", "One twothree|")]
    public void Keys_edit_as_everywhere(string strokes, string expected)
    {
        Do(strokes);
        host.Type("|"); // marks the position of the caret
        Assert.Equal(expected, field.Text);
    }

    [Fact]
    public void A_limit_and_a_check_hold_for_all_that_comes_in()
    {
        field.CharacterLimit = 4;
        Do("New_Earth");
        Assert.Equal("New ", field.Text);
        Do("^A 1👩‍🚀2");
        Assert.Equal("1", field.Text);
        field.Accepts = char.IsAsciiDigit;
        Device.Platform.Clipboard = "-2x3,4567";
        Do("^V");
        Assert.Equal("1234", field.Text);
    }

    [Fact]
    public void The_mouse_places_the_caret_and_selects()
    {
        Do("New_Earth_Two");
        host.Step(0.5);
        host.Tap(At(5));
        Do("x");
        Assert.Equal("New Exarth Two", field.Text);
        host.Step(0.5);
        host.Drag(At(2), At(5));
        Do("-");
        Assert.Equal("Ne-xarth Two", field.Text);
        host.Step(0.5);
        host.Tap(At(10));
        host.Tap(At(10));
        Do("2");
        Assert.Equal("Ne-xarth 2", field.Text);
        host.Step(0.5);
        for (var i = 0; i < 3; i++)
            host.Tap(At(1));
        Do("all");
        Assert.Equal("all", field.Text);
        host.Step(0.5);
        host.Tap(At(3));
        Input.PostKey(Key.Shift, down: true);
        host.Step(0.5);
        host.Tap(At(1));
        Do("x");
        Assert.Equal("ax", field.Text);
    }

    [Fact]
    public void The_caret_goes_up_and_down_through_lines()
    {
        field.IsMultiLine = true;
        field.Node.Box.SizeDelta = new Vector2(200, 100);
        field.Text = "first line\nab\nthird line";
        Do("^Home Right Right Right Right Down Down 1 Up End 2 Up Home 3 Enter");
        Assert.Equal("3\nfirst line\nab2\nthir1d line", field.Text);
        Do("^Home Down Down x y Down |"); // typing defines a new column
        Assert.Equal("3\nfirst line\nxyab2\nth|ir1d line", field.Text);
        field.Submitted += seen.Add;
        Do("^Enter");
        Assert.Single(seen);
    }

    [Theory]
    [InlineData(Alignment.MiddleLeft)]
    [InlineData(Alignment.MiddleCenter)]
    [InlineData(Alignment.MiddleRight)]
    public void A_long_text_scrolls_with_the_caret(Alignment alignment)
    {
        field.Label!.Alignment = alignment;
        host.Step();
        var rest = At(0);
        Do("A_name_that_no_map_of_this_world_has_ever_had_room_for");
        Assert.InRange(At(field.Text.Length).X, 280, 292);
        Do("Home");
        Assert.InRange(At(0).X, 108, 112);
        Do("End ^Left ^Left");
        Assert.InRange(At(field.Text.Length).X, 280, 292);
        Do("^A Delete");
        Assert.Equal(rest, At(0));
        Do("A_name_that_no_map_of_this_world_has_ever_had_room_for Enter");
        Assert.Equal(Vector2.Zero, field.Label.Node.Box.Position);
    }

    [Fact]
    public void The_wheel_turns_a_text_of_many_lines()
    {
        field.IsMultiLine = true;
        field.Label!.Alignment = Alignment.UpperLeft;
        field.Node.Box.SizeDelta = new Vector2(200, 60);
        field.Text = string.Join('\n', Enumerable.Range(0, 20));
        Do("^Home");
        var top = At(0).Y;
        host.TurnWheel(-1);
        Assert.InRange(At(0).Y, top + 20, top + 100);
        host.TurnWheel(5);
        Assert.Equal(top, At(0).Y, 0.01f);
        host.TurnWheel(-50);
        Assert.InRange(At(field.Text.Length).Y, 100, 120);
        Do("x");
        Assert.Equal(top, At(0).Y, 0.01f);
    }

    [Fact]
    public void It_tells_of_changes_and_of_the_end()
    {
        field.Changed += text => seen.Add("changed " + text);
        field.Submitted += text => seen.Add("submitted " + text);
        field.Ended += text => seen.Add("ended " + text);
        Do("a Enter b");
        host.Step(0.5);
        host.Tap("InputField");
        Do("^End b Escape");
        host.Tap("InputField");
        host.Tap(new Vector2(500, 300));
        Assert.Equal(["changed a", "submitted a", "ended a", "changed ab", "changed a", "ended a", "ended a"], seen);
    }

    [Fact]
    public void Whoever_types_presses_no_other_keys_of_the_game()
    {
        Do("a Escape");
        Assert.False(Input.WasReleased(Key.Escape));
        Assert.Null(Keyboard.Focus);
        Do("Escape");
        Assert.True(Input.WasReleased(Key.Escape));
    }

    [Fact]
    public void An_input_method_composes_in_place()
    {
        Do("ab Left");
        Input.PostComposition("ni", 2);
        host.Step();
        Assert.Equal(("ab", "anib"), (field.Text, field.Label!.Text));
        host.PressKey(Key.Backspace); // handled by the input method, not by the field
        Input.PostText("你");
        Input.PostComposition("", 0);
        host.Step();
        Assert.Equal(("a你b", "a你b"), (field.Text, field.Label!.Text));
    }

    sealed class TypingPlatform(List<string> seen) : Platform
    {
        public override void BeginTextInput(Rect area) => seen.Add($"begin at {area.X:0}");
        public override void EndTextInput() => seen.Add("end");
    }

    [Fact]
    public void In_an_empty_field_the_caret_stands_before_the_hint()
    {
        Device.Platform = new TypingPlatform(seen);
        var hint = (Label)field.Placeholder!;
        hint.Alignment = field.Label!.Alignment = Alignment.MiddleCenter;
        host.Step();
        var left = 200 - hint.PreferredWidth / 2 - 2;
        Assert.Equal($"begin at {left:0}", seen[^1]);
        Do("x Backspace");
        Assert.Equal($"begin at {left:0}", seen[^1]);
    }

    [Fact]
    public void The_system_hears_where_and_when_text_is_typed()
    {
        Do("Enter");
        Device.Platform = new TypingPlatform(seen);
        for (var i = 0; i < 2; i++)
        {
            host.Tap("InputField");
            host.Step(0.5);
            Do("Enter");
        }
        Assert.Equal(["begin at 110", "end", "begin at 110", "end"], seen);
    }

    [Fact]
    public void The_placeholder_is_there_while_nothing_is()
    {
        Assert.True(field.Placeholder!.Enabled);
        Do("a");
        Assert.False(field.Placeholder.Enabled);
        field.Text = "";
        Assert.True(field.Placeholder.Enabled);
    }
}
