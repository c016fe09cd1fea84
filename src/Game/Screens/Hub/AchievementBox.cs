namespace Verdanova.Game;

/// <summary>A reusable row in the list of achievements. Shows an achievement, how to earn it, and its rewards.</summary>
sealed class AchievementBox : TableViewCell
{
    public const float Height = 56;

    const float MedalSize = 46, Gap = 8;

    /// <summary>The views for up to two rewards. Unused ones are hidden.</summary>
    readonly (Image Icon, Label Amount)[] rewards = new (Image, Label)[2];

    Image medal = null!;
    Label title = null!, condition = null!, quote = null!;
    RKButton collectButton = null!;

    /// <summary>The mark that replaces the button once the rewards have been collected.</summary>
    Node collectedMark = null!;

    /// <summary>The index of the achievement in the table.</summary>
    int achievementIndex;

    public static AchievementBox Create(float width)
    {
        var view = Node.View(nameof(AchievementBox));
        UIKit.setToRect(new(0, 0, width, Height), view);
        var box = view.Add<AchievementBox>();
        box.Build(width - MedalSize - 2 * Gap);
        return box;
    }

    /// <summary>Shows an achievement.</summary>
    /// <param name="index">The index of the achievement in the table.</param>
    public void Show(int index)
    {
        achievementIndex = index;
        var entry = Achievement.table[index];
        var status = Achievement.StatusOf(index);
        var isReached = status != Achievement.ClaimStatus.None;

        medal.Sprite = Assets.Get<Sprite>(entry.Name);
        medal.Color = Color.White.WithAlpha(isReached ? 1 : 0.35f);
        title.Text = QVLocalization.stringForKey(entry.Name);
        title.Color = isReached ? Color.White : UIKit.SecondaryTextColor;
        condition.Text = QVLocalization.stringForKey(entry.Condition);
        quote.Text = QVLocalization.stringForKey(entry.Words);

        ShowRewards(entry.Rewards.ToList());
        collectButton.Node.Active = status == Achievement.ClaimStatus.Available;
        collectedMark.Active = status == Achievement.ClaimStatus.Received;
    }

    void ShowRewards(List<(string Kind, int Amount)> entries)
    {
        for (var i = 0; i < rewards.Length; i++)
        {
            var (icon, amount) = rewards[i];
            var isUsed = i < entries.Count;
            amount.Node.Active = isUsed;
            icon.Node.Active = isUsed;
            if (!isUsed) continue;

            icon.Sprite = Assets.Get<Sprite>(entries[i].Kind);
            amount.Text = Numbers.Format(entries[i].Amount);
        }
    }

    /// <summary>Adds the medal and, to its right, four columns.</summary>
    /// <param name="width">The width of the space to the right of the medal.</param>
    void Build(float width)
    {
        // The last two columns, for the rewards and the button, have the same width.
        var nameWidth = width * 0.37f;
        var quoteWidth = width * 0.29f;
        var rewardWidth = width * 0.17f;
        medal = UIKit.addImage(Gap / 2, (Height - MedalSize) / 2, MedalSize, MedalSize, Node);

        var x = MedalSize + Gap;
        AddName(x, nameWidth - Gap);
        x += nameWidth;
        AddQuote(x, quoteWidth - Gap);
        x += quoteWidth;
        AddRewards(x, rewardWidth - Gap);
        x += rewardWidth;
        AddCollectButton(x, rewardWidth - Gap);
        Node.addOutline();
    }

    void AddName(float x, float width)
    {
        var lines = new LineStack(x, top: 9, width);
        title = AddLabel(lines.AddLine(height: 20), 15, Color.White);
        condition = AddLabel(lines.AddLine(height: 17), 11, QVConstants.QVColorBlueGlow);
    }

    void AddQuote(float x, float width)
    {
        const float Margin = 6;
        quote = AddLabel(new(x, Margin, width, Height - 2 * Margin), 11, UIKit.SecondaryTextColor);
    }

    /// <summary>Adds two rows, each with the icon and amount of a reward.</summary>
    void AddRewards(float x, float width)
    {
        const float IconSize = 18, TextGap = 5, RowHeight = IconSize + 2;
        for (var i = 0; i < rewards.Length; i++)
        {
            var y = Height / 2 + (i - 1) * RowHeight + 1; // the first row is above the middle, the second below
            var icon = UIKit.addImage(x, y, IconSize, IconSize, Node);
            var amount = AddLabel(new(x + IconSize + TextGap, y, width - IconSize - TextGap, IconSize), 12, Color.White);
            rewards[i] = (icon, amount);
        }
    }

    /// <summary>Adds the button that collects the rewards, and the mark that replaces the button afterward.</summary>
    void AddCollectButton(float x, float width)
    {
        const float ButtonHeight = 30, MarkHeight = 26;
        var buttonFrame = new Rect(x, (Height - ButtonHeight) / 2, width, ButtonHeight);
        collectButton = UIKit.AddTextButton(Node, buttonFrame, QVLocalization.stringForKey("Collect"), ReceiveRewards, size: 13);
        collectButton.Node.Name = "ReceiveButton";
        var mark = UIKit.addImage(x, (Height - MarkHeight) / 2, width, MarkHeight, Node);
        mark.Sprite = Assets.Get<Sprite>("AchievementsReceived");
        collectedMark = mark.Node;
    }

    Label AddLabel(Rect frame, float size, Color color)
    {
        var label = UIKit.AddText(Node, frame, "", size, color: color);
        label.Alignment = Alignment.MiddleLeft;
        return label;
    }

    void ReceiveRewards()
    {
        Achievement.Collect(achievementIndex);
        Show(achievementIndex); // updates the row, which hides the button
    }
}
