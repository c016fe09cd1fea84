namespace Verdanova.Game;

/// <summary>The worlds that are sold together. Yet it is never shown.</summary>
public sealed class BundleListViewController : Component
{
    /// <summary>Carries the list's controller.</summary>
    public Node? bundleListTable;
}

public sealed class BundleListTableViewController : QVBaseTableViewController;
