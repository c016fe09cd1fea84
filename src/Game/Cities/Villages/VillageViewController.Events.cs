using System.Text;

namespace Verdanova.Game;

// The page about the current status of the village and everything that has happened there.
public sealed partial class VillageViewController
{
    void ShowEvents(Node page)
    {
        var events = DescribeEvents();
        if (events == "")
            events = QVLocalization.stringForKey("(none)");
        AddScrollingText(page, new(PanelMargin, 4, PanelContentWidth, page.height() - 14), events, Color.White);
    }

    /// <summary>Returns the current status of the village, followed by everything that has happened there.</summary>
    string DescribeEvents()
    {
        var sections = new List<string>();
        var status = DescribeStatus();
        if (status != "")
            sections.Add(FormatHeadline(QVLocalization.stringForKey("CURRENT STATUS")) + status);
        foreach (var pastEvent in Village.effects.effects)
            sections.Add(DescribeEvent(pastEvent));
        return string.Join("\n\n", sections);
    }

    /// <summary>Returns the treaties and other conditions that are in effect, each after a line break.</summary>
    string DescribeStatus()
    {
        var conditions = new List<string>();
        if (Village.hasDome)
            conditions.Add("Protective Dome");
        if (Village.hasTradeTreaty)
            conditions.Add("Trade Treaty");
        if (Village.hasPeaceTreaty)
            conditions.Add("Peace Treaty");
        if (Village.hasPlague)
            conditions.Add("Suffering from Plague");
        return string.Concat(conditions.Select(static name => "\n" + QVLocalization.stringForKey(name)));
    }

    /// <summary>Returns the title of an event, followed by the changes that it has caused.</summary>
    static string DescribeEvent(QVDictionary pastEvent)
    {
        var text = new StringBuilder(FormatHeadline(QVLocalization.stringForKey(pastEvent.ValueForKey("name"))));
        foreach (var key in pastEvent.AllKeys())
        {
            if (key is "name" or "year") continue;
            text.Append('\n').Append(DescribeChange(key, pastEvent.ValueForKey(key).doubleValue()));
        }
        return text.ToString();
    }

    /// <param name="key">The key of an <see cref="Effect"/>.</param>
    static string DescribeChange(string key, double amount)
    {
        if (key == Effect.Money.ToKey())
            return QVConstants.QVFormatCurrencyWithPlus(amount);
        return QVLocalization.stringForKey($"%@%.0f {key}", "", QVConstants.QVAddPlusIfNecessary(amount));
    }
}
