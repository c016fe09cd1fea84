using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

/// <summary>Tests the views that <see cref="UIKit"/> creates, and how they react to the player.</summary>
public class UIKitTests : GameTest, QVSegmentedControlDelegate
{
    readonly List<int> selectedIndexes = [];
    readonly Node canvas;

    public UIKitTests() => canvas = new Node("Canvas").Add<Canvas>().Node;

    void QVSegmentedControlDelegate.SegmentedControlIndexChanged(QVSegmentedControl segmentedControl, int index) =>
        selectedIndexes.Add(index);

    [Fact]
    public void Labels_have_a_range_of_font_sizes()
    {
        var label = UIKit.addLabel(10, 20, 100, 30, canvas);
        Assert.Equal(("Label", "THIS IS TEXT", 0, 300), (label.Node.Name, label.Text, label.BestFitMin, label.BestFitMax));

        var button = UIKit.addButton(0, 0, 100, 30, canvas).Get<Label>()!;
        Assert.Equal((300, 10, 40), (button.Size, button.BestFitMin, button.BestFitMax));

        UIKit.setLabelSize(button, 22);
        Assert.Equal((22, 10, 22), (button.Size, button.BestFitMin, button.BestFitMax));
        button.SetToBestFit(isTrue: false);
        Assert.Equal((false, 22), (button.BestFit, button.Size));
        button.SetToBestFit();
        Assert.Equal((true, 0, 300), (button.BestFit, button.BestFitMin, button.BestFitMax));
    }

    [Theory]
    [InlineData("button", 95, 22)]
    [InlineData("tab", 80, 30)]
    [InlineData("hexagon", 0, 0)]
    public void Long_texts_keep_a_margin(string kind, float width, float height)
    {
        var view = kind switch
        {
            "button" => UIKit.AddTextButton(canvas, new(0, 0, width, height), "", null).Node,
            "tab" => UIKit.AddTextToggle(canvas, new(0, 0, width, height), "").Node,
            _ => UIKit.addHexMenuButton(0, 0, canvas),
        };

        var label = view.GetInChildren<Label>()!;
        label.Text = "Establishments\n400,000";
        label.SetToBestFit(isTrue: false, (int)label.FittedSize);
        Assert.InRange(label.PreferredWidth, 1, view.width() - 10);
        Assert.InRange(label.PreferredHeight, 1, view.height() - 4);
    }

    [Theory]
    [InlineData("Korean", "Montserrat-Thin", "Montserrat-Light")]
    [InlineData("French", "Montserrat-Thin", "Montserrat-Thin")]
    [InlineData("Korean", "Montserrat-ExtraLight", "Montserrat-ExtraLight")]
    public void Thin_fonts_are_replaced_for_some_scripts(string language, string font, string expectedFont)
    {
        QVLocalization.currentLanguage = language;
        var label = UIKit.addLabel(0, 0, 100, 30, canvas);
        UIKit.setLabelFont(label, font);
        Assert.Equal(expectedFont, label.Font);
    }

    [Theory]
    [InlineData(0.05f, false)]
    [InlineData(0.1f, true)]
    public void Almost_transparent_views_ignore_touches(float opacity, bool isUsable)
    {
        UIKit.setOpacity(canvas, 0.5f);
        UIKit.setOpacity(canvas, opacity);
        var group = Assert.Single(canvas.Components.OfType<CanvasGroup>());
        Assert.Equal((opacity, isUsable, isUsable), (group.Alpha, group.Interactable, group.IsHitTestVisible));
    }

    [Theory]
    [InlineData(60, -121)]
    [InlineData(59, -119)]
    [InlineData(-100, -40)]
    public void Hexagons_are_positioned_by_their_center(float y, float top) =>
        Assert.Equal(new(148, top, 104, 120), UIKit.addLargeHexButton(200, y, canvas).frame());

    [Fact]
    public void The_corners_of_a_hexagon_do_not_react_to_taps()
    {
        var taps = 0;
        var view = UIKit.addHexButton(100, -100, canvas);
        view.Get<RKButton>()!.Tapped += () => taps++;
        Host.Step();
        Host.Tap(view.Box.ToScreen(new(2, 2)));
        Assert.Equal(0, taps);
        Host.Tap(HeadlessHost.CenterOf(view));
        Assert.Equal(1, taps);
    }

    [Fact]
    public void Login_buttons_have_their_icon_left_of_the_text()
    {
        var icon = UIKit.addImage(0, 0, 20, 20, canvas);
        var view = UIKit.AddFacebookLoginButton(icon, 10, 10, 200, 40, canvas);
        var text = view.GetInChildren<Label>()!.Node;
        Assert.Equal((140, 40, text.left() - 3, text.center().Y),
            (text.width(), text.height(), icon.Node.right(), icon.Node.center().Y));
        Assert.Same(icon.Node, view.Children[0]);
    }

    [Fact]
    public void Segments_have_equal_widths_and_one_is_selected()
    {
        var control = UIKit.addSegmentControl(20, 20, 300, 40, canvas);
        control.controlDelegate = this;
        foreach (var title in new[] { "One", "Two", "content" })
            control.AddButton(title, "below");
        Assert.Equal([new(0, 0, 100, 40), new(100, 0, 100, 40), new(200, 0, 100, 40)],
            control.buttons.Select(b => b.Node.frame()));
        Assert.Equal([new(5, -45, 90, 25), new(105, -45, 90, 25), new(205, -45, 90, 25)],
            control.sublabels.Select(l => l.Node.frame()));
        Assert.Equal(-1, control.selectedIndex);

        control.SetIndex(0);
        Assert.Empty(selectedIndexes);

        Host.Step();
        foreach (var segment in new[] { 1, 1, 2 })
            Host.Tap(HeadlessHost.CenterOf(control.buttons[segment].Node));
        Assert.Equal([1, 1], selectedIndexes);
        Assert.Equal([false, true, false], control.buttons.Select(b => b.isToggled));
        Assert.Equal((QVConstants.QVColorBlueGlow, Color.Black),
            (control.buttons[1].Node.Get<Image>()!.Color, control.buttons[1].textLabel.Color));

        control.SetIndex(-1);
        Assert.DoesNotContain(control.buttons, b => b.isToggled);
    }

    [Fact]
    public void Tapping_a_button_removes_the_tutorial_highlight()
    {
        var tutorial = Node.View("Button", canvas);
        UIKit.setToRect(new(0, 0, 100, 40), tutorial);
        tutorial.Add<Image>();
        tutorial.Add<RKButton>().InitForTutorial();
        var other = UIKit.addQVButton(0, 50, 100, 40, canvas);
        AppDelegate.tutorialHighlightFrame = new Node("highlight");
        Host.Step();
        Host.Tap(HeadlessHost.CenterOf(tutorial));
        Assert.True(AppDelegate.tutorialHighlightFrame.Exists());

        Host.Tap(HeadlessHost.CenterOf(other));
        Assert.False(AppDelegate.tutorialHighlightFrame.Exists());
    }

    [Fact]
    public void Pressing_a_link_opens_it()
    {
        var label = UIKit.addLabel(0, 0, 200, 40, canvas);
        label.Text = "<link=https://example.org/>all of it</link>";
        label.Node.Add<OpenHyperlinks>();
        Host.Step();
        Host.PressMouse(label.Node.Box.ToScreen(new(1, 1)));
        Assert.Null(Device.Platform.OpenedUrl);

        Host.ReleaseMouse();
        Host.PressMouse(HeadlessHost.CenterOf(label.Node));
        Assert.Equal("https://example.org/", Device.Platform.OpenedUrl?.ToString());
    }
}
