using System.Numerics;

namespace Verdanova.Game;

/// <summary>Offers a free pack from the host of the current event.</summary>
sealed class EventPackPopup : PagePopup
{
    const string Pack = "pack.limitedtimeevent.1";

    public static bool IsOffered => Goods.IsAvailable(Pack);

    public static void Open()
    {
        var designSize = new Vector2(StarterpackTableViewController.DesignWidth, StarterpackTableViewController.DesignHeight);
        var screenMargins = new Vector2(20, 10);
        var availableSize = UIKit.GetCanvas("SafeArea")!.Node.Box.Size - screenMargins;
        var scale = MathF.Min(availableSize.X / designSize.X, availableSize.Y / designSize.Y);
        var popup = new Node(nameof(EventPackPopup)).Add<EventPackPopup>();
        popup.ShowPage(designSize * scale);
        AppDelegate.limitedTimeEventPackPopup = popup;
    }

    protected override void BuildPage()
    {
        setTitle(QVLocalization.stringForKey("Event Pack"));
        var table = AddContents();

        // The position of the button below the table, in units of the design.
        const float ButtonLeft = 720, ButtonTop = 620;
        var scale = table.ratio;
        var buttonFrame = new Rect(ButtonLeft * scale, ButtonTop * scale, table.width * scale, ButtonHeight);
        UIKit.AddTextButton(page, buttonFrame, QVLocalization.stringForKey("FREE"),
            static () => Goods.DeliverIfAvailable(Pack)); // also closes the popup
    }

    /// <summary>Lists the products in the pack. If an event is running, its host stands beside the list.</summary>
    StarterpackTableViewController AddContents()
    {
        var table = new Node("Contents").Add<StarterpackTableViewController>();
        table.ratio = page.width() / StarterpackTableViewController.DesignWidth;
        table.parent = page;
        table.items = AppDelegate.DescriptionForPack(Pack, store: false).Split(',');
        if (QVGame.Current.limitedTimeEvent is { } running)
        {
            table.limitedTimeEventHost = running.hostID;
            table.limitedTimeEventFaction = (QVFaction)running.factionID;
        }
        table.Init();
        return table;
    }
}
