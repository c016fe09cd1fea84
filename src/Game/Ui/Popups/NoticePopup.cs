using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// Connects a <see cref="Notice"/> with the popup that shows it. When one of them closes, the other closes, too.
/// </summary>
sealed class NoticePopup : Component
{
    /// <summary>The notice, or null after it has been closed.</summary>
    Notice? notice;
    TitledPopup popup = null!;

    /// <summary>Whether the counter and the flare of the notice still have to start.</summary>
    bool hasPendingEffects;

    /// <summary>
    /// Whether the opening or the splash screen is running. These scenes end by themselves, and open popups would end with them.
    /// </summary>
    static bool IsOpening => Scenes.Active is "Opening" or "SplashScreen";

    /// <summary>
    /// Whether the notice appears again on the next screen if the current screen ends before the player has read it.
    /// </summary>
    public bool ReappearsOnNextScreen => notice is { IsUnprompted: true } or { IsMessage: true, IsDismissable: false };

    /// <summary>Starts to show notices as popups. A notice that can't be shown immediately appears on the next screen.</summary>
    public static void Begin()
    {
        Notice.Shown -= Show;
        Notice.Shown += Show;
        Scenes.Loaded -= ShowOpenNotices;
        Scenes.Loaded += ShowOpenNotices;
    }

    protected override void OnCreate()
    {
        Notice.TextChanged += HandleTextChanged;
        Notice.Closed += HandleClosed;
    }

    /// <summary>
    /// Runs after all notices of the same simulation step have been created, because another one may be more urgent.
    /// </summary>
    protected override void OnStart()
    {
        hasPendingEffects = true;
        StartEffects();
        HideObsoleteNoButton();
    }

    /// <summary>
    /// Closes the notice, unless it has to come back on the next screen because the player hasn't dismissed the popup.
    /// </summary>
    protected override void OnDestroy()
    {
        Notice.TextChanged -= HandleTextChanged;
        Notice.Closed -= HandleClosed;
        if (popup.IsClosing || !ReappearsOnNextScreen)
            notice?.Close();
    }

    /// <summary>Shows the notices that were open when a new screen was loaded.</summary>
    static void ShowOpenNotices(string scene)
    {
        var notices = Notice.Open.ToList();
        if (notices.Count == 0 || IsOpening) return;
        GlobalCoroutines.Start(ShowInNextFrame(notices));
    }

    static IEnumerator ShowInNextFrame(List<Notice> notices)
    {
        yield return null; // wait until the screen has been built
        foreach (var notice in notices.Where(static notice => notice.IsOpen))
            Show(notice);
    }

    static void Show(Notice notice)
    {
        if (!CanShow(notice)) return;

        var popup = CreatePopup(notice);
        AddContent(popup, notice);
        SetDismissal(popup, notice);
        if (popup is QVPermissionPopup question)
            SetAnswers(question, notice);
        else
            SetTapAnswer(popup, notice);

        if (notice.IsUnprompted)
            PutInOrder(popup.Node, notice);
        if (notice.BlocksSceneChange)
            Scenes.ChangeBlocker = popup.Node;
        popup.isUnprompted = notice.IsUnprompted;
        popup.show();
    }

    /// <summary>Returns whether the current screen can show a notice, and stays long enough for the player to read it.</summary>
    static bool CanShow(Notice notice)
    {
        if (Scenes.Find("Canvas") == null) return false;
        return notice.BlocksSceneChange ? !Scenes.IsEnding : !IsOpening && !Scenes.IsLoading;
    }

    /// <summary>Creates an empty popup for a notice, and connects the two.</summary>
    static TitledPopup CreatePopup(Notice notice)
    {
        var hasButtons = !notice.IsMessage && !notice.IsBusy;
        var defaultName = hasButtons ? nameof(QVPermissionPopup) : nameof(QVPopup);
        var view = new Node(notice.Name == "" ? defaultName : notice.Name);
        TitledPopup popup = hasButtons ? view.Add<QVPermissionPopup>() : view.Add<QVPopup>();

        var connection = view.Add<NoticePopup>();
        connection.notice = notice;
        connection.popup = popup;

        if (notice.Size is { } size)
            popup.initWithSize(size);
        else
            popup.init();
        return popup;
    }

    static void AddContent(TitledPopup popup, Notice notice)
    {
        popup.setTitle(notice.Title);
        if (notice.IsBusy)
            popup.titleLabel.LetterSpacing = 0; // the title may be long, because it says what the game is doing

        var isTextCounted = notice.CountTo > 0; // StartEffects then adds the text
        popup.setSummary(isTextCounted ? "" : notice.Text);

        var hasPicture = notice.Icon != "";
        popup.setImage(hasPicture ? Assets.Get<Sprite>(notice.Icon) : null);
        if (!hasPicture)
            popup.summaryLabel.Alignment = Alignment.MiddleCenter;
        if (notice.IsTinted && popup.imageView.Sprite != null)
            popup.imageView.Color = QVConstants.QVColorBlueGlow;

        if (notice.Id != "")
            AddId(notice.Id, popup);
        popup.shouldStayInFront = notice.StaysOnTop;
    }

    /// <summary>Adds an ID below the picture. A tap copies it to the clipboard.</summary>
    static void AddId(string id, TitledPopup popup)
    {
        const float Margin = 10, Height = 20, Overlap = 15; // the label covers the lower edge of the picture, which is empty
        var top = -popup.imageView.Node.bottom() - Overlap;
        var width = popup.Body.left() - 2 * Margin;
        var label = UIKit.addLabel(Margin, top, width, Height, popup.popupView);
        label.Text = id;
        label.Font = "FiraCode-Light";
        label.LetterSpacing = 0;
        label.Node.Add<RKButton>().Tapped += () => Device.Clipboard = id;
    }

    /// <summary>Sets what a tap beside the popup does. By default, such a tap closes the popup.</summary>
    static void SetDismissal(TitledPopup popup, Notice notice)
    {
        if (notice.IsBusy || notice.IsUnprompted)
        {
            // Taps beside a popup that has appeared by itself were meant for something else.
            popup.setDismissable(false);
        }
        else if (notice.Dismissal is { } answer)
        {
            popup.setDismissable(true, () => notice.Choose(answer));
        }
        else if (!notice.IsDismissable)
        {
            // A message that has to be read is answered with "yes". A question stays open.
            popup.setDismissable(notice.IsMessage, () => notice.Choose(notice.Yes));
        }
    }

    /// <summary>Makes a tap on a message answer "yes", unless the message only tells the player to wait.</summary>
    static void SetTapAnswer(TitledPopup popup, Notice notice)
    {
        popup.setTapToDismiss(!notice.IsBusy, () => notice.Choose(notice.Yes));
        if (!notice.IsBusy)
            popup.AddCloseButton(() => popup.Confirm()); // a tap anywhere closes it, but players can't know that
    }

    static void SetAnswers(QVPermissionPopup popup, Notice notice)
    {
        popup.hasNoDefaultAnswer = notice.HasNoDefaultAnswer;
        SetYes(popup, notice);
        if (notice.No is { } no)
            SetNo(popup, notice, no);
        else
            popup.hideNoButton();

        if (notice.Cancel is { } cancel)
        {
            popup.setCancelTitle(cancel.Title);
            popup.setCancelBlock(GetAction(notice, cancel));
        }
    }

    static void SetYes(QVPermissionPopup popup, Notice notice)
    {
        popup.setYesTitle(notice.Yes.Title);
        popup.setYesBlock(GetAction(notice, notice.Yes));
        popup.yesButton.setEnabled(notice.Yes.IsPossible);
        popup.yesButton.InitForTutorial();

        // If there is nothing to choose, Escape gives the same answer as Enter.
        var hasNothingToChoose = notice.IsDismissable || notice.No == null;
        if (notice.IsUnprompted && hasNothingToChoose)
            popup.backButton = popup.yesButton;
    }

    static void SetNo(QVPermissionPopup popup, Notice notice, Answer no)
    {
        popup.setNoTitle(no.Title);
        popup.setNoBlock(GetAction(notice, no));
        popup.noButton.setEnabled(no.IsPossible);
        if (notice.BlocksSceneChange)
            popup.noButton.InitForTutorial(); // this tap doesn't close the tutorial's message
        if (notice.CanDeclineInTutorial || !notice.Yes.IsPossible)
            popup.showNoButton(); // one answer must always be possible
    }

    /// <summary>Returns the action of an answer's button, or null if the answer only closes the popup.</summary>
    static Action? GetAction(Notice notice, Answer answer) => answer.OnChosen == null ? null : () => notice.Choose(answer);

    /// <summary>
    /// Moves a popup behind those with more urgent notices. Among equally urgent ones, the latest is in front, because it may say
    /// more. But a notice that can wait goes behind others of its kind, and behind popups that the player has opened.
    /// </summary>
    static void PutInOrder(Node view, Notice notice)
    {
        // Popups are in front of the safe area, which contains the screen.
        var firstPopup = Scenes.Find("SafeArea") is { } screen ? screen.SiblingIndex + 1 : 0;
        var popups = view.Parent!.Children.Skip(firstPopup);
        var next = popups.FirstOrDefault(other => IsInFront(other.Get<NoticePopup>()?.notice, notice));
        if (next != null)
            view.SiblingIndex = next.SiblingIndex;
    }

    /// <summary>Returns whether an open popup stays in front of a new one.</summary>
    /// <param name="openNotice">The notice of the open popup, or null if the popup shows something else.</param>
    static bool IsInFront(Notice? openNotice, Notice newNotice)
    {
        if (openNotice?.Kind > newNotice.Kind) return true;

        var isSameKind = openNotice?.Kind == newNotice.Kind;
        if (isSameKind && openNotice!.Urgency > newNotice.Urgency) return true;

        var hasPlayerOpenedPopup = openNotice?.Kind == null;
        var canWait = newNotice.Kind <= NoticeKind.Unexpected;
        return canWait && (hasPlayerOpenedPopup || isSameKind);
    }

    /// <summary>
    /// Starts the counter and the flare of the notice. If a more urgent notice is open, they only start after that one is closed.
    /// </summary>
    void StartEffects()
    {
        if (!hasPendingEffects || notice == null) return;
        if (Notice.Open.Any(other => other.Kind > notice.Kind)) return;

        hasPendingEffects = false;
        if (notice.CountTo > 0)
            popup.Count(notice.Text, notice.CountTo, seconds: 1.5);
        if (notice.HasFlare)
            QVFlare.ShowFlare(0.2f);
    }

    /// <summary>
    /// Hides the "no" button if it no longer has a purpose, such as "Dismiss All" on the last notice. The button isn't shown
    /// again when more notices arrive, because that would move the "yes" button under the player's finger.
    /// </summary>
    void HideObsoleteNoButton()
    {
        var isObsolete = notice?.No?.IsVisible?.Invoke() == false;
        if (isObsolete && popup is QVPermissionPopup question)
            question.hideNoButton();
    }

    void HandleTextChanged(Notice changed)
    {
        if (changed == notice)
            popup.setSummary(notice.Text);
    }

    /// <summary>Dismisses the popup if its notice has been closed. Otherwise, updates the popup.</summary>
    void HandleClosed(Notice closed)
    {
        if (closed == notice)
        {
            notice = null; // the notice may be shown again before this popup has faded out
            popup.dismissPopupAnimated(animated: true);
            return;
        }
        StartEffects();
        HideObsoleteNoButton();
    }
}
