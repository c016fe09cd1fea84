using System.Numerics;

namespace Verdanova.Game;

// Builds the more complex rows, such as the summary and the health bar.
public sealed partial class OrganismTableViewController
{
    const float SummaryHeight = 165;

    /// <summary>Adds the name, genes, support, and health of the species, and a remark about its health.</summary>
    void AddSummary(StatsRow row)
    {
        const float Margin = 10, Picture = 44, Text = Margin + Picture + Margin, Figures = 66, Remark = 113;
        var picture = row.AddIcon(new(Margin, Margin, Picture, Picture), () => organism.icon());
        row.OnUpdate(() => picture.Color = ColorOf(organism.phylum));
        var width = row.Width - Text - Corner;
        row.AddText(new(Text, 7, width, 22), 18, () => Title, color: Color.White);
        row.AddText(new(Text, 29, width, 16), 11,
            () => string.Join(" - ", Enumerable.Range(2, 3).Select(index => NameOf(organism.geneAtIndex(index)))));
        row.AddText(new(Text, 45, width, 12), 9, organism.fullGeneString, color: UIKit.SecondaryTextColor.WithAlpha(0.7f))
            .LetterSpacing = 20;

        row.AddSupport(0, 3, "RECEIVED", organism.SupportMet, Figures);
        if (organism.IsDraft)
            row.AddHealth(1, 3, "PROJECTED HEALTH", () => HasPhylum ? organism.totalProjectedHealth() : null, Figures);
        else
            row.AddHealth(1, 3, "CURRENT HEALTH", () => organism.currentHealth, Figures);
        row.AddSupport(2, 3, "OFFERED", organism.SupportOffered, Figures);
        AddRemark(row, new(Margin, Remark, row.Width - 2 * Margin, row.Height - Remark - 7));
    }

    /// <summary>
    /// Adds a box that says what limits the health of the species and what would help, or that the species has everything it
    /// needs.
    /// </summary>
    void AddRemark(StatsRow row, Rect frame)
    {
        const float Icon = 20, Margin = 10;
        var pane = UIKit.addImage(frame.X, frame.Y, frame.Width, frame.Height, row.View);
        pane.KeepsAspect = false;
        pane.CornerRadius = 4;
        HealthIssue? ailment = null;
        row.OnUpdate(() => ailment = HealthIssue.FindLimitingFactor(organism));
        var icon = row.AddIcon(new(frame.X + Margin, frame.Y + (frame.Height - Icon) / 2, Icon, Icon),
            () => Assets.Get<Sprite>(ailment?.Icon ?? (HasPhylum ? "Icon_Checkmark_On" : Gene.PlainIcon)));
        row.OnUpdate(() =>
        {
            var color = !HasPhylum ? QVConstants.QVColorBlueGlow
                : Health.ColorOf(QVGame.Current.FindDangerTo(organism) == null ? organism.totalProjectedHealth() : 0);
            pane.Color = color.WithAlpha(0.16f);
            icon.Color = ailment?.Tint(color) ?? color;
        });
        row.AddText(new(frame.X + Icon + 2 * Margin, frame.Y + 2, frame.Width - Icon - 3 * Margin, frame.Height - 4), 12, () =>
            ailment != null ? QVLocalization.stringForKey("<b>%@.</b> %@", ailment.Name, ailment.Advice)
                : QVLocalization.stringForKey(HasPhylum ? "It has all that it needs" : "Choose a phylum first"), color: Color.White);
    }

    /// <summary>Whether the species already has a phylum. Until then, its needs and its health are unknown.</summary>
    bool HasPhylum => organism.phylum != QVOrganismGeneType.Empty;

    static string NameOf(QVOrganismGeneType gene) => QVLocalization.stringForKey(QVOrganism.infoForGeneType(gene).Name);

    /// <summary>
    /// Returns the tint for the icon of a gene: blue for the plain symbol, or white for pictures, which have colors of their own.
    /// </summary>
    internal static Color ColorOf(QVOrganismGeneType gene) =>
        QVOrganism.iconNameForGene(gene) == Gene.PlainIcon ? QVConstants.QVColorBlueGlow : Color.White;

    void AddTolerance(StatsRow row, QVFacilityZone zone)
    {
        Node? view = null;
        (Vector2, double, double) shown = default;
        row.OnUpdate(() =>
        {
            var now = (organism.toleranceForZone(zone), QVCurrentGame.valueForZone(zone), 0);
            if (view != null && now == shown) return;
            shown = now;
            view?.DestroyNow();
            view = Node.View("ToleranceView", row.View);
            view.Add<QVToleranceView>().initWithFrameAndToleranceAndZone(new(0, 0, row.Width, row.Height), now.Item1, zone);
        });
    }

    /// <summary>
    /// Adds a modifier of the species' health, such as the effect of an event. If there is none, the row shows the effect of
    /// predation.
    /// </summary>
    void AddModifier(StatsRow row)
    {
        row.AddText(new(Indent, 5, row.Width - Indent - 10, 17), 14, () => Modifier(row).Name, color: Color.White);
        row.AddText(new(Indent, 23, row.Width - Indent - 10, 15), 12, () => Modifier(row).Effect is var effect && effect == 0 ? ""
            : QVLocalization.stringForKey("%@%.0f%% health", effect < 0 ? "" : "+", Numbers.Format(effect * 100)),
                color: UIKit.SecondaryTextColor);
    }

    (string Name, double Effect) Modifier(StatsRow row)
    {
        if (organism.effects.effects.ElementAtOrDefault(row.Path.row - 1) is { } entry)
            return (QVLocalization.stringForKey(entry.ValueForKey("name")),
                entry.ValueForKey(Effect.Health.ToKey()).doubleValue());
        var predation = organism.predationPenalty();
        return (QVLocalization.stringForKey(predation > 0 ? "Underpredation" : predation < 0 ? "Overpredation" : "(none)"),
            predation);
    }

    /// <summary>
    /// Adds a scale from 0 to 200 percent. The current health is marked above it, and the projected health below it.
    /// </summary>
    void AddHealthBar(StatsRow row)
    {
        const float Left = 100, Line = 3, Mark = 12, Most = 200;
        var middle = row.Height / 2;
        var width = row.Width - Left - 20;
        var bar = UIKit.addImage(Left, middle - Line / 2, width, Line, row.View);
        bar.Node.Name = "toleranceBar";
        bar.KeepsAspect = false;
        bar.CornerRadius = Line / 2;
        bar.Color = QVConstants.QVColorBlueGlow.WithAlpha(0.4f);
        Add("CURRENT", middle - Line / 2 - Mark, () => organism.currentHealth, isTurned: false);
        Add("PROJECTED", middle + Line / 2, () => organism.totalProjectedHealth(), isTurned: true);

        void Add(string name, float top, Func<double> health, bool isTurned)
        {
            row.AddText(new(10, top, Left - 20, Mark), 10, () => QVLocalization.stringForKey(name), Alignment.MiddleRight);
            var mark = row.AddIcon(new(0, isTurned ? top + Mark : top, Mark, Mark),
                static () => Assets.Get<Sprite>("Bio_Indicator"));
            if (isTurned)
                mark.Node.LocalAngles = new(0, 0, 180); // rotates around the upper-left corner
            var word = row.AddText(new(0, top, 90, Mark), 9, () => QVOrganism.stringForHealth(health()));
            row.OnUpdate(() =>
            {
                var share = (float)RKConstants.RKMinMax(0, health() / Most, 1);
                var place = Left + width * share;
                mark.Node.setLeft(isTurned ? place + Mark / 2 : place - Mark / 2);
                mark.Color = word.Color = Health.ColorOf(health());
                word.Node.setLeft(share < 0.5f ? place + Mark : place - Mark - word.Node.width());
                word.Alignment = share < 0.5f ? Alignment.MiddleLeft : Alignment.MiddleRight;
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
        const float Icon = 26;
        var sign = row.AddIcon(new(Indent, (row.Height - Icon) / 2, Icon, Icon), () => Assets.Get<Sprite>(icon));
        var label = row.AddText(new(74, 5, row.Width - 84, 34), 14,
            () => QVLocalization.stringForKey(text, format?.Invoke(effect()) ?? QVConstants.QVAddPlusIfNecessary(effect(), 2)));
        row.OnUpdate(() =>
        {
            var light = effect() == 0 ? 0.5f : 1;
            (sign.Color, label.Color) = (QVConstants.QVColorBlueGlow.WithAlpha(light), Color.White.WithAlpha(light));
        });
    }

    void AddGene(StatsRow row)
    {
        var index = row.Path.row - 1;
        var picture = row.AddIcon(new(Indent, 5, 34, 34), () => QVOrganism.iconForGene(organism.geneAtIndex(index)));
        row.OnUpdate(() => picture.Color = ColorOf(organism.geneAtIndex(index)));
        row.AddText(new(74, 5, row.Width - 84, 20), 14, () => NameOf(organism.geneAtIndex(index)), color: Color.White);
        row.AddText(new(74, 25, row.Width - 84, 13), 11, () => index switch
        {
            0 => QVLocalization.stringForKey("Kingdom"),
            1 => QVLocalization.stringForKey("Phylum"),
            _ => QVLocalization.stringForKey("Attribute %d", Numbers.Format(index - 1)),
        }, color: UIKit.SecondaryTextColor);
    }
}
