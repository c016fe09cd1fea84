namespace Verdanova.Game;

/// <summary>Tells a view, as long as it is there, when governors have changed or a place of theirs is gone.</summary>
sealed class GovernorChangeListener : Component
{
    Action changed = static () => { };

    public static void Add(Node view, Action changed) => view.Add<GovernorChangeListener>().changed = changed;

    protected override void OnCreate() => NSNotificationCenter.Posted += Answer;
    protected override void OnDestroy() => NSNotificationCenter.Posted -= Answer;

    void Answer(string notification)
    {
        if (notification is QVConstants.QVNotificationGovernorChanged or QVConstants.QVNotificationSiteRemoved) changed();
    }
}
