namespace Verdanova.Game;

/// <summary>
/// Invokes a callback whenever a governor has changed or a place has been removed, until the view with this component is
/// destroyed.
/// </summary>
sealed class GovernorChangeListener : Component
{
    Action changed = static () => { };

    public static void Add(Node view, Action changed) => view.Add<GovernorChangeListener>().changed = changed;

    protected override void OnCreate() => NSNotificationCenter.Posted += Answer;
    protected override void OnDestroy() => NSNotificationCenter.Posted -= Answer;

    void Answer(string notification)
    {
        if (notification is QVConstants.QVNotificationGovernorChanged or QVConstants.QVNotificationSiteRemoved)
            changed();
    }
}
