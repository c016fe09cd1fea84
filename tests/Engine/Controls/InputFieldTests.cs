using System.Numerics;

namespace Verdanova.Engine.Tests;

public sealed class InputFieldTests : IDisposable
{
    readonly HeadlessHost host = new(720, 405); // at this size, one unit is one pixel
    readonly Node canvas = new Node("Canvas").Add<Canvas>().Node;
    readonly InputField field;
    readonly List<string> events = [];

    public InputFieldTests()
    {
        field = GlassTheme.AddInputField(canvas, "Name");
        field.Node.Box.PlaceFromBottomLeft(100, 100, 200, 30);
        host.Step();
        host.Tap("InputField");
    }

    public void Dispose() => host.Dispose();

    // Presses keys and types texts, which are separated by spaces. ^ holds Control, + holds Shift, and _ types a space.
    void Type(string keys)
    {
        foreach (var keyPress in keys.Split(' '))
        {
            var modifiers = new List<Key>();
            if (keyPress.Contains('^'))
                modifiers.Add(Key.Control);
            if (keyPress.Contains('+'))
                modifiers.Add(Key.Shift);
            var name = keyPress.TrimStart('^', '+');
            if (Enum.TryParse<Key>(name, out var key) && (name.Length > 1 || modifiers.Count > 0))
                host.PressKey(key, [.. modifiers]);
            else
                host.Type(name.Replace('_', ' '));
        }
    }

    /// <summary>Returns the screen position of the caret before a character.</summary>
    Vector2 GetCaretPosition(int index)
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
    [InlineData("New_Earth +Home Right x", "New Earthx|")]
    [InlineData("New_Earth +Home x", "x|")]
    [InlineData("New ^A ^C End ^V ^V", "NewNewNew|")]
    [InlineData("New_Earth ^+Left ^X Home ^V", "Earth|New ")]
    [InlineData("a👩‍🚀e\u0301 Left Left x Right Backspace", "ax|e\u0301")]
    [InlineData("O n e Backspace Backspace ^Z", "One|")]
    [InlineData("O n e Backspace Backspace ^Z ^Z", "|")]
    [InlineData("O n e _ t w o ^Z ^Z ^Z ^+Z ^Y", "One |")]
    [InlineData("O n e ^Z x ^Y", "x|")]
    [InlineData("One\ntwo\tthree", "One twothree|")]
    public void Keys_edit_text_as_in_other_programs(string keys, string expected)
    {
        Type(keys);
        host.Type("|"); // marks the position of the caret
        Assert.Equal(expected, field.Text);
    }

    [Fact]
    public void The_limit_and_the_filter_apply_to_typed_and_pasted_text()
    {
        field.CharacterLimit = 4;
        Type("New_Earth");
        Assert.Equal("New ", field.Text);

        Type("^A 1👩‍🚀2");
        Assert.Equal("1", field.Text);

        field.Accepts = char.IsAsciiDigit;
        Device.Platform.Clipboard = "-2x3,4567";
        Type("^V");
        Assert.Equal("1234", field.Text);
    }

    [Fact]
    public void The_mouse_moves_the_caret_and_selects_text()
    {
        Type("New_Earth_Two");
        host.Step(0.5);
        host.Tap(GetCaretPosition(5));
        Type("x");
        Assert.Equal("New Exarth Two", field.Text);

        host.Step(0.5);
        host.Drag(GetCaretPosition(2), GetCaretPosition(5));
        Type("-");
        Assert.Equal("Ne-xarth Two", field.Text);

        host.Step(0.5);
        host.Tap(GetCaretPosition(10));
        host.Tap(GetCaretPosition(10));
        Type("2");
        Assert.Equal("Ne-xarth 2", field.Text);

        host.Step(0.5);
        for (var i = 0; i < 3; i++)
            host.Tap(GetCaretPosition(1));
        Type("all");
        Assert.Equal("all", field.Text);

        host.Step(0.5);
        host.Tap(GetCaretPosition(3));
        Input.PostKey(Key.Shift, down: true);
        host.Step(0.5);
        host.Tap(GetCaretPosition(1));
        Type("x");
        Assert.Equal("ax", field.Text);
    }

    [Fact]
    public void The_caret_moves_between_lines()
    {
        field.IsMultiLine = true;
        field.Node.Box.SizeDelta = new Vector2(200, 100);
        field.Text = "first line\nab\nthird line";
        Type("^Home Right Right Right Right Down Down 1 Up End 2 Up Home 3 Enter");
        Assert.Equal("3\nfirst line\nab2\nthir1d line", field.Text);

        Type("^Home Down Down x y Down |"); // typing defines a new column
        Assert.Equal("3\nfirst line\nxyab2\nth|ir1d line", field.Text);

        field.Submitted += events.Add;
        Type("^Enter");
        Assert.Single(events);
    }

    [Theory]
    [InlineData(Alignment.MiddleLeft)]
    [InlineData(Alignment.MiddleCenter)]
    [InlineData(Alignment.MiddleRight)]
    public void A_long_text_scrolls_with_the_caret(Alignment alignment)
    {
        field.Label!.Alignment = alignment;
        host.Step();
        var start = GetCaretPosition(0);
        Type("A_name_that_no_map_of_this_world_has_ever_had_room_for");
        Assert.InRange(GetCaretPosition(field.Text.Length).X, 280, 292);

        Type("Home");
        Assert.InRange(GetCaretPosition(0).X, 108, 112);
        Type("End ^Left ^Left");
        Assert.InRange(GetCaretPosition(field.Text.Length).X, 280, 292);
        Type("^A Delete");
        Assert.Equal(start, GetCaretPosition(0));
        Type("A_name_that_no_map_of_this_world_has_ever_had_room_for Enter");
        Assert.Equal(Vector2.Zero, field.Label.Node.Box.Position);
    }

    [Fact]
    public void The_wheel_scrolls_a_text_with_many_lines()
    {
        field.IsMultiLine = true;
        field.Label!.Alignment = Alignment.UpperLeft;
        field.Node.Box.SizeDelta = new Vector2(200, 60);
        field.Text = string.Join('\n', Enumerable.Range(0, 20));
        Type("^Home");
        var top = GetCaretPosition(0).Y;
        host.TurnWheel(-1);
        Assert.InRange(GetCaretPosition(0).Y, top + 20, top + 100);

        host.TurnWheel(5);
        Assert.Equal(top, GetCaretPosition(0).Y, 0.01f);
        host.TurnWheel(-50);
        Assert.InRange(GetCaretPosition(field.Text.Length).Y, 100, 120);
        Type("x");
        Assert.Equal(top, GetCaretPosition(0).Y, 0.01f);
    }

    [Fact]
    public void Changes_and_the_end_of_the_input_are_reported()
    {
        field.Changed += text => events.Add("changed " + text);
        field.Submitted += text => events.Add("submitted " + text);
        field.Ended += text => events.Add("ended " + text);

        Type("a Enter b");
        host.Step(0.5);
        host.Tap("InputField");
        Type("^End b Escape");
        host.Tap("InputField");
        host.Tap(new Vector2(500, 300));
        Assert.Equal(["changed a", "submitted a", "ended a", "changed ab", "changed a", "ended a", "ended a"], events);
    }

    [Fact]
    public void Typing_doesnt_trigger_the_keys_of_the_game()
    {
        Type("a Escape");
        Assert.False(Input.WasReleased(Key.Escape));
        Assert.Null(Keyboard.Focus);
        Type("Escape");
        Assert.True(Input.WasReleased(Key.Escape));
    }

    [Fact]
    public void An_input_method_shows_its_unfinished_text_at_the_caret()
    {
        Type("ab Left");
        Input.PostComposition("ni", 2);
        host.Step();
        Assert.Equal(("ab", "anib"), (field.Text, field.Label!.Text));

        host.PressKey(Key.Backspace); // handled by the input method, not by the field
        Input.PostText("你");
        Input.PostComposition("", 0);
        host.Step();
        Assert.Equal(("a你b", "a你b"), (field.Text, field.Label!.Text));
    }

    [Fact]
    public void The_mouse_and_the_end_key_do_not_count_unfinished_text()
    {
        Type("ab Left");
        Input.PostComposition("ni", 2);
        host.Step();
        host.Tap(GetCaretPosition(4)); // ignored, because the input method is still composing at the caret

        // Some input methods finish when a key is pressed, and pass it on.
        Input.PostText("你");
        Input.PostComposition("", 0);
        Input.PostKey(Key.End, down: true);
        host.Step();
        Type("c Backspace d");
        Assert.Equal("a你bd", field.Text);
    }

    [Fact]
    public void Unfinished_text_does_not_move_to_another_field()
    {
        var other = GlassTheme.AddInputField(canvas, "Other");
        other.Node.Box.PlaceFromBottomLeft(100, 200, 200, 30);
        other.Text = "old";
        Input.PostComposition("ni", 2);
        host.Step();
        host.Tap(new Vector2(200, 215));
        host.Step();
        Assert.Equal(("", "old", "old"), (field.Text, other.Text, other.Label!.Text));
    }

    sealed class TypingPlatform(List<string> seen) : Platform
    {
        public override void BeginTextInput(Rect area) => seen.Add($"begin at {area.X:0}");
        public override void EndTextInput() => seen.Add("end");
    }

    [Fact]
    public void The_caret_of_an_empty_field_is_left_of_its_placeholder()
    {
        Device.Platform = new TypingPlatform(events);
        var placeholder = (Label)field.Placeholder!;
        placeholder.Alignment = field.Label!.Alignment = Alignment.MiddleCenter;
        host.Step();
        var left = 200 - placeholder.PreferredWidth / 2 - 2;
        Assert.Equal($"begin at {left:0}", events[^1]);
        Type("x Backspace");
        Assert.Equal($"begin at {left:0}", events[^1]);
    }

    [Fact]
    public void The_system_is_told_where_and_when_text_is_typed()
    {
        Type("Enter");
        Device.Platform = new TypingPlatform(events);
        for (var i = 0; i < 2; i++)
        {
            host.Tap("InputField");
            host.Step(0.5);
            Type("Enter");
        }
        Assert.Equal(["begin at 110", "end", "begin at 110", "end"], events);
    }

    [Fact]
    public void The_placeholder_is_visible_while_the_field_is_empty()
    {
        Assert.True(field.Placeholder!.Enabled);
        Type("a");
        Assert.False(field.Placeholder.Enabled);
        field.Text = "";
        Assert.True(field.Placeholder.Enabled);
    }
}
