using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// A panel of the hub: all that it shows of its subject, and what the player can do there. One at a time is open, in the room of
/// the honeycomb, whose table of buttons names them.
/// </summary>
abstract class HubPanel : Component, QVTableViewDelegate
{
    /// <summary>The argument of a panel that comes back as it was: the place in its list.</summary>
    const string ScrollStateKey = "HubPanel.place";

    /// <summary>None while it is closed.</summary>
    Node? view, darkness;

    /// <summary>None in panels of another kind.</summary>
    QVBaseTableViewController? list;

    public bool IsOpen => view.Exists();

    /// <summary>Why this world hasn't got it, to be looked up. The player hears that instead.</summary>
    public virtual (string Title, string Text, string Icon)? UnavailableReason => null;

    /// <summary>Its figures change while time goes on: the hub refreshes it every two seconds.</summary>
    public virtual bool RefreshesPeriodically => false;

    /// <summary>The player comes back to it: nothing moves.</summary>
    protected bool IsReopened { get; private set; }

    /// <summary>How long the world is on its way to the panel's side.</summary>
    protected float MoveTime => IsReopened ? 0 : 1;

    /// <summary>How long the hub's controls have for moving aside, as a part of the whole transition.</summary>
    protected virtual float Delay => 0.5f;

    protected GameViewController Hub => Node.Get<GameViewController>()!;
    protected static QVGame World => AppDelegate.currentGame;

    // Of the safe area. Panels begin below the buttons.
    protected static float Width => GameViewController.Width;
    protected static float Height => GameViewController.Height;
    protected float Top => -Hub.bottomOfHexButtons;

    /// <summary>First the hub's own controls move aside; then the panel is made and fades in; then the player may close it.</summary>
    public void Open()
    {
        if (UnavailableReason is (var title, var text, var icon))
        {
            Notice.ShowMessage(title, QVLocalization.stringForKey(text), icon, isTinted: true);
            return;
        }
        var duration = Hub.isAnimated ? Hub.transitionSpeed : 0;
        IsReopened = !Hub.isAnimated;
        Hub.isAnimated = true; // only the one that the player comes back to is there at once
        StartCoroutine(Hub.EscDelay());
        Hub.ClickDelay(2 * duration);
        if (!AppDelegate.hasCompletedTutorial()) GameViewController.SetInputEnabled(Hub.mainCanvas!.Node, false); // until the guide has spoken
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
                    yield return null; // the first picture has all that
                }
                else
                {
                    UIKit.setOpacity(view, 0);
                    yield return UIKit.FadeIn(view, duration);
                }
            }
            finally // a panel that fails takes no other with it
            {
                GameViewController.SetInputEnabled(Hub.headerRightButtonObject, true);
                GameViewController.SetInputEnabled(Hub.mainCanvas!.Node, true);
            }
            OnOpen();
        }
    }

    /// <summary>The hub is opened anew, and then the panel.</summary>
    public virtual void SaveState()
    {
        if (IsOpen && list.Exists()) AppDelegate.segueObjectValues[ScrollStateKey] = list.ScrollState;
    }

    /// <summary>Something has changed that it may show.</summary>
    public void Refresh()
    {
        if (IsOpen) OnRefresh();
    }

    /// <summary>Goes back to what was there before. False if there is nothing but the panel itself.</summary>
    public virtual bool GoBack() => false;

    /// <summary>Harmless when it isn't open.</summary>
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

    /// <summary>It has faded in.</summary>
    protected virtual void OnOpen() { }
    protected virtual void OnRefresh() { }

    /// <summary>It begins to fade out.</summary>
    protected virtual void OnClose() { }

    /// <summary>A row of its list was tapped.</summary>
    protected virtual void OnChoice(HXIndexPath path) { }

    /// <summary>A list at the left.</summary>
    protected T AddList<T>(string controller, string name) where T : QVBaseTableViewController, new()
    {
        var made = new Node(controller).Add<T>();
        made.tableViewDelegate = this;
        made.SetupTableView(0, Top, Width / 2, Height - Top);
        made.tableView.Node.Name = name;
        list = made;
        return made;
    }

    /// <summary>Between the world and the whole interface, until the panel closes.</summary>
    public void Darken()
    {
        var image = UIKit.addImage(0, 0, QVConstants.ScreenWidth("Canvas"), QVConstants.ScreenHeight("Canvas"), Hub.screenCanvas!.Node);
        (image.Node.Name, image.Color) = ("1970", Color.Black.WithAlpha(0.48f));
        image.Node.MoveToBack();
        darkness = image.Node;
        StartCoroutine(UIKit.FadeIn(darkness, IsReopened ? 0 : Hub.transitionSpeed));
    }

    /// <summary>Beside the panel.</summary>
    protected void ShowWorld(float x, float tilt = 0) => Hub.MoveGlobe(x, MoveTime, tilt);

    protected void FadeOut(ref Node? view) => UIKit.Dismiss(ref view, Hub.transitionSpeed, UIKit.FadeOut(view, Hub.transitionSpeed));
}
