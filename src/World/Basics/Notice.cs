using System.Numerics;

namespace Verdanova.World;

/// <summary>
/// A message from the model to the player: a title, a text, a picture, and up to three answers. All texts are already translated.
/// Notices work without a window: screens show those in <see cref="Open"/>, and tests read them there.
/// </summary>
public sealed class Notice(string title, string text)
{
    /// <summary>The placeholder in <see cref="Text"/> for a number that counts up to <see cref="CountTo"/>.</summary>
    public const string NumberPlaceholder = "&value";

    static readonly List<Notice> open = [];

    public static event Action<Notice>? Shown;
    public static event Action<Notice>? TextChanged;
    public static event Action<Notice>? Closed;

    /// <summary>All open notices, in the order in which they were shown.</summary>
    public static IReadOnlyList<Notice> Open => open;

    public string Title { get; } = title;
    public string Text { get; private set; } = text;

    /// <summary>An optional name by which the notice can be found while it is open.</summary>
    public string Name { get; init; } = "";

    /// <summary>The size of the popup in interface units. Null for the default size.</summary>
    public Vector2? Size { get; set; }

    /// <summary>The popup size for questions that contain many numbers.</summary>
    public static Vector2 TallSize => new(600, 270);

    /// <summary>The name of the picture's sprite. Empty if there is no picture.</summary>
    public string Icon { get; init; } = "";

    /// <summary>Whether to tint the picture blue. Only white symbols should be tinted.</summary>
    public bool IsTinted { get; init; }
    public bool HasFlare { get; init; }
    public double CountTo { get; init; }

    /// <summary>
    /// Whether a tap beside the popup closes the notice without an answer. If not, such a tap answers a message with "yes", and
    /// does nothing to a question. News can't be closed in this way.
    /// </summary>
    public bool IsDismissable { get; init; } = true;

    /// <summary>
    /// The answer that a tap beside the popup gives. If this is null, <see cref="IsDismissable"/> decides what the tap does.
    /// </summary>
    public Answer? Dismissal { get; init; }

    /// <summary>Whether the notice is a message, which has no answer buttons. A tap on its popup answers "yes".</summary>
    public bool IsMessage { get; init; }

    /// <summary>Whether none of the answers is the default, so that the player can't choose one by pressing Enter.</summary>
    public bool HasNoDefaultAnswer { get; init; }

    /// <summary>
    /// Whether the notice only tells the player to wait because the game is busy. The player can't close it, so the code that
    /// shows it has to.
    /// </summary>
    public bool IsBusy { get; init; }

    /// <summary>Whether the notice stays in front of later ones.</summary>
    public bool StaysOnTop { get; init; }

    /// <summary>
    /// Whether the player has to answer before the screen can change. Such a notice is even shown during the opening.
    /// </summary>
    public bool BlocksSceneChange { get; init; }

    /// <summary>The kind of news. Null if the player has asked for the notice, which is then shown in front.</summary>
    public NoticeKind? Kind { get; set; }

    /// <summary>
    /// How urgent a warning is among others of the same kind. The most urgent one is shown in front. Null for other notices,
    /// which are shown in front of those that are already open.
    /// </summary>
    public int? Urgency { get; init; }

    /// <summary>
    /// Whether the notice is news, which nobody asked for. Its popup may open just as the player is about to tap something else.
    /// </summary>
    public bool IsUnprompted => Kind != null;

    /// <summary>Whether the player can answer "no" during the tutorial. Most questions only offer "yes" there.</summary>
    public bool CanDeclineInTutorial { get; init; }

    /// <summary>Returns whether the notice still applies. If not, <see cref="CloseOutdated"/> closes it.</summary>
    public Func<bool> IsStillRelevant { get; set; } = static () => true;

    /// <summary>An ID for customer support, shown below the picture. A tap copies it to the clipboard.</summary>
    public string Id { get; init; } = "";

    public Answer Yes { get; set; } = new(QVLocalization.stringForKey("Ok"));
    public Answer? No { get; set; }
    public Answer? Cancel { get; set; }

    public bool IsOpen { get; private set; }

    /// <summary>Shows a message without answer buttons.</summary>
    /// <param name="title">The translation key of the title.</param>
    /// <param name="text">The text, already translated.</param>
    public static void ShowMessage(string title, string text, string icon, bool isTinted = false) =>
        new Notice(QVLocalization.stringForKey(title), text) { Icon = icon, IsTinted = isTinted, IsMessage = true }.Show();

    /// <summary>Asks a question, and runs an action if the player confirms it.</summary>
    /// <inheritdoc cref="ShowMessage"/>
    public static void Ask(string title, string text, string icon, Action confirmed, bool isTinted = false) =>
        new Notice(QVLocalization.stringForKey(title), text)
        {
            Icon = icon,
            IsTinted = isTinted,
            Yes = new(QVLocalization.stringForKey("Confirm"), confirmed),
            No = new(QVLocalization.stringForKey("Cancel")),
        }.Show();

    /// <summary>Closes the notices that no longer apply because the world has changed since they were shown.</summary>
    public static void CloseOutdated()
    {
        var outdatedNotices = open.FindAll(static notice => !notice.IsStillRelevant());
        foreach (var notice in outdatedNotices)
            notice.Close();
    }

    public Notice Show()
    {
        if (Sandbox.IsActive) return this;

        open.Add(this);
        IsOpen = true;
        Raise(Shown);
        return this;
    }

    /// <summary>Changes the text while the notice is open.</summary>
    public void ChangeText(string newText)
    {
        Text = newText;
        Raise(TextChanged);
    }

    public void Close()
    {
        if (Sandbox.IsActive) return;

        var wasOpen = open.Remove(this);
        if (!wasOpen) return;

        IsOpen = false;
        Raise(Closed);
    }

    /// <summary>
    /// Closes the notice and runs the action of the answer. Does nothing if the notice is already closed or the answer isn't
    /// possible.
    /// </summary>
    public void Choose(Answer answer)
    {
        if (!IsOpen || !answer.IsPossible) return;

        Close();
        answer.OnChosen?.Invoke();
    }

    /// <summary>Raises an event. An error in a screen is only logged, so that it can't stop the world.</summary>
    void Raise(Action<Notice>? raisedEvent)
    {
        try
        {
            raisedEvent?.Invoke(this);
        }
        catch (Exception error)
        {
            Log.Error(error, $"Notice '{Title}'");
        }
    }
}
