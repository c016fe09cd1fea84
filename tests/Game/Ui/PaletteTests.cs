using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests the UI kit <see cref="Palette"/>: its theme, layout, controls, and animations.</summary>
public class PaletteTests : GameTest
{
    readonly Node area;

    public PaletteTests() => area = Palette.GetSafeArea();

    static Rect GetFrame(Node view) => new(view.Left(), view.Bottom(), view.GetWidth(), view.GetHeight());
    static Rect GetFrame(Component part) => GetFrame(part.Node);

    [Fact]
    public void A_theme_is_loaded_completely_or_not_at_all()
    {
        var theme = Palette.instance;
        Assert.Same(theme, Palette.instance);
        Assert.NotNull(theme.buttonSprite); // read from the theme file
        theme.LoadFromString("""
            {"fontSize": 20, "buttonSprite": "white", "fontColor": {"x": 1, "w": 0.5}, "cellIconColor": {"r": 1, "a": 1}, "other": 1}
            """);
        Assert.Equal((20, "white", 0), (theme.fontSize, theme.buttonSprite!.Name, theme.cellMargin));
        Assert.Equal((new Color(1, 0, 0, 0.5f), new Color(1, 0, 0), Color.Clear),
            (theme.fontColor, theme.cellIconColor, theme.buttonTextColor));
        Assert.ThrowsAny<Exception>(() => theme.LoadFromString("""{"fontSize": 30, "cellMargin": "wide"}"""));
        Assert.Equal(20, theme.fontSize);
    }

    [Fact]
    public void There_is_only_one_palette_and_it_survives_scene_changes()
    {
        var second = new Node("Second").Add<Palette>();
        var first = Palette.instance;
        Host.Open(nameof(GameViewController));
        Assert.Equal((true, false), (first.Exists(), second.Exists()));
        Assert.Same(first, Palette.instance);
    }

    [Fact]
    public void The_safe_area_is_measured_in_units_of_the_canvas()
    {
        Assert.Same(area, Palette.GetSafeArea());
        Assert.Equal(new Rect(0, 0, 720, 405), GetFrame(area));
        Palette.GetCanvas("Canvas", 640); // half as many units as pixels
        Palette.ApplySafeArea(new(100, 20, 1080, 600), area);
        Assert.Equal(new Rect(50, 10, 540, 300), GetFrame(area));
    }

    [Theory]
    [InlineData(ScreenPosition.Fill, 0, 0, 400, 800)]
    [InlineData(ScreenPosition.RightHalf, 200, 0, 200, 800)]
    [InlineData(ScreenPosition.CenterHalf, 100, 200, 200, 400)]
    [InlineData(ScreenPosition.BottomRightQuarter, 200, 0, 200, 400)]
    [InlineData(ScreenPosition.RightFourth, 300, 0, 100, 800)]
    [InlineData(ScreenPosition.CenterFourth, 150, 300, 100, 200)]
    [InlineData(ScreenPosition.TopEighth, 0, 700, 400, 100)]
    [InlineData(ScreenPosition.CenterThreeFourthsHeight, 0, 100, 400, 600)]
    [InlineData((ScreenPosition)21, 0, 0, 0, 0)]
    public void Standard_positions_are_parts_of_a_view(ScreenPosition position, float x, float y, float width, float height) =>
        Assert.Equal(new Rect(x, y, width, height), Palette.GetPosition(position, Palette.AddEmpty(0, 0, 400, 800)));

    [Fact]
    public void The_two_UI_kits_measure_from_different_corners()
    {
        var parent = Palette.AddEmpty(0, 0, 300, 200);
        var fromTop = Node.View("a", parent);
        var fromBottom = Node.View("b", parent);
        UIKit.setToRect(new(10, 20, 100, 50), fromTop);
        Palette.SetToRect(new(10, 130, 100, 50), fromBottom);
        Assert.Equal(fromTop.Box.RectInParent, fromBottom.Box.RectInParent);
        Assert.Equal((-20, 180), (fromTop.top(), fromBottom.Top()));
    }

    [Fact]
    public void Edges_can_be_set_and_measured_from_any_ancestor()
    {
        var parent = Palette.AddEmpty(50, 5, 300, 200);
        var view = Palette.AddEmpty(10, 20, 100, 30, parent);
        Assert.Equal((110, 160, 50, 55), (view.Right(), view.Right(area), view.Top(), view.Top(area)));

        view.SetTop(100);
        view.SetRight(300);
        Assert.Equal(new Rect(200, 70, 100, 30), GetFrame(view));

        view.SetHeight(-40);
        view.SetCenter(new(100));
        Assert.Equal(new Rect(50, 80, 100, 40), GetFrame(view));

        view.StretchMiddleHorizontal(15, 0);
        Assert.Equal(new Rect(0, 92.5f, 300, 15), view.Box.RectInParent);
    }

    [Theory]
    [InlineData(0.01f, false)]
    [InlineData(0.02f, true)]
    public void Invisible_views_are_not_under_the_pointer(float opacity, bool counts)
    {
        Palette.AddText(0, 0, 100, 100).IsHitTestVisible = true;
        Palette.AddImage(0, 0, 100, 100).Color = Color.White.WithAlpha(opacity);
        Host.MoveTo(new(50, 50));
        Assert.Equal((counts, true), (Palette.IsPointerOverUIObject(), Palette.IsPointerOverUIObject(considerOpacity: false)));
    }

    [Fact]
    public void Controls_have_their_expected_parts()
    {
        var text = Palette.AddText(10, 20, 200, 30);
        Assert.Equal((area, "This is Text", 300, false), (text.Node.Parent, text.Text, text.BestFitMax, text.IsHitTestVisible));
        Assert.Equal("Image: Zone_0", Palette.AddImage(ScreenPosition.Fill, null, "Zone_0").Node.Name);
        Assert.Null(Palette.AddButton(null));
        Assert.Equal(new Vector2(40), Palette.AddButton(Palette.AddEmpty(0, 0, 100, 40))!.Node.Box.Size);
        Assert.Null(Palette.AddButton(0, 0, 60, 40, null, "Ok", includeBackground: false).Target);

        var slider = Palette.AddSlider(0, 0, 200, 30);
        Assert.Equal(new Rect(0, 7.5f, 200, 15), slider.Node.Find("Background")!.Box.RectInParent);
        Assert.Equal(new Rect(7.5f, 7.5f, 185, 15), slider.Node.Find("FillArea")!.Box.RectInParent);
        Assert.Equal(new Rect(10, 0, 180, 30), slider.Handle!.Parent!.Box.RectInParent);

        slider.Value = 0.5f;
        Assert.Equal(new Rect(75, 0, 30, 30), slider.Handle.Box.RectInParent);

        var panel = Palette.AddInfoPanel(ScreenPosition.LeftFourth);
        Assert.Equal((new Rect(-180, 0, 720, 405), InfoPanel.ScreenSide.Left, 180), (GetFrame(panel), panel.side, panel.width));
        Assert.Equal(new Vector2(100), Palette.AddGridLayoutGroup(0, 0, 300, 200, null, 2, 3).CellSize);
    }

    [Fact]
    public void Animations_move_views_and_survive_a_scene_change()
    {
        var view = Palette.AddEmpty(20, 40, 100, 50);
        Palette.AnimateLeft(view, 60, 0.5f, 1);
        Step(0.9);
        Assert.Equal(20, view.Left());

        Step(0.35);
        Assert.Equal(40, view.Left(), 2f);

        Step(0.3);
        Assert.Equal(new Rect(60, 40, 100, 50), GetFrame(view));

        Palette.ApplySafeArea(new(160, 0, 1000, 720), area); // begins 90 units from the left
        Palette.AnimateInFromLeft(view, 0.1f);
        Assert.Equal(-190, view.Left());

        Step(0.2);
        Assert.Equal(60, view.Left());

        Palette.AnimateHeightMultiplyer(view, 2, 0.1f);
        Palette.FadeOut(view, 0.1f);
        Step(0.2);
        Assert.Equal(new Rect(60, 15, 100, 100), GetFrame(view));
        Assert.Equal((0, false), (view.Get<CanvasGroup>()!.Alpha, view.Get<CanvasGroup>()!.IsHitTestVisible));

        var isLate = false;
        Palette.AnimateSize(view, 1, 1, 1);
        Palette.DelayedAction(0.5f, () => isLate = true);
        Host.Open(nameof(GameViewController));
        Step(0.5);
        Assert.True(isLate);
    }

    [Theory]
    [InlineData(0, 90, 90)]
    [InlineData(0, -90, 270)]
    [InlineData(350, 20, 10)]
    [InlineData(10, 360, 10)]
    public void Images_can_be_rotated_by_any_angle(float from, float by, float to)
    {
        var image = Palette.AddImage(0, 0, 50, 50);
        image.Node.LocalAngles = new(0, 0, from);
        Palette.RotateImageAnimated(image, by, 0.5f, 0);
        Step(0.25);
        Assert.Equal((from + by / 2 + 360) % 360, image.Node.LocalAngles.Z, 5f);

        Step(0.3);
        Assert.Equal(to, image.Node.LocalAngles.Z, 0.01f);

        image.Node.LocalAngles = new(0, 0, 45);
        Step();
        Assert.Equal(45, image.Node.LocalAngles.Z, 0.01f);
    }

    [Fact]
    public void Colors_and_images_can_fade()
    {
        var text = Palette.AddText(0, 0, 50, 50);
        Palette.AnimateColor(text, Color.Black, 0);
        Assert.Equal(Color.Black, text.Color);

        Palette.AnimateColor(text, new(1, 0, 0), 0.5f);
        var image = Palette.AddImage(0, 0, 50, 50);
        Palette.FadeOutImage(image, 0.5f, 0);
        Step(0.25);
        Assert.Equal((0.5f, 0.5f), (text.Color.R, image.Color.A), Near);

        Step(0.3);
        Assert.Equal((new Color(1, 0, 0), 0), (text.Color, image.Color.A));

        static bool Near((float, float) a, (float, float) b) =>
            MathF.Abs(a.Item1 - b.Item1) < 0.05f && MathF.Abs(a.Item2 - b.Item2) < 0.05f;
    }
}
