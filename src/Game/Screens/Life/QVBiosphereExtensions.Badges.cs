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
            const float Gap = 5, SmallestSupport = 0.01f;
            var row = Node.View("SupportTrio", parent);
            UIKit.setToRect(new(x, y, width, height), row);
            (QVOrganismTier, double)[] kinds =
            [
                (QVOrganismTier.Micro, microValue), (QVOrganismTier.Plant, plantValue), (QVOrganismTier.Herbivore, animalValue),
            ];

            var badgeSize = height;
            var left = (width - 3 * badgeSize) / 2 - Gap; // centers three badges with two gaps between them
            foreach (var (tier, value) in kinds)
            {
                var badge = AddBadge(new(left, 0, badgeSize, badgeSize), tier, value, row);
                if (value < SmallestSupport)
                    UIKit.setOpacity(badge, 0.3f);
                left += badgeSize + Gap;
            }
            return row;
        }
    }

    static Node AddBadge(Rect frame, QVOrganismTier tier, double value, Node parent)
    {
        const float TextMargin = 3.5f;
        var badge = UIKit.addImage(frame.X, frame.Y, frame.Width, frame.Height, parent);
        badge.Node.Name = "SupportLabel";
        badge.Sprite = Assets.Get<Sprite>("Bio_SupportCircle");
        badge.Color = tier switch
        {
            QVOrganismTier.Micro => Pictures.MicrobeColor,
            QVOrganismTier.Plant => Pictures.PlantColor,
            _ => Pictures.AnimalColor
        };

        var textFrame = new Rect(TextMargin, TextMargin, frame.Width - 2 * TextMargin, frame.Height - 2 * TextMargin);
        var label = UIKit.AddText(badge.Node, textFrame, FormatAmount(value), 12, color: badge.Color);
        label.Wraps = false;
        return badge.Node;
    }

    /// <summary>Formats an amount of support. Numbers below 10 have one decimal, unless it would be 0.</summary>
    static string FormatAmount(double value)
    {
        var amount = value > 0 ? value : 0; // also turns NaN into 0
        var withOneDecimal = Math.Round(amount, 1, MidpointRounding.ToEven);
        var withoutDecimals = Math.Round(amount, MidpointRounding.ToEven);
        var needsDecimal = amount < 10 && withOneDecimal != withoutDecimals;
        return Numbers.Format(amount, digits: needsDecimal ? 1 : 0);
    }
}
