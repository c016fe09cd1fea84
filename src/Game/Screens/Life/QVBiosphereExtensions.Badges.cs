namespace Verdanova.Game;

// Shows support as a number in a ring, which is blue for microorganisms, green for plants, and red for animals.
public static partial class QVBiosphereExtensions
{
    extension(QVBiosphere)
    {
        public static void addSupportLabel(float x, float y, float width, float height, QVOrganismTier tier, double value,
            Node parent) =>
            AddBadge(new(x, y, width, height), tier, value, parent);

        /// <summary>Adds the amounts of all three kinds of support side by side. Kinds without any support are dimmed.</summary>
        public static Node addSupportTrio(float x, float y, float width, float height, double microValue, double plantValue,
            double animalValue, Node parent)
        {
            const float Gap = 5, Nothing = 0.01f;
            var trio = Node.View("SupportTrio", parent);
            UIKit.setToRect(new(x, y, width, height), trio);
            var left = (width - 3 * height) / 2 - Gap;
            (QVOrganismTier, double)[] kinds =
            [
                (QVOrganismTier.Micro, microValue), (QVOrganismTier.Plant, plantValue), (QVOrganismTier.Herbivore, animalValue),
            ];

            foreach (var (tier, value) in kinds)
            {
                var badge = AddBadge(new(left, 0, height, height), tier, value, trio);
                if (value < Nothing)
                    UIKit.setOpacity(badge, 0.3f);
                left += height + Gap;
            }
            return trio;
        }
    }

    static Node AddBadge(Rect frame, QVOrganismTier tier, double value, Node parent)
    {
        const float Margin = 3.5f;
        var badge = UIKit.addImage(frame.X, frame.Y, frame.Width, frame.Height, parent);
        badge.Node.Name = "SupportLabel";
        badge.Sprite = Assets.Get<Sprite>("Bio_SupportCircle");
        badge.Color = tier switch
        {
            QVOrganismTier.Micro => Pictures.MicrobeColor,
            QVOrganismTier.Plant => Pictures.PlantColor,
            _ => Pictures.AnimalColor
        };

        var label = UIKit.AddText(badge.Node, new(Margin, Margin, frame.Width - 2 * Margin, frame.Height - 2 * Margin),
            FormatAmount(value), 12, color: badge.Color);
        label.Wraps = false;
        return badge.Node;
    }

    /// <summary>Formats an amount of support. Numbers below 10 have one decimal, unless it would be 0.</summary>
    static string FormatAmount(double value)
    {
        if (!(value > 0))
            value = 0; // for negative values and NaN
        var rounded = Math.Round(value, 1, MidpointRounding.ToEven);
        var isWhole = rounded == Math.Round(value, MidpointRounding.ToEven);
        return Numbers.Format(value, value < 10 && !isWhole ? 1 : 0);
    }
}
