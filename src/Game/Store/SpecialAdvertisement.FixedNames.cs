namespace Verdanova.Game;

// An old name, which tests still use.
public sealed partial class SpecialAdvertisement
{
    /// <summary>The kind of the current object, or an empty text if there is none.</summary>
    public string clickLast { get => currentKind ?? ""; set => currentKind = value == "" ? null : value; }
}
