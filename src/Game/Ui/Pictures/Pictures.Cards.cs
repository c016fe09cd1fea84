using SkiaSharp;

namespace Verdanova.Game;

// The frames of the governors, and the packs of governor cards.
public static partial class Pictures
{
    /// <summary>Returns the color that represents a tier of governors. Rarer tiers have more precious colors.</summary>
    public static Color TierColor(QVGovernorTier tier) => tier switch
    {
        QVGovernorTier.Epic => gold,
        QVGovernorTier.Rare => violet,
        _ => lineColor,
    };

    static IEnumerable<Sprite> CreateCards()
    {
        for (QVGovernorTier tier = 0; tier < QVGovernorTier.Count; tier++)
        {
            var color = TierColor(tier);
            yield return new(78, 90, canvas => DrawGovernorFrame(canvas, color)) { Name = $"GovernorHex_{tier}" };
        }

        for (QVGovernorType type = 0; type < QVGovernorType.Count; type++)
        {
            var governor = type;
            yield return new(78, 90, canvas => DrawFramedGovernor(canvas, governor)) { Name = $"Governor_{(int)type}_Hex" };
        }

        for (var size = 1; size <= 3; size++)
        {
            var packSize = size;
            yield return new(90, 90, canvas => DrawCardPack(canvas, packSize)) { Name = $"GovernorPack_{size}" };
        }
    }

    static void DrawFramedGovernor(SKCanvas canvas, QVGovernorType type)
    {
        var (_, light) = GetGovernor(type);
        DrawGovernorFrame(canvas, light);
        DrawGovernorFace(canvas, type);
    }

    static void DrawGovernorFrame(SKCanvas canvas, Color style) =>
        DrawHexagon(canvas, Color.Lerp(darkColor, style, 0.5f), Color.Lerp(darkColor, style, 0.12f), style);

    /// <summary>Draws a pack of cards. The larger the pack, the rarer the card in front.</summary>
    static void DrawCardPack(SKCanvas canvas, int pack)
    {
        const string Card = "M-17 -27 Q-17 -31 -13 -31 H13 Q17 -31 17 -27 V27 Q17 31 13 31 H-13 Q-17 31 -17 27 Z",
            Sign = "M0 -17 L14.7 -8.5 V8.5 L0 17 L-14.7 8.5 V-8.5 Z";
        for (var i = 0; i <= pack; i++)
        {
            var style = TierColor((QVGovernorTier)Math.Max(0, i - 1));
            canvas.Save();
            canvas.Translate(45, 78);
            // A pack of two needs a wider angle. Otherwise, it would look like a bucket when it is small.
            canvas.RotateDegrees((i - pack / 2f) * (pack == 1 ? 30 : 16));
            canvas.Translate(0, -34);

            canvas.Fill(Card, Color.Lerp(darkColor, style, 0.45f), Color.Lerp(darkColor, style, 0.12f));
            canvas.Line(Card, 1, style, glow: 2);
            canvas.Line(Sign, 1, style);
            canvas.Restore();
        }
    }
}
