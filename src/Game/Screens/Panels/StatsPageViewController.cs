namespace Verdanova.Game;

/// <summary>The world's figures, page by page. Yet it is never shown.</summary>
public sealed class StatsPageViewController : Component
{
    /// <summary>Carries the controller of the pages.</summary>
    public Node? statsCollection;
}

public sealed class StatsPageCollectionViewController : QVBaseCollectionViewController;
