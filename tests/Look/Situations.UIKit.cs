using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>
    /// Shows all kinds of controls that <see cref="UIKit"/> creates. Of the first three buttons,
    /// one is pressed, and one is disabled.
    /// </summary>
    public static void ControlsKit(HeadlessHost host)
    {
        var area = AddSafeArea();
        List<Node> buttons = [.. Enumerable.Range(0, 3).Select(i => UIKit.addQVButton(20 + i * 110, 20, 100, 30, area))];
        foreach (var button in buttons)
            SetCaption(button, "Cancel");
        buttons[2].Get<RKButton>()!.setEnabled(false);
        UIKit.setLabelSize(SetCaption(UIKit.addButton(350, 20, 100, 30, area), "Confirm"), 20);
        SetCaption(UIKit.AddFacebookLoginButton(SetIcon(UIKit.addImage(0, 0, 20, 20, area), "Zone_5"), 20, 62, 150, 34, area),
            "Confirm");
        SetCaption(UIKit.AddAppleLoginButton(SetIcon(UIKit.addImage(0, 0, 20, 20, area), "Zone_4"), 180, 62, 150, 34, area),
            "Confirm");
        for (var i = 0; i < 3; i++)
            SetIcon(UIKit.addIconButton(350 + i * 36, 65, 28, 28, area).Get<Image>()!,
                new[] { "Icon_Science", "Icon_Satellites", "Icon_Outpost" }[i]);

        var segments = UIKit.addSegmentControl(20, 110, 430, 30, area);
        foreach (var (title, sublabel) in new[] { ("Mars", "Yes"), ("Venus", "No"), ("Lethe", "") })
            segments.AddButton(title, sublabel);
        segments.SetIndex(1);
        for (var i = 0; i < 2; i++)
        {
            var toggle = UIKit.addToggleButton(20 + i * 110, 184, 100, 30, area).Get<QVToggleButton>()!;
            toggle.isGenericText = true;
            toggle.setIsToggled(i == 0);
            toggle.Node.addOutline();
        }

        UIKit.addProgressBar(240, 188, 210, 6, area).setProgress(0.6f);
        UIKit.addCountdownProgressBar(240, 204, 210, 6, area)
            .setStartDateAndTargetDate(Time.Now.AddSeconds(-30), Time.Now.AddSeconds(60));

        var money = UIKit.addCountingLabel(20, 226, 210, 24, area);
        UIKit.setLabelSize(money, 18);
        money.newMoneyValue(12345.678);

        var left = Node.View("Countdown", area).Add<RKCountdownLabel>();
        UIKit.setToRect(new(240, 226, 210, 24), left.Node);
        left.setBaseTextAndTargetDateWithStyle(QVLocalization.stringForKey("Complete in @time"), Time.Now.AddHours(30),
            RKDurationStringStyle.Abbreviated);
        UIKit.setLabelSize(left, 18);

        for (var i = 0; i < 5; i++)
            SetUpHexButton(UIKit.addHexButton(79 + i * 78, -318, area), $"Zone_{i}");
        SetUpHexButton(UIKit.addLargeHexButton(585, -314, area), "Zone_5");
        foreach (var (x, y, text) in new[] { (225f, 117.5f, "MARS"), (173, 27, "VENUS"), (277, 27, "LETHE") })
            SetCaption(UIKit.addHexMenuButton(x, y, area), text);

        host.Step(1);
        host.PressMouse(HeadlessHost.CenterOf(buttons[1]));
        host.Step(0.2);
    }

    static Label SetCaption(Node button, string text)
    {
        var label = button.GetInChildren<Label>()!;
        label.Text = QVLocalization.stringForKey(text);
        return label;
    }

    static Image SetIcon(Image icon, string sprite)
    {
        icon.Sprite = Assets.Get<Sprite>(sprite);
        icon.Color = QVConstants.QVColorBlueGlow;
        return icon;
    }

    static void SetUpHexButton(Node button, string sprite)
    {
        SetCaption(button, "Mars");
        button.GetAllInChildren<Label>()[1].Text = "12";
        SetIcon(button.GetAllInChildren<Image>()[^1], sprite);
    }

    /// <summary>Creates a screen that shows nothing but stars and returns its safe area.</summary>
    static Node AddSafeArea()
    {
        var screen = new Node("Canvas").Add<Canvas>();
        screen.Resolution = AppDelegate.ScreenResolution().X;
        var canvas = screen.Node;

        var sky = Node.View("Background", canvas).Add<Image>();
        sky.Node.Box.Fill();
        sky.Sprite = Assets.Get<Sprite>("starfield");
        sky.Style = ImageStyle.Tiled;

        var area = Node.View("SafeArea", canvas);
        AppDelegate.setSafeArea(area);
        return area.Add<Canvas>().Node;
    }
}
