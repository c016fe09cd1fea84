using System.Text;

namespace Verdanova.Game;

// The panel about the place itself: the effects of its culture and history and, on a second tab, the governor of a city.
public sealed partial class ExamineCityViewController
{
    const int EffectsTab = 0, GovernorTab = 1;

    /// <summary>The content of the selected tab.</summary>
    Node? tabContent;

    /// <summary>The text about what affects the place. It only exists while its tab is selected.</summary>
    Label? effectsText;

    protected override void ShowSitePanel()
    {
        var panel = OpenPanel();
        var frame = new Rect(45, 10, PanelWidth - 90, 30);
        if (City != null)
            AddTabs(panel, frame);
        else
            UIKit.AddText(panel, frame, QVLocalization.stringForKey("Local Details"), 16);
        ShowTab(EffectsTab);
    }

    void AddTabs(Node panel, Rect frame)
    {
        var tabs = UIKit.addSegmentControl(frame.X, frame.Y, frame.Width, frame.Height, panel);
        tabs.controlDelegate = this;
        tabs.AddButton("Local Culture");
        tabs.AddButton("Governor");
        tabs.SetIndex(EffectsTab);
    }

    public void SegmentedControlIndexChanged(QVSegmentedControl? segmentedControl, int index) => ShowTab(index);

    void ShowTab(int tab)
    {
        if (!infoPanel.Exists()) return;

        tabContent?.DestroyNow();
        tabContent = Node.View("ContentContainer", infoPanel);
        UIKit.setToRect(new(0, 0, PanelWidth, Height), tabContent);
        tabContent.MoveToBack(); // so that it doesn't cover the tabs
        isGovernorShown = tab == GovernorTab;
        if (isGovernorShown)
            ShowGovernorPage(tabContent, City!);
        else
            ShowEffects(tabContent);
    }

    void ShowEffects(Node page)
    {
        const float TextTop = 55, RoomForTwoRows = ButtonRowHeight + RoomForButtons, RoomWithoutButtons = 59;
        var hasButtons = site is not QVMoon;
        var roomBelow = hasButtons ? RoomForTwoRows : RoomWithoutButtons;
        var textFrame = new Rect(PanelMargin, TextTop, PanelContentWidth, Height - TextTop - roomBelow);
        (_, effectsText) = AddScrollingText(page, textFrame, GetEffectsText(), Color.White);
        if (hasButtons)
            AddSiteButtons(page);
    }

    /// <summary>
    /// Updates the text about what affects the place if it is open, because the first settlers may have arrived, or an event may
    /// have happened.
    /// </summary>
    void RefreshEffects()
    {
        if (effectsText.Exists())
            effectsText.Text = GetEffectsText();
    }

    /// <summary>Returns all effects on the place, or a text that says why there are none.</summary>
    string GetEffectsText()
    {
        var effects = DescribeSiteEffects();
        return effects == "" ? QVLocalization.stringForKey(GetTextWithoutEffects()) : effects;
    }

    /// <summary>Returns the translation key of the text to show if nothing affects the place.</summary>
    string GetTextWithoutEffects()
    {
        if (City == null || City.IsInhabited) return "(none)";
        return City is QVMoon ? "No city yet, in a moon's header" : "City abandoned, in its header";
    }

    void AddSiteButtons(Node page)
    {
        var lowerTop = Height - ButtonRowHeight;
        var upperTop = Height - 2 * ButtonRowHeight;
        var halfWidth = (PanelWidth - 3 * PanelMargin) / 2;
        var right = PanelWidth / 2 + PanelMargin / 2;
        AddButton(page, new(PanelMargin, upperTop, PanelContentWidth, ButtonHeight), "View from Orbit", viewFromOrbit);
        AddButton(page, new(PanelMargin, lowerTop, halfWidth, ButtonHeight), "Rename", renameSite);
        AddButton(page, new(right, lowerTop, halfWidth, ButtonHeight), "Demolish", OfferSiteDemolition);
    }

    /// <summary>Returns the title of each effect on the place, followed by the changes per minute that it causes.</summary>
    string DescribeSiteEffects()
    {
        var text = new StringBuilder(DescribeElevator());
        foreach (var effect in site.effects.effects)
        {
            if (text.Length > 0)
                text.Append("\n\n");
            text.Append(FormatHeadline(GetTitle(effect)));
            foreach (var key in effect.AllKeys())
            {
                if (key is "name" or "year") continue;

                var amount = site.effects.GetCurrentAmount(key, effect.ValueForKey(key).doubleValue(), site);
                text.Append('\n').Append(QVBackgroundEffects.Describe(key, amount));
            }
        }
        return text.ToString();
    }

    /// <summary>Returns the name of an effect, with the year in which it began if that is known.</summary>
    static string GetTitle(QVDictionary effect)
    {
        var name = QVLocalization.stringForKey(effect.ValueForKey("name"));
        return effect.ValueForKey("year") is { } year ? $"{QVGame.FormatYear(year.longValue())} - {name}" : name;
    }

    /// <summary>Returns what the space elevator brings to a city, or an empty text if there is no elevator.</summary>
    string DescribeElevator()
    {
        if (!QVCurrentGame.orbit.hasBuiltSpaceElevator || City is null or QVMoon) return "";

        var newcomers = QVConstants.QVAddPlusIfNecessary(City.ElevatorGrowthRate);
        if (!City.HasSpaceElevator) return QVLocalization.stringForKey("SPACE ELEVATOR\n%@ pop/min", newcomers);

        var revenue = QVConstants.QVFormatCurrencyWithPlus(City.ElevatorRevenueRate);
        return QVLocalization.stringForKey("Socket, with what it brings", newcomers, revenue);
    }
}
