namespace Verdanova.Game;

/// <summary>
/// Invokes a callback whenever a governor has changed or a place has been removed, until the view with this component is
/// destroyed.
/// </summary>
sealed class GovernorChangeListener : Component
{
    Action onChanged = static () => { };

    public static void Add(Node view, Action changed) => view.Add<GovernorChangeListener>().onChanged = changed;

    protected override void OnCreate() => NSNotificationCenter.Posted += HandleNotification;
    protected override void OnDestroy() => NSNotificationCenter.Posted -= HandleNotification;

    void HandleNotification(string notification)
    {
        if (notification is QVConstants.QVNotificationGovernorChanged or QVConstants.QVNotificationSiteRemoved)
            onChanged();
    }
}
