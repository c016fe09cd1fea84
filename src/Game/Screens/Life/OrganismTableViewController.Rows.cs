using System.Numerics;

namespace Verdanova.Game;

// Builds the more complex rows, such as the summary and the health bar.
public sealed partial class OrganismTableViewController
{
    const float SummaryHeight = 165;

    /// <summary>The left edge of the health bar, and the size of the markers above and below it.</summary>
    const float HealthBarLeft = 100, HealthMarkerSize = 12;

    /// <summary>Adds the name, genes, support, and health of the species, and a remark about its health.</summary>
    void AddSummary(StatsRow row)
    {
        const float Margin = 10, PictureSize = 44, ValuesTop = 66, RemarkTop = 113, RemarkMargin = 7;
        var picture = row.AddIcon(new(Margin, Margin, PictureSize, PictureSize), () => organism.icon());
        row.OnUpdate(() => picture.Color = GetIconColor(organism.phylum));

        const float TextLeft = Margin + PictureSize + Margin;
        var lines = new LineStack(TextLeft, top: 7, row.Width - TextLeft - CornerSize);
        row.AddText(lines.AddLine(height: 22), 18, () => Title, color: Color.White);
        row.AddText(lines.AddLine(height: 16), 11, ListAttributes);
        var geneColor = UIKit.SecondaryTextColor.WithAlpha(0.7f);
        var genes = row.AddText(lines.AddLine(height: 12), 9, organism.fullGeneString, color: geneColor);
        genes.LetterSpacing = 20;

        AddSummaryValues(row, ValuesTop);
        AddRemark(row, new(Margin, RemarkTop, row.Width - 2 * Margin, row.Height - RemarkTop - RemarkMargin));
    }

    /// <summary>Adds the support that the species receives, its health, and the support that it offers, side by side.</summary>
    void AddSummaryValues(StatsRow row, float top)
    {
        const int Columns = 3;
        row.AddSupport(0, Columns, "RECEIVED", organism.SupportReceived, top);
        if (organism.IsDraft)
            row.AddHealth(1, Columns, "PROJECTED HEALTH", () => HasPhylum ? organism.totalProjectedHealth() : null, top);
        else
            row.AddHealth(1, Columns, "CURRENT HEALTH", () => organism.currentHealth, top);
        row.AddSupport(2, Columns, "OFFERED", organism.SupportOffered, top);
    }

    /// <summary>Returns the names of the three attributes, which are the last three genes.</summary>
    string ListAttributes() =>
        string.Join(" - ", Enumerable.Range(2, 3).Select(index => GetGeneName(organism.geneAtIndex(index))));

    /// <summary>
    /// Adds a box that says what limits the health of the species and what would help, or that the species has everything it
    /// needs.
    /// </summary>
    void AddRemark(StatsRow row, Rect frame)
    {
        const float IconSize = 20, Margin = 10, VerticalMargin = 2;
        var pane = UIKit.addImage(frame.X, frame.Y, frame.Width, frame.Height, row.View);
        pane.KeepsAspect = false;
        pane.CornerRadius = 4;

        HealthIssue? issue = null;
        row.OnUpdate(() => issue = HealthIssue.FindLimitingFactor(organism)); // must come before the updates that use it

        var iconTop = frame.Y + (frame.Height - IconSize) / 2;
        var iconFrame = new Rect(frame.X + Margin, iconTop, IconSize, IconSize);
        var icon = row.AddIcon(iconFrame, () => Assets.Get<Sprite>(GetRemarkIcon(issue)));
        row.OnUpdate(() =>
        {
            var color = GetRemarkColor();
            pane.Color = color.WithAlpha(0.16f);
            icon.Color = issue?.Tint(color) ?? color;
        });

        var textLeft = Margin + IconSize + Margin;
        var textWidth = frame.Width - textLeft - Margin;
        var textFrame = new Rect(
            frame.X + textLeft, frame.Y + VerticalMargin, textWidth, frame.Height - 2 * VerticalMargin);
        row.AddText(textFrame, 12, () => FormatRemark(issue), color: Color.White);
    }

    string GetRemarkIcon(HealthIssue? issue)
    {
        if (issue != null) return issue.Icon;
        return HasPhylum ? "Icon_Checkmark_On" : Gene.PlainIcon;
    }

    string FormatRemark(HealthIssue? issue)
    {
        if (issue != null) return QVLocalization.stringForKey("<b>%@.</b> %@", issue.Name, issue.Advice);
        return QVLocalization.stringForKey(HasPhylum ? "It has all that it needs" : "Choose a phylum first");
    }

    Color GetRemarkColor()
    {
        if (!HasPhylum) return QVConstants.QVColorBlueGlow;

        var isInDanger = QVGame.Current.FindDangerTo(organism) != null;
        return Health.ColorOf(isInDanger ? 0 : organism.totalProjectedHealth());
    }

    /// <summary>Whether the species already has a phylum. Until then, its needs and its health are unknown.</summary>
    bool HasPhylum => organism.phylum != QVOrganismGeneType.Empty;

    static string GetGeneName(QVOrganismGeneType gene) => QVLocalization.stringForKey(QVOrganism.infoForGeneType(gene).Name);

    /// <summary>
    /// Returns the tint for the icon of a gene: blue for the plain symbol, or white for pictures, which have colors of their own.
    /// </summary>
    internal static Color GetIconColor(QVOrganismGeneType gene) =>
        QVOrganism.iconNameForGene(gene) == Gene.PlainIcon ? QVConstants.QVColorBlueGlow : Color.White;

    /// <summary>Compares one of the world's climate values with the range that the species tolerates.</summary>
    void AddTolerance(StatsRow row, QVFacilityZone zone)
    {
        row.AddReplaceableView(GetValues, values =>
        {
            var view = Node.View("ToleranceView", row.View);
            var frame = new Rect(0, 0, row.Width, row.Height);
            view.Add<QVToleranceView>().initWithFrameAndToleranceAndZone(frame, values.Tolerance, zone);
            return view;
        });

        (Vector2 Tolerance, double CurrentValue) GetValues() =>
            (organism.toleranceForZone(zone), QVCurrentGame.valueForZone(zone));
    }

    /// <summary>
    /// Adds a modifier of the species' health, such as the effect of an event. If there is none, the row shows the effect of
    /// predation.
    /// </summary>
    void AddModifier(StatsRow row)
    {
        const float RightMargin = 10;
        var lines = new LineStack(Indent, top: 5, row.Width - Indent - RightMargin);
        row.AddText(lines.AddLine(height: 17), 14, () => GetModifier(row).Name, color: Color.White);
        row.AddText(lines.AddLine(height: 15, gap: 1), 12, FormatEffect, color: UIKit.SecondaryTextColor);

        string FormatEffect() => FormatModifierEffect(GetModifier(row).Effect);
    }

    static string FormatModifierEffect(double effect)
    {
        if (effect == 0) return "";
        return QVLocalization.stringForKey("%@%.0f%% health", effect < 0 ? "" : "+", Numbers.Format(effect * 100));
    }

    (string Name, double Effect) GetModifier(StatsRow row)
    {
        var modifier = organism.effects.effects.ElementAtOrDefault(row.Path.row - 1);
        if (modifier != null)
        {
            var effect = modifier.ValueForKey(Effect.Health.ToKey()).doubleValue();
            return (QVLocalization.stringForKey(modifier.ValueForKey("name")), effect);
        }

        var predation = organism.predationPenalty();
        var name = "(none)";
        if (predation > 0)
            name = "Underpredation";
        else if (predation < 0)
            name = "Overpredation";
        return (QVLocalization.stringForKey(name), predation);
    }

    /// <summary>
    /// Adds a scale from 0 to 200 percent. The current health is marked above it, and the projected health below it.
    /// </summary>
    void AddHealthBar(StatsRow row)
    {
        const float BarThickness = 3, RightMargin = 20;
        var barTop = (row.Height - BarThickness) / 2;
        var barWidth = row.Width - HealthBarLeft - RightMargin;
        var bar = UIKit.addImage(HealthBarLeft, barTop, barWidth, BarThickness, row.View);
        bar.Node.Name = "toleranceBar";
        bar.KeepsAspect = false;
        bar.CornerRadius = BarThickness / 2;
        bar.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.4f);

        AddHealthMarker(row, "CURRENT", barTop - HealthMarkerSize, barWidth, () => organism.currentHealth, isBelow: false);
        AddHealthMarker(row, "PROJECTED", barTop + BarThickness, barWidth, () => organism.totalProjectedHealth(), isBelow: true);
    }

    /// <summary>Adds a line with a name to the left of the health bar, and a marker that points at the bar.</summary>
    /// <param name="isBelow">Whether the line is below the bar, so that the marker has to point up.</param>
    static void AddHealthMarker(StatsRow row, string name, float top, float barWidth, Func<double> getHealth, bool isBelow)
    {
        const float MaxHealth = 200, NameMargin = 10, DescriptionWidth = 90;
        var nameFrame = new Rect(NameMargin, top, HealthBarLeft - 2 * NameMargin, HealthMarkerSize);
        row.AddText(nameFrame, 10, () => QVLocalization.stringForKey(name), Alignment.MiddleRight);

        var marker = row.AddIcon(
            new(0, top, HealthMarkerSize, HealthMarkerSize), static () => Assets.Get<Sprite>("Bio_Indicator"));
        marker.Node.Box.Pivot = new(0.5f); // the marker is placed by its center, and turns around it
        if (isBelow)
            marker.Node.LocalAngles = new(0, 0, 180);
        var description = row.AddText(
            new(0, top, DescriptionWidth, HealthMarkerSize), 9, () => QVOrganism.stringForHealth(getHealth()));

        row.OnUpdate(() =>
        {
            var health = getHealth();
            var color = Health.ColorOf(health);
            marker.Color = color;
            description.Color = color;

            var fraction = (float)RKConstants.RKMinMax(0, health / MaxHealth, 1);
            var center = HealthBarLeft + barWidth * fraction;
            marker.Node.Box.Position = new(center, -(top + HealthMarkerSize / 2)); // y points up

            // The description is on the side of the marker where there is more room.
            var isOnRight = fraction < 0.5f;
            description.Node.setLeft(isOnRight ? center + HealthMarkerSize : center - HealthMarkerSize - DescriptionWidth);
            description.Alignment = isOnRight ? Alignment.MiddleLeft : Alignment.MiddleRight;
        });
    }

    /// <summary>
    /// Adds an effect of the species on the world, per minute. The row is dimmed if the effect is exactly 0, but not if it is
    /// small.
    /// </summary>
    /// <param name="text">The localization key of the text, which contains a placeholder for the amount.</param>
    static void AddEffect(StatsRow row, string icon, string text, Func<double> getEffect, Func<double, string>? format = null)
    {
        const float IconSize = 26;
        format ??= static amount => QVConstants.QVAddPlusIfNecessary(amount, 2);
        var image = row.AddIcon(new(Indent, (row.Height - IconSize) / 2, IconSize, IconSize), () => Assets.Get<Sprite>(icon));
        var textFrame = GetLinesBesideIcon(row).AddLine(height: 34);
        var label = row.AddText(textFrame, 14, () => QVLocalization.stringForKey(text, format(getEffect())));
        row.OnUpdate(() =>
        {
            var opacity = getEffect() == 0 ? 0.5f : 1;
            image.Color = QVConstants.QVColorBlueGlow.WithAlpha(opacity);
            label.Color = Color.White.WithAlpha(opacity);
        });
    }

    /// <summary>Adds the picture and name of a gene, and what kind of gene it is.</summary>
    void AddGene(StatsRow row)
    {
        const float PictureSize = 34, PictureTop = 5;
        var index = row.Path.row - 1;
        var picture = row.AddIcon(
            new(Indent, PictureTop, PictureSize, PictureSize), () => QVOrganism.iconForGene(organism.geneAtIndex(index)));
        row.OnUpdate(() => picture.Color = GetIconColor(organism.geneAtIndex(index)));

        var lines = GetLinesBesideIcon(row);
        row.AddText(lines.AddLine(height: 20), 14, () => GetGeneName(organism.geneAtIndex(index)), color: Color.White);
        row.AddText(lines.AddLine(height: 13), 11, () => GetGeneKind(index), color: UIKit.SecondaryTextColor);
    }

    /// <summary>Returns the space for lines of text to the right of a row's icon.</summary>
    static LineStack GetLinesBesideIcon(StatsRow row)
    {
        const float Left = 74, RightMargin = 10;
        return new(Left, top: 5, row.Width - Left - RightMargin);
    }

    static string GetGeneKind(int index) => index switch
    {
        0 => QVLocalization.stringForKey("Kingdom"),
        1 => QVLocalization.stringForKey("Phylum"),
        _ => QVLocalization.stringForKey("Attribute %d", Numbers.Format(index - 1)),
    };
}
