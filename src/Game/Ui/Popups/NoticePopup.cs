using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// Connects a <see cref="Notice"/> with the popup that shows it. When one of them closes, the other closes, too.
/// </summary>
sealed class NoticePopup : Component
{
    Notice? notice;
    TitledPopup popup = null!;
    bool canCelebrate;

    /// <summary>
    /// Whether the opening or the splash screen is running. These scenes end by themselves, and open popups would end with them.
    /// </summary>
    static bool IsOpening => Scenes.Active is "Opening" or "SplashScreen";

    /// <summary>
    /// Starts showing notices as popups. If a notice can't be shown immediately, it appears on the next screen.
    /// </summary>
    public static void Begin()
    {
        Notice.Shown -= Show;
        Notice.Shown += Show;
        Scenes.Loaded -= ShowWaiting;
        Scenes.Loaded += ShowWaiting;
    }

    /// <summary>
    /// Whether the notice appears again on the next screen if the player hasn't read it before the current screen ends.
    /// </summary>
    public bool ComesBack => notice is { IsUnprompted: true } or { IsMessage: true, IsDismissable: false };

    protected override void OnCreate() => Notice.Closed += Dismiss;

    /// <summary>
    /// Runs after all notices of the same simulation step have been created, because another one may be more urgent.
    /// </summary>
    protected override void OnStart()
    {
        canCelebrate = true;
        Celebrate();
        HideObsoleteNoButton();
    }

    /// <summary>
    /// Closes the notice, unless it has to come back on the next screen because the player hasn't dismissed the popup.
    /// </summary>
    protected override void OnDestroy()
    {
        Notice.Closed -= Dismiss;
        if (popup.IsClosing || !ComesBack) notice?.Close();
    }

    static void ShowWaiting(string scene)
    {
        var waiting = Notice.Open.ToList();
        if (waiting.Count > 0 && !IsOpening) GlobalCoroutines.Start(ShowAll());

        IEnumerator ShowAll()
        {
            yield return null; // wait until the screen has been built
            foreach (var notice in waiting.Where(notice => notice.IsOpen)) Show(notice);
        }
    }

    static void Show(Notice notice)
    {
        if ((notice.BlocksSceneChange ? Scenes.IsEnding : IsOpening || Scenes.IsLoading) || Scenes.Find("Canvas") == null) return;
        var isMessage = notice.IsMessage || notice.IsBusy;
        var view = new Node(notice.Name != "" ? notice.Name : isMessage ? nameof(QVPopup) : nameof(QVPermissionPopup));
        TitledPopup popup = isMessage ? view.Add<QVPopup>() : view.Add<QVPermissionPopup>();
        var holder = view.Add<NoticePopup>();
        (holder.notice, holder.popup) = (notice, popup);
        if (notice.Size is { } size) popup.initWithSize(size);
        else popup.init();

        popup.setTitle(notice.Title);
        popup.setSummary(notice.CountTo > 0 ? "" : notice.Text);
        popup.setImage(notice.Icon == "" ? null : Assets.Get<Sprite>(notice.Icon));
        if (notice.Icon == "") popup.summaryLabel.Alignment = Alignment.MiddleCenter;
        if (notice.IsBusy) popup.titleLabel.LetterSpacing = 0; // the title may be long, because it says what the game is doing
        if (notice.IsTinted && popup.imageView.Sprite != null) popup.imageView.Color = QVConstants.QVColorBlueGlow;
        if (notice.Id != "") AddId(notice.Id, popup);
        popup.shouldStayInFront = notice.StaysOnTop;
        // Taps beside a popup that has appeared by itself are ignored, because they were meant for something else. A tap beside a
        // message that the player has to read counts as "yes".
        if (notice.IsBusy || notice.IsUnprompted) popup.setDismissable(false);
        else if (notice.Dismissal is { } answer) popup.setDismissable(true, () => notice.Give(answer));
        else if (!notice.IsDismissable) popup.setDismissable(isMessage, () => notice.Give(notice.Yes));
        if (popup is QVPermissionPopup question) SetAnswers(notice, question);
        else
        {
            popup.setTapToDismiss(!notice.IsBusy, () => notice.Give(notice.Yes));
            if (!notice.IsBusy) popup.AddCloseButton(() => popup.GoOn()); // a tap anywhere closes it, but players can't know that
        }
        if (notice.Kind is { } kind) PutInOrder(view, kind);
        if (notice.BlocksSceneChange) Scenes.ChangeBlocker = view;
        popup.isUnprompted = notice.IsUnprompted;
        popup.show();
    }

    /// <summary>Starts the notice's counter and flare, if it has them. Does nothing while a more urgent notice is open.</summary>
    void Celebrate()
    {
        if (!canCelebrate || notice == null || Notice.Open.Any(other => other.Kind > notice.Kind)) return;
        canCelebrate = false;
        if (notice.CountTo > 0) popup.Count(notice.Text, notice.CountTo, seconds: 1.5);
        if (notice.HasFlare) QVFlare.ShowFlare(0.2f);
    }

    /// <summary>
    /// Moves a popup behind those with more urgent notices. Among notices of the same kind, the latest is in front, because it
    /// may contain more information. A notice that can wait, however, goes behind others of its kind and behind popups that the
    /// player has opened.
    /// </summary>
    static void PutInOrder(Node view, NoticeKind kind)
    {
        var shown = view.Parent!.Children.Skip((Scenes.Find("SafeArea")?.SiblingIndex ?? -1) + 1);
        if (shown.FirstOrDefault(one => IsReadFirst(one.Get<NoticePopup>()?.notice?.Kind)) is { } next) view.SiblingIndex = next.SiblingIndex;

        // A popup without a notice kind was opened by the player.
        bool IsReadFirst(NoticeKind? other) => other > kind || kind <= NoticeKind.Unexpected && (other == null || other == kind);
    }

    static void SetAnswers(Notice notice, QVPermissionPopup popup)
    {
        popup.isChoice = notice.HasNoDefaultAnswer;
        popup.setYesTitle(notice.Yes.Title);
        popup.setYesBlock(Block(notice.Yes));
        popup.yesButton.setEnabled(notice.Yes.IsPossible);
        popup.yesButton.InitForTutorial();
        // If the player doesn't have to make a choice, Escape gives the same answer as Enter.
        if (notice.IsUnprompted && (notice.IsDismissable || notice.No == null)) popup.backButton = popup.yesButton;
        if (notice.No is { } no)
        {
            popup.setNoTitle(no.Title);
            popup.setNoBlock(Block(no));
            popup.noButton.setEnabled(no.IsPossible);
            if (notice.BlocksSceneChange) popup.noButton.InitForTutorial(); // tapping "no" doesn't remove the tutorial's message
            if (notice.CanDeclineInTutorial || !notice.Yes.IsPossible) popup.showNoButton(); // one answer must always be possible
        }
        else popup.hideNoButton();
        if (notice.Cancel is not { } cancel) return;
        popup.setCancelTitle(cancel.Title);
        popup.setCancelBlock(Block(cancel));

        // An answer without an action only closes the popup.
        Action? Block(Answer answer) => answer.Then == null ? null : () => notice.Give(answer);
    }

    static void AddId(string id, TitledPopup popup)
    {
        var label = UIKit.addLabel(10, popup.imageView.Node.bottom() + 15, popup.Body.left() - 20, 20, popup.popupView);
        (label.Text, label.Font, label.LetterSpacing) = (id, "FiraCode-Light", 0);
        label.Node.Add<RKButton>().Tapped += () => Device.Clipboard = id;
    }

    /// <summary>
    /// Hides the "no" button if it no longer has a purpose, such as "Dismiss All" on the last notice. The button isn't shown
    /// again when more notices arrive, because that would move the "yes" button under the player's finger.
    /// </summary>
    void HideObsoleteNoButton()
    {
        if (notice?.No?.IsVisible?.Invoke() == false && popup is QVPermissionPopup question) question.hideNoButton();
    }

    void Dismiss(Notice closed)
    {
        if (closed != notice)
        {
            Celebrate();
            HideObsoleteNoButton();
            return;
        }
        notice = null; // the notice may be shown again before this popup has faded out
        popup.dismissPopupAnimated(true);
    }
}
