namespace Verdanova.World;

/// <summary>An answer to a notice, shown as a button. If the answer isn't possible, its title says why.</summary>
public sealed record Answer(string Title, Action? OnChosen = null, bool IsPossible = true)
{
    /// <summary>
    /// Returns whether to show the button. If this is null, the button is always shown. Only <see cref="Notice.No"/> uses it.
    /// </summary>
    public Func<bool>? IsVisible { get; init; }
}
