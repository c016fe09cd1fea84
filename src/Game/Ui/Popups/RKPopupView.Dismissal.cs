using System.Collections;

namespace Verdanova.Game;

// How a popup comes and goes. It goes once, and so does whatever its buttons start.
public partial class RKPopupView
{
    static RKPopupView? Front => Scenes.All<RKPopupView>().FindLast(static popup => !popup.isLeaving);

    InputField? Field => popupView.GetBelow<InputField>();

    public void show() => showAnimated(animated, 0.1f);

    /// <summary>The first tap may dismiss it already.</summary>
    public void showWithInstantDismissal()
    {
        show();
        shown = shown.AddSeconds(-dismissDelay);
    }

    public virtual void showAnimated(bool animated, float duration)
    {
        if (animated) StartRoutine(isNews ? ComeInTurn(duration) : UIKit.FadeIn(Node, duration));
        else UIKit.setOpacity(Node, 1);
        shown = Time.Now;
        if (Front == this) Keyboard.Focus = Field; // whatever the popup covers gets no more keys
    }

    public virtual void dismissPopup()
    {
        if (MayDismiss) dismissPopupAnimated(animated);
    }

    /// <summary>However short it has been there.</summary>
    public void dismissPopupAnimated(bool animated)
    {
        if (isLeaving && animated) return;
        var wasInFront = Front == this;
        isLeaving = true;
        if (wasInFront) Front?.ComeUp();
        if (animated) StartRoutine(UIKit.FadeOut(Node, Node.Get<CanvasGroup>() is { Alpha: 0 } ? 0 : 0.1f, shouldDestroy: true));
        else Node.Destroy();
    }

    /// <summary>Much may come at once: each is seen when all before it has gone.</summary>
    IEnumerator ComeInTurn(float duration)
    {
        yield return null; // by now all of it is there
        if (IsCovered()) duration = 0; // it comes to light as the last one fades
        while (IsCovered()) yield return null;
        yield return UIKit.FadeIn(Node, duration);

        bool IsCovered()
        {
            var views = Node.Parent!.Children;
            for (var i = views.Count - 1; views[i] != Node; i--)
                if (views[i].Get<RKPopupView>() is { isLeaving: false }) return true;
            return false;
        }
    }

    /// <summary>What covered it has gone, perhaps by the first of two quick taps.</summary>
    void ComeUp()
    {
        if (isNews) shown = Time.Now;
        Field?.Resume(); // it was covered while the player typed
    }

    /// <summary>Nothing behind a popup answers keys.</summary>
    public virtual bool GoOn()
    {
        (mainButton ?? popupView.Get<RKButton>())?.Tap();
        return true;
    }

    public virtual bool GoBack()
    {
        (backButton ?? backgroundView?.Get<RKButton>() ?? popupView.Get<RKButton>())?.Tap();
        return true;
    }

    /// <summary>Whether a tap beside the panel dismisses the popup, and what that does besides.</summary>
    public void setDismissable(bool yes, Action? action = null) => SetTapTarget(backgroundView!, yes, action);

    /// <summary>The same for a tap on the panel.</summary>
    public void setTapToDismiss(bool yes, Action? dismissAction = null) => SetTapTarget(popupView, yes, dismissAction);

    void SetTapTarget(Node view, bool yes, Action? action)
    {
        view.Get<RKButton>()?.DestroyNow();
        if (!yes) return;
        var target = view.Add<RKButton>();
        (target.Transition, target.hasAudioBlip) = (Transition.None, true); // neither seen nor heard
        target.Tapped += () =>
        {
            var wasLeaving = isLeaving;
            dismissPopup();
            if (isLeaving && !wasLeaving) action?.Invoke();
        };
    }
}
