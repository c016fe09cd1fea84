using System.Collections;

namespace Verdanova.Game;

/// <summary>Says one thing after another, letter by letter. A tap completes what is being said, the next one goes on.</summary>
public sealed class MultipleMessages : Component
{
    public string[] messages = [];

    /// <summary>The one that comes next.</summary>
    public int currentMessage;
    public int lettersPerFrame = 3;

    /// <summary>What has been typed of the message.</summary>
    public string txt = "";
    public bool hasFinishedTyping = true;

    Label label = null!;
    Action makeRoom = null!, end = null!;

    public bool HasSaidAll => hasFinishedTyping && currentMessage >= messages.Length;

    /// <param name="makeRoom">Finds a size and a place for the message in the label, which don't change while it is typed.</param>
    /// <param name="end">When all has been said.</param>
    public void Begin(Label label, IEnumerable<string> messages, Action makeRoom, Action end)
    {
        (this.label, this.messages, this.makeRoom, this.end) = (label, [.. messages], makeRoom, end);
        messageTapped();
    }

    public void messageTapped()
    {
        if (!hasFinishedTyping) FinishTyping();
        else if (currentMessage++ < messages.Length) StartRoutine(PlayText(messages[currentMessage - 1]));
    }

    IEnumerator PlayText(string message)
    {
        (hasFinishedTyping, txt, label.Text) = (false, "", message);
        makeRoom();
        do
        {
            label.Text = txt = message[..Math.Min(txt.Length + lettersPerFrame, message.Length)];
            yield return null;
        } while (txt.Length < message.Length);
        FinishTyping();
    }

    void FinishTyping()
    {
        StopRoutine(nameof(PlayText));
        hasFinishedTyping = true;
        label.Text = messages[currentMessage - 1];
        if (HasSaidAll) end();
    }
}
