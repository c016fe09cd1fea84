using System.Collections;

namespace Verdanova.Game;

/// <summary>
/// Types out messages one after another. A tap completes the current message, and another tap starts the next one.
/// </summary>
public sealed class MultipleMessages : Component
{
    public string[] messages = [];

    /// <summary>The index of the next message, not of the one that is being shown.</summary>
    public int currentMessage;
    public int lettersPerFrame = 3;

    /// <summary>The part of the current message that has been typed out so far.</summary>
    public string txt = "";
    public bool hasFinishedTyping = true;

    Label label = null!;
    Action makeRoom = null!, end = null!;

    public bool HasSaidAll => hasFinishedTyping && currentMessage >= messages.Length;

    /// <param name="makeRoom">
    /// Called before each message is typed out, to adjust the size and position of the label. At this point, the label contains
    /// the whole message.
    /// </param>
    /// <param name="end">Called when the last message is complete.</param>
    public void Begin(Label label, IEnumerable<string> messages, Action makeRoom, Action end)
    {
        (this.label, this.messages, this.makeRoom, this.end) = (label, [.. messages], makeRoom, end);
        messageTapped();
    }

    public void messageTapped()
    {
        if (!hasFinishedTyping) FinishTyping();
        else if (currentMessage++ < messages.Length) StartCoroutine(PlayText(messages[currentMessage - 1]));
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
        StopCoroutine(nameof(PlayText));
        hasFinishedTyping = true;
        label.Text = messages[currentMessage - 1];
        if (HasSaidAll) end();
    }
}
