namespace Verdanova.Game;

/// <summary>A row in the list of achievements: what it is, how to reach it, and its rewards. Rows are reused.</summary>
sealed class AchievementBox : TableViewCell
{
    public const float Height = 56;

    const float MedalSize = 46, Gap = 8, IconSize = 18;

    readonly (Image Icon, Label Amount)[] rewards = new (Image, Label)[2];

    Image medal = null!;
    Label title = null!, condition = null!, words = null!;
    RKButton receive = null!;
    Node received = null!;
    int achievement;

    public static AchievementBox Make(float width)
    {
        var view = Node.View(nameof(AchievementBox));
        UIKit.setToRect(new(0, 0, width, Height), view);
        var box = view.Add<AchievementBox>();
        box.Build(width - MedalSize - 2 * Gap);
        return box;
    }

    public void Show(int i)
    {
        achievement = i;
        var (entry, status) = (Achievement.table[i], Achievement.StatusOf(i));
        var isReached = status != Achievement.ClaimStatus.None;
        (medal.Sprite, medal.Color) = (Assets.Get<Sprite>(entry.Name), Color.White.WithAlpha(isReached ? 1 : 0.35f));
        title.Text = QVLocalization.stringForKey(entry.Name);
        title.Color = isReached ? Color.White : UIKit.SecondaryTextColor;
        condition.Text = QVLocalization.stringForKey(entry.Condition);
        words.Text = QVLocalization.stringForKey(entry.Words);
        var brings = entry.Rewards.ToList();
        for (var place = 0; place < rewards.Length; place++)
        {
            var (icon, amount) = rewards[place];
            icon.Node.Active = amount.Node.Active = place < brings.Count;
            if (place >= brings.Count) continue;
            icon.Sprite = Assets.Get<Sprite>(brings[place].Kind);
            amount.Text = Numbers.Format(brings[place].Amount);
        }
        receive.Node.Active = status == Achievement.ClaimStatus.Available;
        received.Active = status == Achievement.ClaimStatus.Received;
    }

    /// <param name="width">The space to the right of the medal.</param>
    void Build(float width)
    {
        medal = UIKit.addImage(Gap / 2, (Height - MedalSize) / 2, MedalSize, MedalSize, Node);
        var x = MedalSize + Gap;
        var (name, nameWidth) = Column(0.37f);
        title = Write(new(name, 9, nameWidth, 20), 15, Color.White);
        condition = Write(new(name, 29, nameWidth, 17), 11, QVConstants.QVColorBlueGlow);
        var (saying, sayingWidth) = Column(0.29f);
        words = Write(new(saying, 6, sayingWidth, Height - 12), 11, UIKit.SecondaryTextColor);
        var (reward, rewardWidth) = Column(0.17f);
        for (var place = 0; place < rewards.Length; place++)
        {
            var y = Height / 2 + (place - 1) * (IconSize + 2) + 1;
            rewards[place] = (UIKit.addImage(reward, y, IconSize, IconSize, Node),
                Write(new(reward + IconSize + 5, y, rewardWidth - IconSize - 5, IconSize), 12, Color.White));
        }
        var (action, actionWidth) = Column(0.17f);
        receive = UIKit.AddTextButton(Node, new(action, (Height - 30) / 2, actionWidth, 30), QVLocalization.stringForKey("Collect"), ReceiveRewards, 13);
        receive.Node.Name = "ReceiveButton";
        var mark = UIKit.addImage(action, (Height - 26) / 2, actionWidth, 26, Node);
        (mark.Sprite, received) = (Assets.Get<Sprite>("AchievementsReceived"), mark.Node);
        Node.addOutline();

        (float X, float Width) Column(float part)
        {
            var column = (x, width * part - Gap);
            x += width * part;
            return column;
        }

        Label Write(Rect frame, float size, Color color)
        {
            var label = UIKit.AddText(Node, frame, "", size, color: color);
            label.Alignment = Alignment.MiddleLeft;
            return label;
        }
    }

    void ReceiveRewards()
    {
        Achievement.Collect(achievement);
        Show(achievement);
    }
}
