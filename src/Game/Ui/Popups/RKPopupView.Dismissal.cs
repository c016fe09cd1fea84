using System.Collections;

namespace Verdanova.Game;

// Shows and dismisses popups. Each popup can only be dismissed once, so that its buttons can't run their actions twice.
public partial class RKPopupView
{
    static RKPopupView? Front => Scenes.FindComponents<RKPopupView>().FindLast(static popup => !popup.isLeaving);

    InputField? Field => popupView.GetInChildren<InputField>();

    public void show() => showAnimated(animated, 0.1f);

    /// <summary>Shows the popup and lets the player dismiss it immediately, without the usual delay.</summary>
    public void showWithInstantDismissal()
    {
        show();
        shown = shown.AddSeconds(-dismissDelay);
    }

    public virtual void showAnimated(bool animated, float duration)
    {
        if (animated) StartCoroutine(isUnprompted ? ComeInTurn(duration) : UIKit.FadeIn(Node, duration));
        else UIKit.setOpacity(Node, 1);
        shown = Time.Now;
        if (Front == this) Keyboard.Focus = Field; // views behind the popup no longer receive keys
    }

    public virtual void dismissPopup()
    {
        if (MayDismiss) dismissPopupAnimated(animated);
    }

    /// <summary>Dismisses the popup, even if the player can't dismiss it yet.</summary>
    public void dismissPopupAnimated(bool animated)
    {
        if (isLeaving && animated) return;
        var wasInFront = Front == this;
        isLeaving = true;
        if (wasInFront) Front?.ComeUp();
        if (animated) StartCoroutine(UIKit.FadeOut(Node, Node.Get<CanvasGroup>() is { Alpha: 0 } ? 0 : 0.1f, shouldDestroy: true));
        else Node.Destroy();
    }

    /// <summary>
    /// Fades the popup in as soon as no other popup is in front of it. Several such popups can open at the same time, but only
    /// the one in front is visible.
    /// </summary>
    IEnumerator ComeInTurn(float duration)
    {
        yield return null; // wait until all popups of this tick have been added
        if (IsCovered()) duration = 0; // the popup in front reveals this one when it fades out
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

    /// <summary>
    /// Called when the popup comes to the front because another one has been dismissed. If the popup has appeared by itself, the
    /// delay before it can be dismissed starts again, because the player may have double-tapped.
    /// </summary>
    void ComeUp()
    {
        if (isUnprompted) shown = Time.Now;
        Field?.FocusAtEnd(); // the player may have been typing when the popup was covered
    }

    /// <summary>Taps the main button. Always returns true, so that nothing behind the popup responds to the key.</summary>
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

    /// <summary>
    /// Sets whether a tap beside the panel dismisses the popup. The action runs after the popup has been dismissed this way.
    /// </summary>
    public void setDismissable(bool yes, Action? action = null) => SetTapTarget(backgroundView!, yes, action);

    /// <summary>
    /// Sets whether a tap on the panel dismisses the popup. The action runs after the popup has been dismissed this way.
    /// </summary>
    public void setTapToDismiss(bool yes, Action? dismissAction = null) => SetTapTarget(popupView, yes, dismissAction);

    void SetTapTarget(Node view, bool yes, Action? action)
    {
        view.Get<RKButton>()?.DestroyNow();
        if (!yes) return;
        var target = view.Add<RKButton>();
        (target.Transition, target.hasAudioBlip) = (Transition.None, true); // no visible reaction and no sound
        target.Tapped += () =>
        {
            var wasLeaving = isLeaving;
            dismissPopup();
            if (isLeaving && !wasLeaving) action?.Invoke();
        };
    }
}
