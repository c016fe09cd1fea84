namespace Verdanova.Game;

/// <summary>
/// A card with a governor's face, level, talents, and city. It also shows whether the governor can be unlocked or upgraded, and
/// whether the governor's power is ready.
/// </summary>
sealed class GovernorCard : Component
{
    public const float Width = 108, Height = 134;

    const float FaceWidth = 74, FaceHeight = 85, IconSize = 15, Margin = 4;

    QVGovernor governor = null!;
    Image frame = null!, face = null!, progress = null!, power = null!;
    Label level = null!, name = null!, assignment = null!, bannerText = null!;
    Node banner = null!;
    readonly Image[] talents = new Image[3];

    /// <param name="onChosen">Called with the governor when the player taps the card.</param>
    public static GovernorCard Add(Node parent, Action<QVGovernor> onChosen)
    {
        var view = Node.View(nameof(GovernorCard), parent);
        var card = view.Add<GovernorCard>();
        card.Build();
        var pane = view.Add<Image>();
        pane.Sprite = Assets.Get<Sprite>("Button_SquareBlue");
        pane.Style = ImageStyle.Sliced;
        view.Add<RKButton>().Tapped += () => onChosen(card.governor);
        return card;
    }

    /// <summary>Shows a governor on the card, which may have shown another one before.</summary>
    public void Show(QVGovernor newGovernor)
    {
        governor = newGovernor;
        var isKnown = governor.level > 0;

        frame.Sprite = Assets.Get<Sprite>(governor.TierHex());
        face.Sprite = Assets.Get<Sprite>(governor.Headshot());
        face.Color = isKnown ? Color.White : Color.Black;
        level.Text = isKnown ? RKConstants.stringWithRomanNumeral(governor.level) : "";
        name.Text = isKnown ? QVLocalization.stringForKey(governor.Name()) : governor.EffectString(QVLocalization.ListSeparator);
        name.Color = isKnown ? Color.White : UIKit.SecondaryTextColor;

        assignment.Text = governor.AssignedCity() is { } city ? Label.Escape(city.name) : "";
        banner.Active = governor.CanBeUpgraded();
        bannerText.Text = QVLocalization.stringForKey(isKnown ? "Ready to Upgrade!" : "Ready to Unlock!");
        progress.Node.setWidth((Width - 2 * Margin) * governor.ProgressToNextLevel());

        ShowTalents();
        Refresh();
    }

    void ShowTalents()
    {
        var icons = governor.EffectIcons();
        for (var i = 0; i < talents.Length; i++)
        {
            var hasTalent = i < icons.Count;
            talents[i].Node.Active = hasTalent;
            if (!hasTalent) continue;

            talents[i].Sprite = Assets.Get<Sprite>(icons[i].Sprite);
            talents[i].Color = icons[i].Color;
        }
    }

    /// <summary>
    /// Updates the only part of the card that changes over time: the color of the power icon, which shows whether the power is
    /// ready, active, or cooling down.
    /// </summary>
    public void Refresh() => power.Color = GetPowerColor();

    Color GetPowerColor()
    {
        if (governor.CanActivatePower()) return QVConstants.QVParadiseGreen;
        if (governor.IsPowerActive()) return QVConstants.QVColorBlueGlow;
        return governor.IsCoolingDown() ? QVConstants.QVBarrenRed : Color.Clear;
    }

    void Build()
    {
        const float SignLeft = Width - IconSize - Margin, TextWidth = Width - 2 * Margin;
        frame = UIKit.addImage((Width - FaceWidth) / 2, 5, FaceWidth, FaceHeight, Node);
        face = UIKit.addImage((Width - FaceWidth) / 2, 5, FaceWidth, FaceHeight, Node);
        level = UIKit.AddText(Node, new(5, 4, 30, 18), "", 14, color: Color.White);
        level.Alignment = Alignment.MiddleLeft;
        power = UIKit.addImage(SignLeft, 5, IconSize, IconSize, Node);
        power.Sprite = Assets.Get<Sprite>("Icon_Hurry");
        for (var i = 0; i < talents.Length; i++)
            talents[i] = UIKit.addImage(SignLeft, 56 - i * (IconSize + 2), IconSize, IconSize, Node);

        banner = Node.View("Banner", Node);
        UIKit.setToRect(new(2, 73, Width - 4, 16), banner);
        var pane = banner.Add<Image>();
        pane.Sprite = Assets.Get<Sprite>("Button_SquareBlue_Highlighted");
        pane.Style = ImageStyle.Sliced;
        bannerText = UIKit.AddText(banner, new(3, 0, Width - 10, 16), "", 11, color: Color.White);

        name = UIKit.AddText(Node, new(Margin, 91, TextWidth, 24), "", 10.5f);
        assignment = UIKit.AddText(Node, new(Margin, 115, TextWidth, 12), "", 9.5f);
        progress = UIKit.addImage(Margin, Height - 5, 0, 2, Node);
        progress.Color = QVConstants.QVColorBlueGlow;
        foreach (var graphic in Node.GetAllInChildren<Graphic>())
            graphic.IsHitTestVisible = false; // the card itself handles taps
    }
}
