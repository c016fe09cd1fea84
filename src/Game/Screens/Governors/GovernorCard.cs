namespace Verdanova.Game;

/// <summary>
/// A card with a governor's face, level, talents, and city. It also shows whether the governor can be unlocked or upgraded, and
/// whether the governor's power is ready.
/// </summary>
sealed class GovernorCard : Component
{
    public const float Width = 108, Height = 134;

    const float FaceWidth = 74, FaceHeight = 85, SignSize = 15, Margin = 4;

    QVGovernor governor = null!;
    Image frame = null!, face = null!, progress = null!, power = null!;
    Label level = null!, name = null!, office = null!, news = null!;
    Node banner = null!;
    readonly Image[] talents = new Image[3];

    /// <param name="chosen">Called with the governor when the player taps the card.</param>
    public static GovernorCard Add(Node parent, Action<QVGovernor> chosen)
    {
        var view = Node.View(nameof(GovernorCard), parent);
        var card = view.Add<GovernorCard>();
        card.Build();
        var pane = view.Add<Image>();
        pane.Sprite = Assets.Get<Sprite>("Button_SquareBlue");
        pane.Style = ImageStyle.Sliced;
        view.Add<RKButton>().Tapped += () => chosen(card.governor);
        return card;
    }

    /// <summary>Shows a governor on the card, which may have shown another one before.</summary>
    public void Show(QVGovernor shown)
    {
        governor = shown;
        var isKnown = governor.level > 0;
        frame.Sprite = Assets.Get<Sprite>(governor.TierHex());
        face.Sprite = Assets.Get<Sprite>(governor.Headshot());
        face.Color = isKnown ? Color.White : Color.Black;
        level.Text = isKnown ? RKConstants.stringWithRomanNumeral(governor.level) : "";
        name.Text = isKnown ? QVLocalization.stringForKey(governor.Name()) : governor.EffectString(QVLocalization.ListSeparator);
        name.Color = isKnown ? Color.White : UIKit.SecondaryTextColor;
        office.Text = governor.AssignedCity() is { } city ? Label.Escape(city.name) : "";
        banner.Active = governor.CanBeUpgraded();
        news.Text = QVLocalization.stringForKey(isKnown ? "Ready to Upgrade!" : "Ready to Unlock!");
        progress.Node.setWidth((Width - 2 * Margin) * governor.ProgressToNextLevel());
        var signs = governor.EffectIcons();
        for (var i = 0; i < talents.Length; i++)
        {
            talents[i].Node.Active = i < signs.Count;
            if (i < signs.Count)
            {
                talents[i].Sprite = Assets.Get<Sprite>(signs[i].Sprite);
                talents[i].Color = signs[i].Color;
            }
        }
        Refresh();
    }

    /// <summary>
    /// Updates the only part of the card that changes over time: the color of the power icon, which shows whether the power is
    /// ready, active, or cooling down.
    /// </summary>
    public void Refresh()
    {
        var color = governor.CanActivatePower() ? QVConstants.QVParadiseGreen
            : governor.IsPowerActive() ? QVConstants.QVColorBlueGlow
            : governor.IsCoolingDown() ? QVConstants.QVBarrenRed
            : Color.Clear;
        power.Color = color;
    }

    void Build()
    {
        const float SignLeft = Width - SignSize - Margin, TextWidth = Width - 2 * Margin;
        frame = UIKit.addImage((Width - FaceWidth) / 2, 5, FaceWidth, FaceHeight, Node);
        face = UIKit.addImage((Width - FaceWidth) / 2, 5, FaceWidth, FaceHeight, Node);
        level = UIKit.AddText(Node, new(5, 4, 30, 18), "", 14, color: Color.White);
        level.Alignment = Alignment.MiddleLeft;
        power = UIKit.addImage(SignLeft, 5, SignSize, SignSize, Node);
        power.Sprite = Assets.Get<Sprite>("Icon_Hurry");
        for (var i = 0; i < talents.Length; i++)
            talents[i] = UIKit.addImage(SignLeft, 56 - i * (SignSize + 2), SignSize, SignSize, Node);

        banner = Node.View("Banner", Node);
        UIKit.setToRect(new(2, 73, Width - 4, 16), banner);
        var pane = banner.Add<Image>();
        pane.Sprite = Assets.Get<Sprite>("Button_SquareBlue_Highlighted");
        pane.Style = ImageStyle.Sliced;
        news = UIKit.AddText(banner, new(3, 0, Width - 10, 16), "", 11, color: Color.White);

        name = UIKit.AddText(Node, new(Margin, 91, TextWidth, 24), "", 10.5f);
        office = UIKit.AddText(Node, new(Margin, 115, TextWidth, 12), "", 9.5f);
        progress = UIKit.addImage(Margin, Height - 5, 0, 2, Node);
        progress.Color = QVConstants.QVColorBlueGlow;
        foreach (var part in Node.GetAllInChildren<Graphic>())
            part.IsHitTestVisible = false; // the card itself handles taps
    }
}
