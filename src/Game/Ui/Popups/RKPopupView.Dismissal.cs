using System.Collections;

namespace Verdanova.Game;

// Shows and dismisses popups. Each popup can only be dismissed once, so that its buttons can't run their actions twice.
public partial class RKPopupView
{
    const float FadeDuration = 0.1f;

    /// <summary>The time before a popup that has appeared by itself can be dismissed, in seconds.</summary>
    const float UnpromptedDismissDelay = 1;

    /// <summary>Enables and disables the buttons of a popup that has appeared by itself. Null until the first frame.</summary>
    CanvasGroup? buttons;

    /// <summary>Whether the popup has been dismissed and is fading out.</summary>
    public bool IsClosing { get; private set; }

    /// <summary>Whether the popup is still open, and has been for long enough that a tap must be meant for it.</summary>
    protected bool CanDismiss
    {
        get
        {
            var secondsShown = Math.Abs(shown.TimeIntervalSinceNow()); // positive even if the clock has been set back
            return !IsClosing && secondsShown > CurrentDismissDelay;
        }
    }

    /// <summary>The delay before the popup can be dismissed, in seconds.</summary>
    protected virtual float CurrentDismissDelay => isUnprompted ? UnpromptedDismissDelay : dismissDelay;

    /// <summary>The latest popup that isn't closing, or null if there is none.</summary>
    static RKPopupView? FrontPopup => Scenes.FindComponents<RKPopupView>().FindLast(static popup => !popup.IsClosing);

    /// <summary>The text field in the popup, or null if there is none.</summary>
    InputField? TextField => popupView.GetInChildren<InputField>();

    /// <summary>Whether there is an open popup in front of this one.</summary>
    bool IsCovered
    {
        get
        {
            var views = Node.Parent!.Children;
            for (var i = views.Count - 1; views[i] != Node; i--)
            {
                if (views[i].Get<RKPopupView>() is { IsClosing: false }) return true;
            }
            return false;
        }
    }

    public void show() => showAnimated(animated, FadeDuration);

    /// <summary>Shows the popup and lets the player dismiss it immediately, without the usual delay.</summary>
    public void showWithInstantDismissal()
    {
        show();
        shown = shown.AddSeconds(-dismissDelay);
    }

    public virtual void showAnimated(bool animated, float duration)
    {
        if (!animated)
            UIKit.setOpacity(Node, 1);
        else if (isUnprompted)
            StartCoroutine(FadeInWhenUncovered(duration));
        else
            StartCoroutine(UIKit.FadeIn(Node, duration));

        shown = Time.Now;
        Keyboard.ForgetSelection(Node);
        if (FrontPopup == this)
            Keyboard.Focus = TextField; // even if it's null, so that views behind the popup no longer receive keys
    }

    /// <summary>Dismisses the popup, unless it has only just been shown.</summary>
    public virtual void dismissPopup()
    {
        if (CanDismiss)
            dismissPopupAnimated(animated);
    }

    /// <summary>Dismisses the popup, even if the player can't dismiss it yet.</summary>
    public void dismissPopupAnimated(bool animated)
    {
        if (IsClosing && animated) return;

        var wasInFront = FrontPopup == this;
        IsClosing = true;
        if (wasInFront)
            FrontPopup?.HandleUncovered();

        if (!animated)
        {
            Node.Destroy();
            return;
        }
        var isInvisible = Node.Get<CanvasGroup>() is { Alpha: 0 };
        StartCoroutine(UIKit.FadeOut(Node, isInvisible ? 0 : FadeDuration, shouldDestroy: true));
    }

    /// <summary>Taps the main button. Always returns true, so that nothing behind the popup responds to the key.</summary>
    public virtual bool Confirm()
    {
        var button = mainButton ?? popupView.Get<RKButton>();
        button?.Tap();
        return true;
    }

    /// <summary>Taps the back button. Always returns true, so that nothing behind the popup reacts to the key.</summary>
    public virtual bool GoBack()
    {
        var button = backButton ?? backgroundView?.Get<RKButton>() ?? popupView.Get<RKButton>();
        button?.Tap();
        return true;
    }

    /// <summary>
    /// Returns false, because most popups don't use the arrow keys. Questions override this method to select the next button to
    /// the left (-1) or right (1).
    /// </summary>
    public virtual bool SelectButton(int step) => false;

    /// <summary>
    /// Sets whether a tap beside the panel dismisses the popup. The action runs after the popup has been dismissed this way.
    /// </summary>
    public void setDismissable(bool yes, Action? action = null) => SetTapToDismiss(backgroundView!, yes, action);

    /// <summary>
    /// Sets whether a tap on the panel dismisses the popup. The action runs after the popup has been dismissed this way.
    /// </summary>
    public void setTapToDismiss(bool yes, Action? dismissAction = null) => SetTapToDismiss(popupView, yes, dismissAction);

    /// <summary>
    /// Fades the popup in once no other popup is in front of it. Several may open at the same time, but only one is visible.
    /// </summary>
    IEnumerator FadeInWhenUncovered(float duration)
    {
        yield return null; // until all popups of this frame have been added
        if (IsCovered)
            duration = 0; // the last popup in front reveals this one when it fades out
        while (IsCovered)
            yield return null;
        yield return UIKit.FadeIn(Node, duration);
    }

    /// <summary>
    /// Called when the popup in front of this one has been dismissed. Restarts the delay before this one can be dismissed,
    /// because the player may have double-tapped.
    /// </summary>
    void HandleUncovered()
    {
        if (isUnprompted)
            shown = Time.Now;
        TextField?.FocusAtEnd(); // the player may have been typing when the popup was covered
    }

    /// <summary>Disables the buttons until the popup can be dismissed, so that the player can see when taps will work.</summary>
    void UpdateButtons()
    {
        buttons ??= popupView.GetOrAdd<CanvasGroup>();
        buttons.Interactable = IsClosing || CanDismiss;
    }

    /// <summary>Sets whether a tap on a view dismisses the popup. Replaces the view's previous action.</summary>
    void SetTapToDismiss(Node view, bool isEnabled, Action? action)
    {
        view.Get<RKButton>()?.DestroyNow();
        if (!isEnabled) return;

        var button = view.Add<RKButton>();
        button.Transition = Transition.None;
        button.hasAudioBlip = true; // prevents the tap sound
        button.Tapped += () =>
        {
            var wasClosing = IsClosing;
            dismissPopup();
            if (IsClosing && !wasClosing)
                action?.Invoke();
        };
    }
}
