using System.Numerics;

namespace Verdanova.Engine.Tests;

public sealed class DropdownTests : IDisposable
{
    readonly HeadlessHost host = new(720, 405); // at this size, one unit is one pixel
    readonly Node canvas = new Node("Canvas").Add<Canvas>().Node;
    readonly Dropdown dropdown;
    readonly List<int> selections = [];

    public DropdownTests()
    {
        dropdown = GlassTheme.AddDropdown(canvas, "one", "two", "three");
        dropdown.Node.Box.PlaceFromBottomLeft(100, 200, 100, 30);
        dropdown.Changed += selections.Add;
        host.Step();
    }

    public void Dispose() => host.Dispose();

    Vector2 GetCenterOfRow(int index) => HeadlessHost.CenterOf(Scenes.Find("DropdownList")!.Find("Content")!.Children[index]);

    [Fact]
    public void The_open_list_covers_other_controls_and_a_tap_beside_it_only_closes_it()
    {
        var wasCoveredTapped = false;
        var covered = GlassTheme.AddButton(canvas, "below the list");
        covered.Node.Box.PlaceFromBottomLeft(0, 0, 400, 190);
        covered.Tapped += () => wasCoveredTapped = true;

        host.Tap("Dropdown");
        host.Tap(GetCenterOfRow(2));
        Assert.Equal(("three", 2, false), (dropdown.Caption!.Text, dropdown.Selected, dropdown.IsOpen));

        host.Tap("Dropdown");
        host.Tap(new Vector2(350, 20));
        Assert.False(dropdown.IsOpen);
        Assert.False(wasCoveredTapped);

        host.Step(0.5); // so that the next tap doesn't count as a double click
        host.Tap(new Vector2(350, 20));
        Assert.True(wasCoveredTapped);
        Assert.Equal([2], selections);
    }

    [Fact]
    public void The_list_can_be_used_with_the_keyboard()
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
        Assert.Equal([1, 2, 0, 1], selections);
    }

    [Theory]
    [InlineData(340, 100, 1)]
    [InlineData(20, 100, 1)]
    [InlineData(200, 12, 2)]
    public void The_list_fits_on_the_screen_and_shows_the_selected_option(float y, int options, float scale)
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

        host.Tap(GetCenterOfRow(options - 3));
        Assert.False(dropdown.IsOpen);
        Assert.Equal(options - 3, dropdown.Selected);
    }

    [Fact]
    public void New_options_reset_the_selection_and_the_list_closes_with_its_button()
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
