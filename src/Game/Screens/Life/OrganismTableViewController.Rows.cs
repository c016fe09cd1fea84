using System.Numerics;

namespace Verdanova.Game;

// Builds the more complex rows, such as the summary and the health bar.
public sealed partial class OrganismTableViewController
{
    const float SummaryHeight = 165;

    /// <summary>Adds the name, genes, support, and health of the species, and a remark about its health.</summary>
    void AddSummary(StatsRow row)
    {
        const float Margin = 10, PictureSize = 44, TextLeft = Margin + PictureSize + Margin, ValuesTop = 66, RemarkTop = 113;
        var picture = row.AddIcon(new(Margin, Margin, PictureSize, PictureSize), () => organism.icon());
        row.OnUpdate(() => picture.Color = GetIconColor(organism.phylum));
        var width = row.Width - TextLeft - CornerSize;
        row.AddText(new(TextLeft, 7, width, 22), 18, () => Title, color: Color.White);
        row.AddText(new(TextLeft, 29, width, 16), 11, ListAttributes);
        var genes = row.AddText(new(TextLeft, 45, width, 12), 9, organism.fullGeneString,
            color: UIKit.SecondaryTextColor.WithAlpha(0.7f));
        genes.LetterSpacing = 20;

        row.AddSupport(0, 3, "RECEIVED", organism.SupportMet, ValuesTop);
        if (organism.IsDraft)
            row.AddHealth(1, 3, "PROJECTED HEALTH", () => HasPhylum ? organism.totalProjectedHealth() : null, ValuesTop);
        else
            row.AddHealth(1, 3, "CURRENT HEALTH", () => organism.currentHealth, ValuesTop);
        row.AddSupport(2, 3, "OFFERED", organism.SupportOffered, ValuesTop);
        AddRemark(row, new(Margin, RemarkTop, row.Width - 2 * Margin, row.Height - RemarkTop - 7));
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
        const float IconSize = 20, Margin = 10;
        var pane = UIKit.addImage(frame.X, frame.Y, frame.Width, frame.Height, row.View);
        pane.KeepsAspect = false;
        pane.CornerRadius = 4;

        HealthIssue? issue = null;
        row.OnUpdate(() => issue = HealthIssue.FindLimitingFactor(organism));
        var icon = row.AddIcon(new(frame.X + Margin, frame.Y + (frame.Height - IconSize) / 2, IconSize, IconSize),
            () => Assets.Get<Sprite>(issue?.Icon ?? (HasPhylum ? "Icon_Checkmark_On" : Gene.PlainIcon)));

        row.OnUpdate(() =>
        {
            var color = GetRemarkColor();
            pane.Color = color.WithAlpha(0.16f);
            icon.Color = issue?.Tint(color) ?? color;
        });

        var textFrame = new Rect(
            frame.X + IconSize + 2 * Margin, frame.Y + 2, frame.Width - IconSize - 3 * Margin, frame.Height - 4);
        row.AddText(textFrame, 12, () => FormatRemark(issue), color: Color.White);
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

    void AddTolerance(StatsRow row, QVFacilityZone zone)
    {
        Node? view = null;
        (Vector2 Tolerance, double Value) shown = default;
        row.OnUpdate(() =>
        {
            var current = (Tolerance: organism.toleranceForZone(zone), Value: QVCurrentGame.valueForZone(zone));
            if (view != null && current == shown) return;

            shown = current;
            view?.DestroyNow();
            view = Node.View("ToleranceView", row.View);
            var frame = new Rect(0, 0, row.Width, row.Height);
            view.Add<QVToleranceView>().initWithFrameAndToleranceAndZone(frame, current.Tolerance, zone);
        });
    }

    /// <summary>
    /// Adds a modifier of the species' health, such as the effect of an event. If there is none, the row shows the effect of
    /// predation.
    /// </summary>
    void AddModifier(StatsRow row)
    {
        var width = row.Width - Indent - 10;
        row.AddText(new(Indent, 5, width, 17), 14, () => GetModifier(row).Name, color: Color.White);
        row.AddText(new(Indent, 23, width, 15), 12, () => FormatModifierEffect(GetModifier(row).Effect),
            color: UIKit.SecondaryTextColor);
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
        const float BarLeft = 100, BarThickness = 3, MarkerSize = 12, MaxHealth = 200;
        var middle = row.Height / 2;
        var barWidth = row.Width - BarLeft - 20;
        var bar = UIKit.addImage(BarLeft, middle - BarThickness / 2, barWidth, BarThickness, row.View);
        bar.Node.Name = "toleranceBar";
        bar.KeepsAspect = false;
        bar.CornerRadius = BarThickness / 2;
        bar.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.4f);
        AddMarker("CURRENT", middle - BarThickness / 2 - MarkerSize, () => organism.currentHealth, isBelow: false);
        AddMarker("PROJECTED", middle + BarThickness / 2, () => organism.totalProjectedHealth(), isBelow: true);

        void AddMarker(string name, float top, Func<double> health, bool isBelow)
        {
            row.AddText(new(10, top, BarLeft - 20, MarkerSize), 10, () => QVLocalization.stringForKey(name),
                Alignment.MiddleRight);

            var marker = row.AddIcon(new(0, isBelow ? top + MarkerSize : top, MarkerSize, MarkerSize),
                static () => Assets.Get<Sprite>("Bio_Indicator"));
            if (isBelow)
                marker.Node.LocalAngles = new(0, 0, 180); // rotates around the upper-left corner

            var description = row.AddText(new(0, top, 90, MarkerSize), 9, () => QVOrganism.stringForHealth(health()));
            row.OnUpdate(() =>
            {
                var fraction = (float)RKConstants.RKMinMax(0, health() / MaxHealth, 1);
                var x = BarLeft + barWidth * fraction;
                var color = Health.ColorOf(health());
                marker.Node.setLeft(isBelow ? x + MarkerSize / 2 : x - MarkerSize / 2);
                marker.Color = color;
                description.Color = color;

                // The description is on the side of the marker where there is more room.
                var isOnRight = fraction < 0.5f;
                description.Node.setLeft(isOnRight ? x + MarkerSize : x - MarkerSize - description.Node.width());
                description.Alignment = isOnRight ? Alignment.MiddleLeft : Alignment.MiddleRight;
            });
        }
    }

    /// <summary>
    /// Adds an effect of the species on the world, per minute. The row is dimmed if the effect is exactly 0, but not if it is
    /// small.
    /// </summary>
    /// <param name="text">The localization key of the text, which contains a placeholder for the amount.</param>
    static void AddEffect(StatsRow row, string icon, string text, Func<double> effect, Func<double, string>? format = null)
    {
        const float IconSize = 26;
        format ??= static amount => QVConstants.QVAddPlusIfNecessary(amount, 2);
        var image = row.AddIcon(new(Indent, (row.Height - IconSize) / 2, IconSize, IconSize), () => Assets.Get<Sprite>(icon));
        var label = row.AddText(new(74, 5, row.Width - 84, 34), 14, () => QVLocalization.stringForKey(text, format(effect())));
        row.OnUpdate(() =>
        {
            var opacity = effect() == 0 ? 0.5f : 1;
            image.Color = QVConstants.QVColorBlueGlow.WithAlpha(opacity);
            label.Color = Color.White.WithAlpha(opacity);
        });
    }

    void AddGene(StatsRow row)
    {
        var index = row.Path.row - 1;
        var picture = row.AddIcon(new(Indent, 5, 34, 34), () => QVOrganism.iconForGene(organism.geneAtIndex(index)));
        row.OnUpdate(() => picture.Color = GetIconColor(organism.geneAtIndex(index)));
        row.AddText(new(74, 5, row.Width - 84, 20), 14, () => GetGeneName(organism.geneAtIndex(index)), color: Color.White);
        row.AddText(new(74, 25, row.Width - 84, 13), 11, () => index switch
        {
            0 => QVLocalization.stringForKey("Kingdom"),
            1 => QVLocalization.stringForKey("Phylum"),
            _ => QVLocalization.stringForKey("Attribute %d", Numbers.Format(index - 1)),
        }, color: UIKit.SecondaryTextColor);
    }
}
