namespace Verdanova.Game;

// Old names for the members of the log screens, which the screens themselves don't use.
public abstract partial class LogViewController
{
    public void SetupNoContent(int index) => ShowEmptyText(index);
    public void addInfoPanelForEntry(QVDictionary entry) => ShowEntry(entry);
    public void hideInfoPanel() => CloseEntry();

    /// <summary>
    /// Returns the entries of a list, from newest to oldest. If there are none, returns null and shows the text for an empty
    /// list.
    /// </summary>
    public List<QVDictionary>? ContentArrayForIndex(int index)
    {
        var entries = GetEntries(index);
        if (entries == null)
            ShowEmptyText(index);
        return entries;
    }
}
