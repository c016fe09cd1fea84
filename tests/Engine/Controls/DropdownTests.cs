using System.Numerics;

namespace Verdanova.Engine.Tests;

public sealed class DropdownTests : IDisposable
{
    readonly HeadlessHost host = new(720, 405); // at this size, one unit is one pixel
    readonly Node canvas = new Node("Canvas").Add<Canvas>().Node;
    readonly Dropdown dropdown;
    readonly List<int> seen = [];

    public DropdownTests()
    {
        dropdown = GlassTheme.Dropdown(canvas, "one", "two", "three");
        dropdown.Node.Box.PlaceFromBottomLeft(100, 200, 100, 30);
        dropdown.Changed += seen.Add;
        host.Step();
    }

    public void Dispose() => host.Dispose();

    Vector2 Row(int index) => HeadlessHost.CenterOf(Scenes.Find("DropdownList")!.Find("Content")!.Children[index]);

    [Fact]
    public void A_tap_chooses_from_the_list_above_everything_and_one_beside_it_does_not()
    {
        var tapped = false;
        var covered = GlassTheme.Button(canvas, "below the list");
        covered.Node.Box.PlaceFromBottomLeft(0, 0, 400, 190);
        covered.Tapped += () => tapped = true;

        host.Tap("Dropdown");
        host.Tap(Row(2));
        Assert.Equal(("three", 2, false), (dropdown.Caption!.Text, dropdown.Selected, dropdown.IsOpen));
        host.Tap("Dropdown");
        host.Tap(new Vector2(350, 20));
        Assert.False(dropdown.IsOpen);
        Assert.False(tapped);
        host.Step(0.5); // so that the next tap doesn't count as a double click
        host.Tap(new Vector2(350, 20));
        Assert.True(tapped);
        Assert.Equal([2], seen);
    }

    [Fact]
    public void The_keyboard_goes_through_the_list_and_back()
    {
        host.PressKey(Key.Tab);
        foreach (var key in (Key[])[Key.Space, Key.Down, Key.Down, Key.Down])
            host.PressKey(key);
        Assert.True(dropdown.IsOpen);
        Assert.Equal(2, dropdown.Selected);
        host.PressKey(Key.Escape);
        Assert.Equal((0, false), (dropdown.Selected, dropdown.IsOpen));
        foreach (var key in (Key[])[Key.Enter, Key.Down, Key.Enter])
            host.PressKey(key);
        Assert.Equal((1, false), (dropdown.Selected, dropdown.IsOpen));
        Assert.Equal([1, 2, 0, 1], seen);
    }

    [Theory]
    [InlineData(340, 100, 1)]
    [InlineData(20, 100, 1)]
    [InlineData(200, 12, 2)]
    public void The_list_stays_on_the_screen_and_shows_what_is_selected(float y, int options, float scale)
    {
        dropdown.Options = [.. Enumerable.Range(0, options).Select(i => i.ToString())];
        dropdown.Node.Box.PlaceFromBottomLeft(100, y, 100, 30);
        dropdown.Node.LocalScale = new Vector3(scale);
        dropdown.Selected = options - 3;
        host.Step();
        host.Tap("Dropdown");
        host.Step();
        var list = Scenes.Find("DropdownList")!.Find("List")!.Box.RectInParent;
        Assert.True(list.Y >= 0 && list.Top <= 405 && (list.Top < y || list.Y > y + 30 * scale), list.ToString());
        Assert.Equal(100 * scale, list.Width, 0.01f);
        host.Tap(Row(options - 3));
        Assert.False(dropdown.IsOpen);
        Assert.Equal(options - 3, dropdown.Selected);
    }

    [Fact]
    public void New_options_begin_at_the_first_and_the_list_goes_with_its_button()
    {
        dropdown.Selected = 2;
        host.Tap("Dropdown");
        dropdown.Options = ["a", "b"];
        Assert.Equal((0, "a", false), (dropdown.Selected, dropdown.Caption!.Text, dropdown.IsOpen));
        host.Step();
        host.Tap("Dropdown");
        dropdown.Node.Active = false;
        host.Step();
        Assert.Null(Scenes.Find("DropdownList"));
    }
}
