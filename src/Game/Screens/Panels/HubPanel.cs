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

    const string DarknessName = "1970";

    /// <summary>The panel's view, or null while the panel is closed.</summary>
    Node? view;

    /// <summary>The layer that darkens everything behind the interface, or null if there is none.</summary>
    Node? darkness;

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
    protected float GlobeMoveDuration => IsReopened ? 0 : 1;

    /// <summary>
    /// The delay before the panel appears, in which the hub's controls move aside. As a fraction of the hub's
    /// <see cref="GameViewController.transitionDuration"/>.
    /// </summary>
    protected virtual float RelativeDelay => 0.5f;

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

        IsReopened = !Hub.isAnimated;
        Hub.isAnimated = true; // the next panel opens with an animation

        var duration = IsReopened ? 0 : Hub.transitionDuration;
        StartCoroutine(Hub.EscDelay());
        Hub.LockControls(2 * duration);
        if (!AppDelegate.hasCompletedTutorial()) // ignores taps until the tutorial's message appears
            GameViewController.SetInputEnabled(Hub.mainCanvas.Node, isEnabled: false);
        StartCoroutine(Appear(duration));
    }

    /// <summary>Saves what the panel shows before the hub reloads, so that the reopened panel can restore it.</summary>
    public virtual void SaveState()
    {
        if (IsOpen && list.Exists())
            AppDelegate.segueObjectValues[ScrollStateKey] = list.ScrollState;
    }

    /// <summary>Updates the panel if it is open. Called when something that it shows may have changed.</summary>
    public void Refresh()
    {
        if (IsOpen)
            OnRefresh();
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
        Hub.MoveGlobe(GlobePlace.AtEdge.X, Hub.transitionDuration);
        OnClose();
    }

    /// <summary>Darkens everything behind the interface until the panel closes.</summary>
    public void Darken()
    {
        var width = QVConstants.ScreenWidth("Canvas");
        var height = QVConstants.ScreenHeight("Canvas");
        var image = UIKit.addImage(0, 0, width, height, Hub.screenCanvas.Node);
        image.Color = Color.Black.WithAlpha(0.48f);
        darkness = image.Node;
        darkness.Name = DarknessName;
        darkness.MoveToBack();
        StartCoroutine(UIKit.FadeIn(darkness, IsReopened ? 0 : Hub.transitionDuration));
    }

    void QVTableViewDelegate.didSelectRowInTableViewAtIndexPath(TableView tableView, HXIndexPath indexPath)
    {
        var isHeader = indexPath.row == 0;
        if (tableView.Node == view && !isHeader)
            OnRowTapped(indexPath);
    }

    /// <summary>Adds the panel's view to the hub and returns it.</summary>
    protected abstract Node CreateView();

    /// <summary>Called when the panel has faded in.</summary>
    protected virtual void OnOpen() { }
    protected virtual void OnRefresh() { }

    /// <summary>Called when the panel begins to fade out.</summary>
    protected virtual void OnClose() { }

    /// <summary>Called when the player taps a row of the panel's list, unless it is a header.</summary>
    protected virtual void OnRowTapped(HXIndexPath path) { }

    /// <summary>Adds the panel's list, on the left half of the screen.</summary>
    protected T AddList<T>(string controllerName, string listName) where T : QVBaseTableViewController, new()
    {
        var controller = new Node(controllerName).Add<T>();
        controller.tableViewDelegate = this;
        controller.SetupTableView(0, Top, Width / 2, Height - Top);
        controller.tableView.Node.Name = listName;
        list = controller;
        return controller;
    }

    /// <summary>Moves the globe to a position beside the panel.</summary>
    /// <param name="tilt">The rotation of the camera in degrees.</param>
    protected void MoveGlobe(float x, float tilt = 0) => Hub.MoveGlobe(x, GlobeMoveDuration, tilt);

    /// <summary>Fades a view out, destroys it, and sets the variable to null.</summary>
    protected void FadeOut(ref Node? view) =>
        UIKit.Dismiss(ref view, Hub.transitionDuration, UIKit.FadeOut(view, Hub.transitionDuration));

    IEnumerator Appear(float duration)
    {
        try
        {
            if (!IsReopened)
                yield return Wait.Seconds(duration * RelativeDelay);

            view = CreateView();
            if (IsReopened)
            {
                RestoreScrollState();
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
            GameViewController.SetInputEnabled(Hub.cornerButton, isEnabled: true);
            GameViewController.SetInputEnabled(Hub.mainCanvas.Node, isEnabled: true);
        }

        OnOpen();
    }

    void RestoreScrollState()
    {
        var isSaved = AppDelegate.segueObjectValues.Remove(ScrollStateKey, out var state);
        if (isSaved && list.Exists())
            list.ScrollState = ((float, object?))state!;
    }
}
