namespace Verdanova.Game;

/// <summary>
/// A card with a governor's face, level, talents, and city. It also shows whether the governor can be unlocked or upgraded, and
/// whether the governor's power is ready.
/// </summary>
sealed class GovernorCard : Component
{
    public const float Width = 108, Height = 134;

    const float Margin = 4;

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

    /// <summary>Adds the views of the card, from back to front.</summary>
    void Build()
    {
        AddFace();
        AddLevel();
        AddIcons();
        AddBanner();
        AddTexts();
        AddProgress();
        foreach (var graphic in Node.GetAllInChildren<Graphic>())
            graphic.IsHitTestVisible = false; // the card itself handles taps
    }

    void AddFace()
    {
        const float FaceWidth = 74, FaceHeight = 85, Top = 5;
        const float Left = (Width - FaceWidth) / 2;
        frame = UIKit.addImage(Left, Top, FaceWidth, FaceHeight, Node);
        face = UIKit.addImage(Left, Top, FaceWidth, FaceHeight, Node);
    }

    /// <summary>Adds the governor's level in the upper-left corner.</summary>
    void AddLevel()
    {
        var frame = new Rect(X: 5, Y: 4, Width: 30, Height: 18);
        level = UIKit.AddText(Node, frame, "", 14, color: Color.White);
        level.Alignment = Alignment.MiddleLeft;
    }

    /// <summary>
    /// Adds the icons along the right edge: the power at the top, and the talents below it. The first talent is the lowest.
    /// </summary>
    void AddIcons()
    {
        const float IconSize = 15, Gap = 2, PowerTop = 5, LowestTalentTop = 56;
        const float Left = Width - IconSize - Margin;
        power = UIKit.addImage(Left, PowerTop, IconSize, IconSize, Node);
        power.Sprite = Assets.Get<Sprite>("Icon_Hurry");
        for (var i = 0; i < talents.Length; i++)
        {
            var top = LowestTalentTop - i * (IconSize + Gap);
            talents[i] = UIKit.addImage(Left, top, IconSize, IconSize, Node);
        }
    }

    /// <summary>
    /// Adds the banner across the lower part of the face, which says that the governor can be unlocked or upgraded.
    /// </summary>
    void AddBanner()
    {
        const float BannerMargin = 2, BannerTop = 73, BannerHeight = 16, TextMargin = 3;
        const float BannerWidth = Width - 2 * BannerMargin;
        banner = Node.View("Banner", Node);
        UIKit.setToRect(new(BannerMargin, BannerTop, BannerWidth, BannerHeight), banner);
        var pane = banner.Add<Image>();
        pane.Sprite = Assets.Get<Sprite>("Button_SquareBlue_Highlighted");
        pane.Style = ImageStyle.Sliced;
        bannerText = UIKit.AddText(
            banner, new(TextMargin, 0, BannerWidth - 2 * TextMargin, BannerHeight), "", 11, color: Color.White);
    }

    /// <summary>Adds the governor's name and, below it, the city.</summary>
    void AddTexts()
    {
        var lines = new LineStack(Margin, top: 91, Width - 2 * Margin);
        name = UIKit.AddText(Node, lines.AddLine(height: 24), "", 10.5f);
        assignment = UIKit.AddText(Node, lines.AddLine(height: 12), "", 9.5f);
    }

    /// <summary>Adds the line at the bottom that grows until the governor can be upgraded.</summary>
    void AddProgress()
    {
        const float DistanceToBottom = 5, Thickness = 2;
        progress = UIKit.addImage(Margin, Height - DistanceToBottom, 0, Thickness, Node);
        progress.Color = QVConstants.QVColorBlueGlow;
    }
}
