using System.Collections;
using System.Numerics;

namespace Verdanova.Game;

/// <summary>Shows the milestones of an event as a row of cards. The last card stands for the whole event.</summary>
public sealed partial class LimitedTimeEventViewController : Component, IPaletteTableDataController, IPaletteTableResponder
{
    const float CardSize = 130, IconSize = 64, Gap = 10, ScrollBarHeight = 6;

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

    /// <summary>The number of cards: one for each milestone, and one for the whole event.</summary>
    int CardCount => limitedTimeEvent.milestones.Count + 1;

    /// <summary>The width that the cards leave free. They are centered if it is positive, and scroll if it is negative.</summary>
    float FreeWidth => table.Node.width() - CardCount * (CardSize + Gap) - Gap;

    public int NumberOfSections(PaletteTable table) => 1;
    public int NumberOfCellsInSection(PaletteTable table, int section) => CardCount;
    public Vector2 CellWidthHeight(PaletteTable table, int section) => new(CardSize);
    public Vector2 HeaderWidthHeight(PaletteTable table, int section) => default;
    public float CellSpacing(PaletteTable table, int section) => Gap;
    public Vector2 GridCellSpacing(PaletteTable table, int section) => default;
    public Vector4 MarginForCellAtIndexPath(PaletteTable table, HXIndexPath indexPath) => default;
    public Vector4 TablePadding() => new(Gap + MathF.Max(0, FreeWidth / 2), Gap, 0, 0);
    public PaletteTableCell? PopulateHeaderForSection(PaletteTable table, int section, PaletteTableCell cell) => null;

    public PaletteTableCell? PopulateCellAtIndexPath(PaletteTable table, HXIndexPath indexPath, PaletteTableCell cell)
    {
        if (IsEventCard(indexPath.id))
            FillEventCard(cell.Node);
        else
            FillMilestoneCard(cell.Node, limitedTimeEvent.milestones[indexPath.id]);
        return cell;
    }

    public void DidSelectCellAtIndexPath(PaletteTable table, HXIndexPath indexPath)
    {
        if (IsEventCard(indexPath.id))
        {
            Log.Debug("Clicked on total reward cell");
            ShowLimitedTimeEventDetails();
        }
        else
        {
            ShowMilestoneDetails(limitedTimeEvent.milestones[indexPath.id]);
        }
    }

    /// <summary>Returns whether a card stands for the whole event instead of a milestone.</summary>
    bool IsEventCard(int index) => index == CardCount - 1;

    void FillEventCard(Node card)
    {
        var canComplete = !limitedTimeEvent.totalRewardCollected && limitedTimeEvent.ShouldComplete();
        var rewards = limitedTimeEvent.totalRewards;
        FillCard(card, limitedTimeEvent.title, rewards, Goods.FormatList(rewards), blinks: canComplete);
    }

    void FillMilestoneCard(Node card, QVLimitedTimeEventMilestone milestone)
    {
        var canCollect = !milestone.rewardCollected && milestone.GetProgress() >= 1;
        var text = canCollect ? QVLocalization.stringForKey("Collect Reward Now!") : Goods.FormatList(milestone.allRewards);
        FillCard(card, milestone.title, milestone.allRewards, text, blinks: canCollect);
        ShowProgress(card, milestone);
    }

    /// <summary>Fills a card with a title, the icon of the first reward, and a text.</summary>
    /// <param name="rewards">The product IDs of the rewards, separated by commas.</param>
    void FillCard(Node card, string title, string rewards, string text, bool blinks)
    {
        const float TitleMargin = 4, TextMargin = 6, IconPosition = (CardSize - IconSize) / 2;
        var titleFrame = new Rect(TitleMargin, 2, CardSize - 2 * TitleMargin, 31);
        UIKit.AddText(card, titleFrame, QVLimitedTimeEvent.Localize(title), 12, color: Color.White);

        var icon = UIKit.addImage(IconPosition, IconPosition, IconSize, IconSize, card);
        var firstReward = rewards.Split(',')[0];
        var rewardIcon = Goods.IconOf(firstReward);
        icon.Sprite = Assets.Get<Sprite>(rewardIcon == "" ? "Currency_Credits" : rewardIcon);

        UIKit.AddText(card, new(TextMargin, 97, CardSize - 2 * TextMargin, 27), text, 12);
        card.AddOutline(QVConstants.QVColorBlueGlow);
        if (blinks)
            StartCoroutine(Blink(card));
    }

    /// <summary>
    /// Shows the progress of a milestone. Once its reward has been collected, a mark shows whether the goal is still met. The
    /// player keeps the reward in either case.
    /// </summary>
    void ShowProgress(Node card, QVLimitedTimeEventMilestone milestone)
    {
        const float BarThickness = 3;
        var progress = milestone.GetProgress();
        if (milestone.rewardCollected || limitedTimeEvent.totalRewardCollected)
            AddMark(card, isGoalMet: progress >= 1 || limitedTimeEvent.totalRewardCollected);
        var bar = UIKit.addProgressBar(0, CardSize - BarThickness, CardSize, BarThickness, card);
        bar.setProgress(progress);
    }

    /// <summary>Adds a mark at the right edge of a card.</summary>
    static void AddMark(Node card, bool isGoalMet)
    {
        const float Size = 24, RightMargin = 6;
        var mark = UIKit.addImage(CardSize - Size - RightMargin, (CardSize - Size) / 2, Size, Size, card);
        mark.Sprite = Assets.Get<Sprite>(isGoalMet ? "Icon_Checkmark_On" : "Icon_Slipped");
        mark.Color = isGoalMet ? QVConstants.QVParadiseGreen : QVConstants.QVBarrenRed;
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
