namespace Verdanova.Engine;

/// <summary>Groups a view with everything below it, to control their opacity and whether the player can use them.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>Whether the player can use the controls in the group.</summary>
    public bool Interactable
    {
        get;
        set
        {
            if (field == value) return;

            field = value;
            UpdateControlStates();
        }
    } = true;

    /// <summary>
    /// Whether the graphics in the group receive touches. Otherwise, touches pass through to what is behind the group.
    /// </summary>
    public bool IsHitTestVisible { get; set; } = true;

    /// <summary>
    /// Returns whether all groups that contain a node are at least half opaque. A popup that has just begun to fade in isn't.
    /// </summary>
    internal static bool IsVisible(Node? node)
    {
        for (; node != null; node = node.Parent)
        {
            if (node.Get<CanvasGroup>() is { IsActive: true, Alpha: < 0.5f }) return false;
        }
        return true;
    }

    /// <summary>Returns whether every group that contains a node allows the player to use it.</summary>
    internal static bool AllowsInteraction(Node? node)
    {
        for (; node != null; node = node.Parent)
        {
            if (node.Get<CanvasGroup>() is { IsActive: true, Interactable: false }) return false;
        }
        return true;
    }

    protected override void OnEnable()
    {
        if (!Interactable)
            UpdateControlStates();
    }

    protected override void OnDisable()
    {
        if (!Interactable)
            UpdateControlStates();
    }

    void UpdateControlStates()
    {
        if (Node == null) return; // not added to a node yet

        foreach (var control in Node.GetAllInChildren<Control>())
            control.UpdateState();
    }
}
