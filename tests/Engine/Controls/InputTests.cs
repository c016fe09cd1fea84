using System.Numerics;

namespace Verdanova.Engine.Tests;

public sealed class InputTests : IDisposable
{
    readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_click_between_two_steps_is_reported_once_and_at_its_position()
    {
        Input.PostMouseMove(new Vector2(10, 10));
        Input.PostMouseButton(MouseButton.Left, down: true);
        Input.PostMouseMove(new Vector2(500, 10));
        Input.PostMouseMove(new Vector2(700, 10));
        Input.PostMouseButton(MouseButton.Left, down: false);
        Input.PostMouseButton(MouseButton.Left, down: true);

        Assert.Equal(["press 10", "release 700", "press 700", " 700", " 700"], DescribeSteps(5, DescribeMouse));
        Assert.True(Input.IsHeld(MouseButton.Left));

        static string DescribeMouse()
        {
            var press = Input.WasPressed(MouseButton.Left) ? "press" : "";
            var release = Input.WasReleased(MouseButton.Left) ? "release" : "";
            return $"{press}{release} {Input.MousePosition.X}";
        }
    }

    [Fact]
    public void A_touch_goes_through_every_phase_and_keeps_all_its_movement()
    {
        Input.PostTouch(7, TouchPhase.Began, new Vector2(100, 100));
        Input.PostTouch(7, TouchPhase.Moved, new Vector2(110, 100));
        Input.PostTouch(7, TouchPhase.Moved, new Vector2(130, 100));
        Input.PostTouch(7, TouchPhase.Ended, new Vector2(135, 100));
        Input.PostMouseButton(MouseButton.Left, down: true); // some systems also report a touch as a click
        Input.PostMouseButton(MouseButton.Left, down: false);

        Assert.Equal(["Began 0", "Moved 30", "Ended 5", ""], DescribeSteps(4, () =>
            string.Join(", ", Input.Touches.ToArray().Select(t => $"{t.Phase} {t.Delta.X}"))
            + (Input.WasPressed(MouseButton.Left) ? "mouse" : "")));
    }

    [Fact]
    public void Without_multi_touch_only_the_first_finger_counts()
    {
        host.Touch(1, TouchPhase.Began, new Vector2(10, 10));
        host.Touch(2, TouchPhase.Began, new Vector2(20, 10));
        Assert.Equal(2, Input.Touches.Length);

        Input.MultiTouch = false;
        host.Step();
        Assert.Equal(TouchPhase.Canceled, Input.Touches[1].Phase);

        host.Touch(3, TouchPhase.Began, new Vector2(30, 10));
        Assert.Equal(1, Input.Touches.Length);

        Input.PostTouch(1, TouchPhase.Ended, new Vector2(10, 10));
        Input.PostTouch(4, TouchPhase.Began, new Vector2(40, 10));
        host.Step();
        Assert.Equal((1, TouchPhase.Ended), (Input.Touches[0].Id, Input.Touches[0].Phase));

        host.Step();
        Assert.Equal((4, TouchPhase.Began), (Input.Touches[0].Id, Input.Touches[0].Phase));
    }

    [Fact]
    public void Keystrokes_keep_their_order_and_their_modifiers()
    {
        Input.PostText("a");
        Input.PostKey(Key.Control, down: true);
        Input.PostKey(Key.C, down: true);
        Input.PostKey(Key.C, down: true); // the held key repeats
        Input.PostKey(Key.Control, down: false);
        Input.PostText("b");

        Assert.Equal(["a, Control^, C^, C^", "b", ""], DescribeSteps(3, () =>
            string.Join(", ",
            Input.KeyStrokes.ToArray().Select(s => (s.Key == Key.None ? s.Text : s.Key.ToString()) + (s.Control ? "^" : "")))));
    }

    [Fact]
    public void A_consumed_key_isnt_reported_until_it_is_pressed_again()
    {
        Input.PostKey(Key.Escape, down: true);
        host.Step();
        Assert.True(Input.WasPressed(Key.Escape));

        Input.Consume(Key.Escape);
        Assert.False(Input.IsHeld(Key.Escape));

        Input.PostKey(Key.Escape, down: false);
        host.Step();
        Assert.False(Input.WasReleased(Key.Escape));

        host.PressKey(Key.Escape);
        Assert.True(Input.WasReleased(Key.Escape));
    }

    List<string> DescribeSteps(int steps, Func<string> describe)
    {
        var descriptions = new List<string>();
        for (; steps > 0; steps--)
        {
            host.Step();
            descriptions.Add(describe());
        }
        return descriptions;
    }
}
