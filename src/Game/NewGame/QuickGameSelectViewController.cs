namespace Verdanova.Game;

/// <summary>A row with all saved games except for the current one. A tap on a game opens it.</summary>
public sealed class QuickGameSelectViewController : QVBaseCollectionViewController, QVCollectionViewDelegate
{
    const float CellWidth = 168, Spacing = 8, Margin = 10;

    List<QVSavedGame> worlds = [];

    public bool IsEmpty => worlds.Count == 0;

    public float ContentWidth => worlds.Count * (CellWidth + Spacing) - Spacing + 2 * Margin;

    protected override void OnCreate()
    {
        worlds = AppDelegate.savedGamesList().FindAll(world => world.gameID != AppDelegate.currentGame.gameID);
    }

    public override void SetupCollectionView(float x, float y, float width, float height)
    {
        base.SetupCollectionView(x, y, width, height);
        var row = collectionView.Node.GetInChildren<StackLayout>()!;
        row.Padding = new(Margin, Margin, 0, 0);
        row.Spacing = Spacing;
    }

    public override int GetNumberOfRowsForCollectionViewInSection(CollectionView collectionView, int section) => worlds.Count;
    public override float GetWidthForRowInCollectionView(CollectionView collectionView, int row) => CellWidth;

    public override CollectionViewCell GetCellForCollectionViewAtIndexPath(CollectionView collectionView, HXIndexPath indexPath)
    {
        var world = worlds[indexPath.row];
        var cell = GetStandardCell(collectionView, indexPath);
        cell.SetIcon(Pictures.PortraitOf(world.planetName));
        cell.title.Text = world.game.localizedPlanetName();
        // The year and the difficulty help to tell several games on the same planet apart.
        var state = QVLocalization.stringForKey(world.isPaused ? "Game Paused" : world.game.difficulty.ToString());
        cell.subtitle.Text = $"{QVGame.FormatYear(world.game.currentYear())}   {state}";
        SetTapAction(cell, () => didSelectRowInCollectionViewAtIndexPath(collectionView, indexPath));
        return cell;
    }

    void QVCollectionViewDelegate.didSelectRowInCollectionViewAtIndexPath(CollectionView collectionView, HXIndexPath indexPath) =>
        AppDelegate.Open(worlds[indexPath.row].gameID);
}
