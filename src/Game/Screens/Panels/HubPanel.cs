using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// The base of the hub's panels. Each panel shows one subject, and what the player can do about it. Only one panel is open at a
/// time, and takes the space of the hex buttons. The table of these buttons says which panel each of them opens.
/// </summary>
abstract class HubPanel : Component, QVTableViewDelegate
{
    /// <summary>The key under which the scroll position and the selection of the list are kept while the hub reloads.</summary>
    const string ScrollStateKey = "HubPanel.place";

    /// <summary>
    /// The panel's view, and the layer that darkens everything behind the interface. Null while the panel is closed.
    /// </summary>
    Node? view, darkness;

    /// <summary>The panel's list, or null if it has none.</summary>
    QVBaseTableViewController? list;

    public bool IsOpen => view.Exists();

    /// <summary>
    /// The message that tells the player why the panel isn't available, or null if it is. Title and text are translation keys.
    /// </summary>
    public virtual (string Title, string Text, string Icon)? UnavailableReason => null;

    /// <summary>Whether the hub refreshes the panel every two seconds, because its values change over time.</summary>
    public virtual bool RefreshesPeriodically => false;

    /// <summary>
    /// Whether the panel was reopened together with the hub, for example after a visit to another screen. It then appears without
    /// animations.
    /// </summary>
    protected bool IsReopened { get; private set; }

    /// <summary>How long the globe takes to move to its place beside the panel, in seconds.</summary>
    protected float MoveTime => IsReopened ? 0 : 1;

    /// <summary>
    /// The delay before the panel appears, in which the hub's controls move aside. As a fraction of the hub's
    /// <c>transitionSpeed</c>.
    /// </summary>
    protected virtual float Delay => 0.5f;

    protected GameViewController Hub => Node.Get<GameViewController>()!;
    protected static QVGame World => AppDelegate.currentGame;

    // The size of the safe area, and the distance from its top to the panels, which begin below the hex buttons.
    protected static float Width => GameViewController.Width;
    protected static float Height => GameViewController.Height;
    protected float Top => -Hub.bottomOfHexButtons;

    /// <summary>
    /// Opens the panel: waits until the hub's controls have moved aside, fades the panel in, and then lets the player close it.
    /// If the panel isn't available, only tells the player why.
    /// </summary>
    public void Open()
    {
        if (UnavailableReason is (var title, var text, var icon))
        {
            Notice.ShowMessage(title, QVLocalization.stringForKey(text), icon, isTinted: true);
            return;
        }
        var duration = Hub.isAnimated ? Hub.transitionSpeed : 0;
        IsReopened = !Hub.isAnimated;
        Hub.isAnimated = true; // the next panel opens with an animation
        StartCoroutine(Hub.EscDelay());
        Hub.ClickDelay(2 * duration);
        // Ignores taps until the tutorial's message appears.
        if (!AppDelegate.hasCompletedTutorial()) GameViewController.SetInputEnabled(Hub.mainCanvas!.Node, false);
        StartCoroutine(Appear());

        IEnumerator Appear()
        {
            try
            {
                if (!IsReopened) yield return Wait.Seconds(duration * Delay);
                view = Make();
                if (IsReopened)
                {
                    if (AppDelegate.segueObjectValues.Remove(ScrollStateKey, out var place) && list.Exists()) list.ScrollState = ((float, object?))place!;
                    yield return null; // the first frame already shows the restored panel
                }
                else
                {
                    UIKit.setOpacity(view, 0);
                    yield return UIKit.FadeIn(view, duration);
                }
            }
            finally // even if this panel fails, the player can open others
            {
                GameViewController.SetInputEnabled(Hub.headerRightButtonObject, true);
                GameViewController.SetInputEnabled(Hub.mainCanvas!.Node, true);
            }
            OnOpen();
        }
    }

    /// <summary>Saves what the panel shows before the hub reloads, so that the reopened panel can restore it.</summary>
    public virtual void SaveState()
    {
        if (IsOpen && list.Exists()) AppDelegate.segueObjectValues[ScrollStateKey] = list.ScrollState;
    }

    /// <summary>Updates the panel if it is open. Called when something that it shows may have changed.</summary>
    public void Refresh()
    {
        if (IsOpen) OnRefresh();
    }

    /// <summary>
    /// Closes the details that the panel shows, but not the panel itself. Returns false if no details are open.
    /// </summary>
    public virtual bool GoBack() => false;

    /// <summary>
    /// Closes the panel, and moves the globe back to the edge of the screen. Does nothing if the panel isn't open.
    /// </summary>
    public void Close()
    {
        if (!IsOpen) return;
        FadeOut(ref view);
        FadeOut(ref darkness);
        Hub.MoveGlobe(GlobePlace.AtEdge.X, Hub.transitionSpeed);
        OnClose();
    }

    void QVTableViewDelegate.didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        if (tableView.Node == view && indexPath.row > 0) OnChoice(indexPath);
    }

    protected abstract Node Make();

    /// <summary>Called when the panel has faded in.</summary>
    protected virtual void OnOpen() { }
    protected virtual void OnRefresh() { }

    /// <summary>Called when the panel begins to fade out.</summary>
    protected virtual void OnClose() { }

    /// <summary>Called when the player taps a row of the panel's list, unless it is a header.</summary>
    protected virtual void OnChoice(HXIndexPath path) { }

    /// <summary>Adds the panel's list, on the left half of the screen.</summary>
    protected T AddList<T>(string controller, string name) where T : QVBaseTableViewController, new()
    {
        var made = new Node(controller).Add<T>();
        made.tableViewDelegate = this;
        made.SetupTableView(0, Top, Width / 2, Height - Top);
        made.tableView.Node.Name = name;
        list = made;
        return made;
    }

    /// <summary>Darkens everything behind the interface until the panel closes.</summary>
    public void Darken()
    {
        var image = UIKit.addImage(0, 0, QVConstants.ScreenWidth("Canvas"), QVConstants.ScreenHeight("Canvas"), Hub.screenCanvas!.Node);
        (image.Node.Name, image.Color) = ("1970", Color.Black.WithAlpha(0.48f));
        image.Node.MoveToBack();
        darkness = image.Node;
        StartCoroutine(UIKit.FadeIn(darkness, IsReopened ? 0 : Hub.transitionSpeed));
    }

    /// <summary>Moves the globe to a position beside the panel.</summary>
    /// <param name="tilt">The rotation of the camera in degrees.</param>
    protected void ShowWorld(float x, float tilt = 0) => Hub.MoveGlobe(x, MoveTime, tilt);

    protected void FadeOut(ref Node? view) => UIKit.Dismiss(ref view, Hub.transitionSpeed, UIKit.FadeOut(view, Hub.transitionSpeed));
}
