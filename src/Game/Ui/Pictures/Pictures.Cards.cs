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
        _ => line,
    };

    static IEnumerable<Sprite> Cards() =>
    [
        .. Enum.GetValues<QVGovernorTier>()[..(int)QVGovernorTier.Count].Select(static tier =>
            new Sprite(78, 90, canvas => Frame(canvas, TierColor(tier))) { Name = $"GovernorHex_{tier}" }),
        .. Enum.GetValues<QVGovernorType>()[..(int)QVGovernorType.Count].Select(static type => new Sprite(78, 90, canvas =>
        {
            var (who, light) = Governor(type);
            Frame(canvas, light);
            PersonPainter.DrawFace(canvas, who, light);
        })
        { Name = $"Governor_{(int)type}_Hex" }),
        .. Enumerable.Range(1, 3).Select(static pack =>
            new Sprite(90, 90, canvas => Fan(canvas, pack)) { Name = $"GovernorPack_{pack}" }),
    ];

    static void Frame(SKCanvas canvas, Color metal) =>
        Hexagon(canvas, Color.Lerp(night, metal, 0.5f), Color.Lerp(night, metal, 0.12f), metal);

    /// <summary>Draws a pack of cards. The larger the pack, the rarer the card in front.</summary>
    static void Fan(SKCanvas canvas, int pack)
    {
        const string Card = "M-17 -27 Q-17 -31 -13 -31 H13 Q17 -31 17 -27 V27 Q17 31 13 31 H-13 Q-17 31 -17 27 Z",
            Sign = "M0 -17 L14.7 -8.5 V8.5 L0 17 L-14.7 8.5 V-8.5 Z";
        for (var i = 0; i <= pack; i++)
        {
            var metal = TierColor((QVGovernorTier)Math.Max(0, i - 1));
            canvas.Save();
            canvas.Translate(45, 78);
            // A pack of two needs a wider angle. Otherwise, it would look like a bucket when it is small.
            canvas.RotateDegrees((i - pack / 2f) * (pack == 1 ? 30 : 16));
            canvas.Translate(0, -34);
            canvas.Fill(Card, Color.Lerp(night, metal, 0.45f), Color.Lerp(night, metal, 0.12f));
            canvas.Line(Card, 1, metal, glow: 2);
            canvas.Line(Sign, 1, metal);
            canvas.Restore();
        }
    }
}
