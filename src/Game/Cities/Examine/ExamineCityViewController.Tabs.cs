using System.Text;

namespace Verdanova.Game;

// The panel about the place itself: the effects of its culture and history and, on a second tab, the governor of a city.
public sealed partial class ExamineCityViewController
{
    const int GovernorTab = 1;

    /// <summary>The content of the selected tab.</summary>
    public Node? cultureContainer;

    public void addCityStatsInfoPanel()
    {
        var panel = AddPanel();
        QVSegmentedControl? tabs = null;
        var frame = new Rect(45, 10, PanelWidth - 90, 30);
        if (City == null) UIKit.AddText(panel, frame, QVLocalization.stringForKey("Local Details"), 16);
        else
        {
            tabs = UIKit.addSegmentControl(frame.X, frame.Y, frame.Width, frame.Height, panel);
            tabs.controlDelegate = this;
            tabs.AddButton("Local Culture");
            tabs.AddButton("Governor");
            tabs.SetIndex(0);
        }
        SegmentedControlIndexChanged(tabs, 0);
    }

    public void SegmentedControlIndexChanged(QVSegmentedControl? segmentedControl, int index)
    {
        if (!infoPanel.Exists()) return;
        cultureContainer?.DestroyNow();
        cultureContainer = Node.View("ContentContainer", infoPanel);
        UIKit.setToRect(new(0, 0, PanelWidth, Height), cultureContainer);
        cultureContainer.MoveToBack(); // so that it doesn't cover the tabs
        isGovernorShown = index == GovernorTab;
        if (isGovernorShown) ShowGovernor(cultureContainer, City!);
        else ShowEffects(cultureContainer);
    }

    void ShowEffects(Node page)
    {
        var hasButtons = site is not QVMoon;
        var effects = DescribeEffects();
        var (_, text) = AddScrollingText(page, new(10, 55, PanelWidth - 20, Height - (hasButtons ? 153 : 114)), effects, Color.White);
        if (effects == "") text.Text = QVLocalization.stringForKey(City is not { } city || city.isErisable() ? "(none)"
            : city is QVMoon ? "No city yet, in a moon's header"
            : "City abandoned, in its header");
        if (!hasButtons) return;
        var half = (PanelWidth - 30) / 2;
        AddAction(page, new(10, Height - 88, PanelWidth - 20, 34), "View from Orbit", viewFromOrbit);
        AddAction(page, new(10, Height - 44, half, 34), "Rename", renameSite);
        AddAction(page, new(PanelWidth / 2 + 5, Height - 44, half, 34), "Demolish", destroyOutpost);
    }

    /// <summary>Returns the title of each effect on the place, followed by the changes per minute that it causes.</summary>
    string DescribeEffects()
    {
        var text = new StringBuilder(DescribeElevator());
        foreach (var effect in site.effects.effects)
        {
            if (text.Length > 0) text.Append("\n\n");
            var name = QVLocalization.stringForKey(effect.ValueForKey("name"));
            var title = effect.ValueForKey("year") is { } year ? $"{QVGame.FormatYear(year.longValue())} - {name}" : name;
            text.Append(Headline(title));
            foreach (var key in effect.AllKeys())
                if (key is not ("name" or "year"))
                    text.Append('\n').Append(QVBackgroundEffects.Describe(key, QVBackgroundEffects.GetCurrentAmount(key, effect.ValueForKey(key).doubleValue(), site)));
        }
        return text.ToString();
    }

    string DescribeElevator()
    {
        var orbit = QVCurrentGame.orbit;
        if (!orbit.hasBuiltSpaceElevator || site is QVMoon or not QVCity) return "";
        return orbit.elevatorBase == site.siteID
            ? QVLocalization.stringForKey("Socket, with what it brings",
                QVConstants.QVAddPlusIfNecessary(QVConstants.QVOrbitSpaceElevatorBasePopulationBonus),
                QVConstants.QVFormatCurrencyWithPlus(QVConstants.QVOrbitSpaceElevatorBaseMoneyBonus))
            : QVLocalization.stringForKey("SPACE ELEVATOR\n%@ pop/min",
                QVConstants.QVAddPlusIfNecessary(QVConstants.QVOrbitSpaceElevatorOtherPopulationBonus));
    }
}
