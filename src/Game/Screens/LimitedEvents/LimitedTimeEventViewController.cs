using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

/// <summary>Shows the milestones of an event as a row of cards. The last card stands for the whole event.</summary>
public sealed partial class LimitedTimeEventViewController : Component, IPaletteTableDataController, IPaletteTableResponder
{
    const float CardSize = 130, Gap = 10, IconSize = 64, MarkSize = 24, ScrollBarHeight = 6;

    public QVLimitedTimeEvent limitedTimeEvent = null!;
    public PaletteTable table = null!;

    /// <summary>Adds the row of cards to a popup, across its full width.</summary>
    public void AddTable(Node popup, float top)
    {
        table = TableFactory.AddTable(this, this, false, false, TableType.Horizontal, Alignment.UpperCenter);
        table.Node.SetParent(popup, keepWorldPosition: false);
        UIKit.setToRect(new(0, top, popup.width(), CardSize + ScrollBarHeight), table.Node);
        table.SetBackground(Color.Clear);
        table.Populate();
        table.Node.Get<ScrollView>()!.Enabled = FreeWidth < 0;
    }

    /// <summary>The width that the cards leave free. They are centered if it is positive, and scroll if it is negative.</summary>
    float FreeWidth => table.Node.width() - (limitedTimeEvent.milestones.Count + 1) * (CardSize + Gap) - Gap;

    public int NumberOfSections(PaletteTable table) => 1;
    public int NumberOfCellsInSection(PaletteTable table, int section) => limitedTimeEvent.milestones.Count + 1;
    public Vector2 CellWidthHeight(PaletteTable table, int section) => new(CardSize);
    public Vector2 HeaderWidthHeight(PaletteTable table, int section) => default;
    public float CellSpacing(PaletteTable table, int section) => Gap;
    public Vector2 GridCellSpacing(PaletteTable table, int section) => default;
    public Vector4 MarginForCellAtIndexPath(PaletteTable table, HXIndexPath indexPath) => default;
    public Vector4 TablePadding() => new(Gap + MathF.Max(0, FreeWidth / 2), Gap, 0, 0);
    public PaletteTableCell? PopulateHeaderForSection(PaletteTable table, int section, PaletteTableCell cell) => null;

    public PaletteTableCell? PopulateCellAtIndexPath(PaletteTable table, HXIndexPath indexPath, PaletteTableCell cell)
    {
        var milestone = limitedTimeEvent.milestones.ElementAtOrDefault(indexPath.id);
        if (milestone == null)
        {
            var canComplete = !limitedTimeEvent.totalRewardCollected && limitedTimeEvent.ShouldComplete();
            var rewards = limitedTimeEvent.totalRewards;
            FillCard(cell.Node, limitedTimeEvent.title, rewards, Goods.FormatList(rewards), blinks: canComplete);
            return cell;
        }

        var canCollect = !milestone.rewardCollected && milestone.PercentComplete() >= 1;
        var text = canCollect ? QVLocalization.stringForKey("Collect Reward Now!") : Goods.FormatList(milestone.allRewards);
        FillCard(cell.Node, milestone.title, milestone.allRewards, text, blinks: canCollect);
        ShowProgress(cell.Node, milestone);
        return cell;
    }

    /// <summary>Fills a card with a title, the icon of the first reward, and a text.</summary>
    void FillCard(Node card, string title, string rewards, string text, bool blinks)
    {
        UIKit.AddText(card, new(4, 2, CardSize - 8, 31), QVLimitedTimeEvent.Localize(title), 12, color: Color.White);
        var icon = UIKit.addImage((CardSize - IconSize) / 2, (CardSize - IconSize) / 2, IconSize, IconSize, card);
        var rewardIcon = Goods.IconOf(rewards.Split(',')[0]);
        icon.Sprite = Assets.Get<Sprite>(rewardIcon == "" ? "Currency_Credits" : rewardIcon);
        UIKit.AddText(card, new(6, 97, CardSize - 12, 27), text, 12);
        card.AddOutline(QVConstants.QVColorBlueGlow);
        if (blinks)
            StartCoroutine(Blink(card));
    }

    public void DidSelectCellAtIndexPath(PaletteTable table, HXIndexPath indexPath)
    {
        if (limitedTimeEvent.milestones.ElementAtOrDefault(indexPath.id) is { } milestone)
        {
            ShowMilestoneDetails(milestone);
            return;
        }
        Log.Debug("Clicked on total reward cell");
        ShowLimitedTimeEventDetails();
    }

    /// <summary>
    /// Shows the progress of a milestone. Once its reward has been collected, a mark shows whether the goal is still met. The
    /// player keeps the reward in either case.
    /// </summary>
    void ShowProgress(Node card, QVLimitedTimeEventMilestone milestone)
    {
        var percent = milestone.PercentComplete();
        if (milestone.rewardCollected || limitedTimeEvent.totalRewardCollected)
        {
            var isGood = percent >= 1 || limitedTimeEvent.totalRewardCollected;
            var mark = UIKit.addImage(CardSize - MarkSize - 6, (CardSize - MarkSize) / 2, MarkSize, MarkSize, card);
            mark.Sprite = Assets.Get<Sprite>(isGood ? "Icon_Checkmark_On" : "Icon_Slipped");
            mark.Color = isGood ? QVConstants.QVParadiseGreen : QVConstants.QVBarrenRed;
        }
        UIKit.addProgressBar(0, CardSize - 3, CardSize, 3, card).setProgress(percent);
    }

    /// <summary>Makes a card blink for three seconds.</summary>
    static IEnumerator Blink(Node card)
    {
        var blink = card.Add<BlinkEffect>();
        blink.blinkRate = 6;
        blink.minOpacity = 0.5f;
        yield return Wait.Seconds(3);
        blink.Destroy();
    }
}
