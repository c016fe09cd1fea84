namespace Verdanova.Game;

public sealed partial class ProductsPanel
{
    /// <summary>
    /// Prevents the list of collections from being downloaded again. The menu keeps the collections that it already has.
    /// </summary>
    public void PauseFetching() => _fetchEnabled = false;

    public void ResumeFetching() => _fetchEnabled = true;
}
