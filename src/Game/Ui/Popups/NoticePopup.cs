using System.Collections;

namespace Verdanova.Game;

/// <summary>Shows a notice of the model as a popup: where one of them ends, the other does.</summary>
sealed class NoticePopup : Component
{
    Notice? notice;
    TitledPopup popup = null!;
    bool mayRejoice;

    /// <summary>These pictures go by, and whatever is open on them with them.</summary>
    static bool IsOpening => Scenes.Active is "Opening" or "SplashScreen";

    /// <summary>From now on notices are seen. One that finds no screen waits for the next.</summary>
    public static void Begin()
    {
        Notice.Shown -= Show;
        Notice.Shown += Show;
        Scenes.Loaded -= ShowWaiting;
        Scenes.Loaded += ShowWaiting;
    }

    /// <summary>It hasn't been read before its screen ends: the next one shows it again.</summary>
    public bool ComesBack => notice is { ComesByItself: true } or { IsMessage: true, IsDismissable: false };

    protected override void OnCreate() => Notice.Closed += Dismiss;

    /// <summary>By now all that one step has brought is there.</summary>
    protected override void OnStart()
    {
        mayRejoice = true;
        Rejoice();
        HideIdleNo();
    }

    /// <summary>A tap beside it, or the end of its screen.</summary>
    protected override void OnDestroy()
    {
        Notice.Closed -= Dismiss;
        if (popup.IsLeaving || !ComesBack) notice?.Close();
    }

    static void ShowWaiting(string scene)
    {
        var waiting = Notice.Open.ToList();
        if (waiting.Count > 0 && !IsOpening) Errands.Start(ShowAll());

        IEnumerator ShowAll()
        {
            yield return null; // the screen is put up first
            foreach (var notice in waiting.Where(notice => notice.IsOpen)) Show(notice);
        }
    }

    static void Show(Notice notice)
    {
        if ((notice.HoldsScreen ? Scenes.IsLeaving : IsOpening || Scenes.IsChanging) || Scenes.Find("Canvas") == null) return;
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
        if (notice.IsBusy) popup.titleLabel.LetterSpacing = 0; // what goes on is said in the title, too
        if (notice.IsTinted && popup.imageView.Sprite != null) popup.imageView.Color = QVConstants.QVColorBlueGlow;
        if (notice.Id != "") AddId(notice.Id, popup);
        popup.shouldStayInFront = notice.StaysInFront;
        if (notice.IsBusy || notice.ComesByItself) popup.setDismissable(false); // a tap beside news was meant for something else
        else if (notice.Dismissal is { } answer) popup.setDismissable(true, () => notice.Give(answer));
        else if (!notice.IsDismissable) popup.setDismissable(isMessage, () => notice.Give(notice.Yes)); // a message is read wherever one taps
        if (popup is QVPermissionPopup question) SetAnswers(notice, question);
        else
        {
            popup.setTapToDismiss(!notice.IsBusy, () => notice.Give(notice.Yes));
            if (!notice.IsBusy) popup.AddCloseButton(() => popup.GoOn()); // a tap anywhere does, but who would know
        }
        if (notice.Kind is { } kind) PutInOrder(view, kind);
        if (notice.HoldsScreen) Scenes.Anchor = view;
        popup.isNews = notice.ComesByItself;
        popup.show();
    }

    /// <summary>Nobody celebrates, or counts money, before all that is worse has been read.</summary>
    void Rejoice()
    {
        if (!mayRejoice || notice == null || Notice.Open.Any(other => other.Kind > notice.Kind)) return;
        mayRejoice = false;
        if (notice.CountTo > 0) popup.Count(notice.Text, notice.CountTo, seconds: 1.5);
        if (notice.HasFlare) QVFlare.ShowFlare(0.2f);
    }

    /// <summary>
    /// Behind all that has to be read sooner. Of one kind the latest is in front, as it may say more; but what can wait covers nothing
    /// that is there.
    /// </summary>
    static void PutInOrder(Node view, Tidings kind)
    {
        var shown = view.Parent!.Children.Skip((Scenes.Find("SafeArea")?.SiblingIndex ?? -1) + 1);
        if (shown.FirstOrDefault(one => IsReadFirst(one.Get<NoticePopup>()?.notice?.Kind)) is { } next) view.SiblingIndex = next.SiblingIndex;

        // What has no kind is there because the player wants it.
        bool IsReadFirst(Tidings? other) => other > kind || kind <= Tidings.Unexpected && (other == null || other == kind);
    }

    static void SetAnswers(Notice notice, QVPermissionPopup popup)
    {
        popup.isChoice = notice.IsChoice;
        popup.setYesTitle(notice.Yes.Title);
        popup.setYesBlock(Block(notice.Yes));
        popup.yesButton.setEnabled(notice.Yes.IsPossible);
        popup.yesButton.InitForTutorial();
        if (notice.ComesByItself && (notice.IsDismissable || notice.No == null)) popup.backButton = popup.yesButton; // there is nothing to choose
        if (notice.No is { } no)
        {
            popup.setNoTitle(no.Title);
            popup.setNoBlock(Block(no));
            popup.noButton.setEnabled(no.IsPossible);
            if (notice.HoldsScreen) popup.noButton.InitForTutorial(); // what the guide has said stays
            if (notice.IsFreeInTutorial || !notice.Yes.IsPossible) popup.showNoButton(); // there is always a way out
        }
        else popup.hideNoButton();
        if (notice.Cancel is not { } cancel) return;
        popup.setCancelTitle(cancel.Title);
        popup.setCancelBlock(Block(cancel));

        // Without consequences it's no more than closing the popup.
        Action? Block(Answer answer) => answer.Then == null ? null : () => notice.Give(answer);
    }

    static void AddId(string id, TitledPopup popup)
    {
        var label = UIKit.addLabel(10, popup.imageView.Node.bottom() + 15, popup.Body.left() - 20, 20, popup.popupView);
        (label.Text, label.Font, label.LetterSpacing) = (id, "FiraCode-Light", 0);
        label.Node.Add<RKButton>().Tapped += () => Device.Clipboard = id;
    }

    /// <summary>It was an answer to others, too. It doesn't come back with the next ones: a finger may be on its way to "yes".</summary>
    void HideIdleNo()
    {
        if (notice?.No?.IsTimely?.Invoke() == false && popup is QVPermissionPopup question) question.hideNoButton();
    }

    void Dismiss(Notice closed)
    {
        if (closed != notice)
        {
            Rejoice();
            HideIdleNo();
            return;
        }
        notice = null; // it may be shown again before this popup has faded away
        popup.dismissPopupAnimated(true);
    }
}
