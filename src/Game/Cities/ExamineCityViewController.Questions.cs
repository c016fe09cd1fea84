namespace Verdanova.Game;

// Before anything is done: whether it may be, whether it can be paid, whether the player means it.
public sealed partial class ExamineCityViewController
{
    /// <summary>The player hears why not, or is led away from a place that has perished.</summary>
    bool MayChange(object? part = null)
    {
        if (!QVCurrentGame.paused) return IsThere(part);
        AppDelegate.showPausedPopup();
        return false;
    }

    /// <summary>The sea may have taken the place meanwhile, an event the facility or mine.</summary>
    bool IsThere(object? part)
    {
        if (!Round.Contains(site))
        {
            Scenes.Load(nameof(GameViewController));
            return false;
        }
        var isThere = part switch
        {
            QVFacility facility => City!.facilities.Contains(facility),
            QVMine mine => Outpost!.modules.Contains(mine),
            _ => true,
        };
        if (!isThere) addCityStatsInfoPanel();
        return isThere;
    }

    /// <param name="title">Looked up, as are the titles of the answers.</param>
    /// <param name="text">In the player's language.</param>
    /// <param name="part">The facility or mine that it is about; none for the place.</param>
    /// <param name="all">The same for everything in the place.</param>
    void Ask(string title, string text, string icon, object? part, Action confirmed, Answer? all = null, string no = "Cancel")
    {
        var cancel = new Answer(QVLocalization.stringForKey(no));
        new Notice(QVLocalization.stringForKey(title), text)
        {
            Icon = icon,
            IsTinted = true,
            Yes = new(QVLocalization.stringForKey("Confirm"), () =>
            {
                if (IsThere(part)) confirmed();
            }),
            No = all ?? cancel,
            Cancel = all == null ? null : cancel,
        }.Show();
    }
}
