using System.Numerics;

namespace Verdanova.World;

/// <summary>One of a notice's buttons. One that can't be given says in its title why not.</summary>
public sealed record Answer(string Title, Action? Then = null, bool IsPossible = true)
{
    /// <summary>For a "no" that has a button only then.</summary>
    public Func<bool>? IsVisible { get; init; }
}

/// <summary>What comes by itself, by how soon it has to be read: the last first.</summary>
public enum NoticeKind
{
    /// <summary>It isn't about the world: a gift or an offer.</summary>
    Aside,

    /// <summary>It can wait behind whatever the player does, and is read as it has happened.</summary>
    Unexpected,
    AsPlanned,

    /// <summary>What an absence has brought in.</summary>
    Earned,

    /// <summary>Something is lost, or will be soon: there may still be time.</summary>
    Threatening,

    /// <summary>People have died.</summary>
    Fatal,
}

/// <summary>
/// What the model tells the player: a title, a text, a picture and up to three answers, all in the player's language. It needs
/// no window: screens show what is <see cref="Open"/>, tests read it.
/// </summary>
public sealed class Notice(string title, string text)
{
    /// <summary>Where the text has a number that counts up to <see cref="CountTo"/>.</summary>
    public const string Count = "&value";

    static readonly List<Notice> open = [];

    public static event Action<Notice>? Shown;
    public static event Action<Notice>? Closed;

    /// <summary>In the order in which they were shown.</summary>
    public static IReadOnlyList<Notice> Open => open;

    public string Title { get; } = title;
    public string Text { get; } = text;

    /// <summary>By which the model finds it again.</summary>
    public string Name { get; init; } = "";

    /// <summary>In units of the interface; the usual size if none is given.</summary>
    public Vector2? Size { get; init; }

    /// <summary>For a question with many figures.</summary>
    public static Vector2 High => new(600, 270);

    /// <summary>The name of a sprite; there may be none.</summary>
    public string Icon { get; init; } = "";

    /// <summary>The icon glows blue, as white signs do.</summary>
    public bool IsTinted { get; init; }
    public bool HasFlare { get; init; }
    public double CountTo { get; init; }

    /// <summary>A touch beside it closes it, unless it has come by itself.</summary>
    public bool IsDismissable { get; init; } = true;

    /// <summary>The answer that this gives, if any.</summary>
    public Answer? Dismissal { get; init; }

    /// <summary>It has no buttons: a tap on it is the answer "yes".</summary>
    public bool IsMessage { get; init; }

    /// <summary>Its answers lead two ways, and neither is the usual one: no key gives one of them.</summary>
    public bool HasNoDefaultAnswer { get; init; }

    /// <summary>The game is at work: there is nothing to answer, and who has shown it closes it.</summary>
    public bool IsBusy { get; init; }

    /// <summary>Later ones come up behind it.</summary>
    public bool StaysOnTop { get; init; }

    /// <summary>Until it is answered the screen doesn't change, also where pictures go by.</summary>
    public bool BlocksSceneChange { get; init; }

    /// <summary>None if the player has asked for it: then it comes up in front.</summary>
    public NoticeKind? Kind { get; set; }

    /// <summary>It may come up under a finger that is on its way to something else.</summary>
    public bool IsUnprompted => Kind != null;

    /// <summary>Other questions can only be answered with "yes" during the tutorial.</summary>
    public bool CanDeclineInTutorial { get; init; }

    /// <summary>Otherwise there is nothing to answer any more.</summary>
    public Func<bool> IsStillRelevant { get; init; } = static () => true;

    /// <summary>An id for the support, below the picture. A tap copies it.</summary>
    public string Id { get; init; } = "";

    public Answer Yes { get; set; } = new(QVLocalization.stringForKey("Ok"));
    public Answer? No { get; set; }
    public Answer? Cancel { get; set; }

    public bool IsOpen { get; private set; }

    /// <summary>There is nothing to answer.</summary>
    /// <param name="title">Looked up.</param>
    /// <param name="text">In the player's language.</param>
    public static void ShowMessage(string title, string text, string icon, bool isTinted = false) =>
        new Notice(QVLocalization.stringForKey(title), text) { Icon = icon, IsTinted = isTinted, IsMessage = true }.Show();

    /// <summary>Done only if the player confirms it.</summary>
    /// <inheritdoc cref="ShowMessage"/>
    public static void Ask(string title, string text, string icon, Action confirmed, bool isTinted = false) =>
        new Notice(QVLocalization.stringForKey(title), text)
        {
            Icon = icon,
            IsTinted = isTinted,
            Yes = new(QVLocalization.stringForKey("Confirm"), confirmed),
            No = new(QVLocalization.stringForKey("Cancel")),
        }.Show();

    /// <summary>The world has gone on.</summary>
    public static void CloseOutdated() => open.FindAll(static notice => !notice.IsStillRelevant()).ForEach(static notice => notice.Close());

    public Notice Show()
    {
        open.Add(this);
        IsOpen = true;
        Tell(Shown);
        return this;
    }

    public void Close()
    {
        if (!open.Remove(this)) return;
        IsOpen = false;
        Tell(Closed);
    }

    /// <summary>Only the first answer counts.</summary>
    public void Give(Answer answer)
    {
        if (!IsOpen || !answer.IsPossible) return;
        Close();
        answer.Then?.Invoke();
    }

    /// <summary>A screen that fails must not stop the world.</summary>
    void Tell(Action<Notice>? listeners)
    {
        try
        {
            listeners?.Invoke(this);
        }
        catch (Exception error)
        {
            Log.Error(error, $"Notice '{Title}'");
        }
    }
}
