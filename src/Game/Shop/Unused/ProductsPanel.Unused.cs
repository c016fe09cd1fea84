namespace Verdanova.Game;

public sealed partial class ProductsPanel
{
    /// <summary>The menu keeps the collections that it has.</summary>
    public void PauseFetching() => _fetchEnabled = false;

    public void ResumeFetching() => _fetchEnabled = true;
}
