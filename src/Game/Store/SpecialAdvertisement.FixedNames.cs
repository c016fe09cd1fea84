namespace Verdanova.Game;

// Old names. Tests still use some of them.
public sealed partial class SpecialAdvertisement
{
    /// <summary>The kind of the current object, or an empty text if there is none.</summary>
    public string clickLast
    {
        get => currentKind?.Name ?? "";
        set => currentKind = Array.Find(kinds, kind => kind.Name == value);
    }

    public void Advertisement() => AddObject();
}
