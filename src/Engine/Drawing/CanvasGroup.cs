namespace Verdanova.Engine;

/// <summary>Opacity and touch for an object and everything below it.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>Controls below can be used.</summary>
    public bool Interactable
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            ShowStates();
        }
    } = true;

    /// <summary>Graphics below take touches; otherwise touches go through them.</summary>
    public bool IsHitTestVisible { get; set; } = true;

    /// <summary>An object is at least half there: neither it nor anything above it is only just coming in.</summary>
    internal static bool IsSeen(Node? node)
    {
        for (; node != null; node = node.Parent)
            if (node.Get<CanvasGroup>() is { IsActive: true, Alpha: < 0.5f }) return false;
        return true;
    }

    /// <summary>No group on the object or above it keeps the player from using it.</summary>
    internal static bool AllowsInteraction(Node? node)
    {
        for (; node != null; node = node.Parent)
            if (node.Get<CanvasGroup>() is { IsActive: true, Interactable: false }) return false;
        return true;
    }

    protected override void OnEnable()
    {
        if (!Interactable) ShowStates();
    }

    protected override void OnDisable()
    {
        if (!Interactable) ShowStates();
    }

    void ShowStates()
    {
        if (Node == null) return; // still being furnished
        foreach (var control in Node.GetAllInChildren<Control>()) control.ShowState();
    }
}
