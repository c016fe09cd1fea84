extern alias Icons;

using System.Numerics;
using Icons::Material.Icons;
using SkiaSharp;

namespace Verdanova.Game;

// Goods that the player can get, such as coins and packs, and links to social media.
public static partial class Pictures
{
    readonly record struct CurrencyStyle(Color Color, string Sign);

    const string CoinOutline = "M12 1.8 L20.8 6.9 V17.1 L12 22.2 L3.2 17.1 V6.9 Z";

    static CurrencyStyle Credits => new(gold, "M14.4 8.2 A4.6 4.6 0 1 0 14.4 15.8 M11.6 5.6 V7 M11.6 17 V18.4");
    static CurrencyStyle Points => new(violet, "M12 6.4 L16.2 12 L12 17.6 L7.8 12 Z M7.8 12 H16.2");
    static CurrencyStyle Hours => new(lineColor, "M7.6 8.2 L11.4 12 L7.6 15.8 M12.6 8.2 L16.4 12 L12.6 15.8");

    static CurrencyStyle Days => new(gold, "M7.4 8.2 H16.6 V16.8 H7.4 Z M7.4 11 H16.6 M10 6.8 V8.2 M14 6.8 V8.2");

    /// <summary>The number of items in each row of a honeycomb, by the total number of items.</summary>
    static readonly Dictionary<int, int[]> honeycombRows = new()
    {
        [1] = [1],
        [2] = [2],
        [3] = [1, 2],
        [4] = [1, 2, 1],
        [5] = [2, 1, 2],
        [6] = [1, 2, 3],
        [7] = [2, 3, 2],
        [8] = [3, 2, 3],
        [10] = [3, 4, 3],
        [12] = [3, 4, 5],
        [19] = [3, 4, 5, 4, 3],
    };

    static (string Name, MaterialIconKind Kind, Color Color)[] SocialMediaLinks =>
    [
        ("Connect_YouTube", MaterialIconKind.PlayOutline, Color.FromBytes(255, 142, 130)),
        ("Connect_Podcast", MaterialIconKind.Microphone, Color.FromBytes(255, 190, 92)),
        ("Connect_Twitch", MaterialIconKind.Broadcast, violet),
        ("Connect_Facebook", MaterialIconKind.ThumbUpOutline, lineColor),
        ("Connect_Instagram", MaterialIconKind.ImageOutline, Color.FromBytes(255, 158, 196)),
        ("Connect_Twitter", MaterialIconKind.MessageTextOutline, Color.FromBytes(140, 222, 255)),
        ("Connect_Discord", MaterialIconKind.ForumOutline, Color.FromBytes(160, 176, 255)),
        ("Connect_Reddit", MaterialIconKind.CommentQuestionOutline, Color.FromBytes(255, 170, 128)),
        ("Icon_CorinPellam", MaterialIconKind.AccountOutline, gold),
        ("Icon_MarenDunmore", MaterialIconKind.AccountOutline, Color.FromBytes(128, 232, 150)),
    ];

    static IEnumerable<Sprite> CreateGoods() =>
    [
        CreateCoin("Currency_Credits", Credits),
        CreateCoin("Currency_OP", Points),
        CreateCoin("Currency_FastForward", Hours),
        .. new[] { 1, 2, 3, 7, 10, 19 }.Select(static (count, tier) => CreateCoins($"OPTier_{tier}", count, Points)),
        .. new[] { 1, 3, 7, 10 }.SelectMany(static (count, tier) => new[]
        {
            CreateCoins($"CreditTier_{tier}", count, Credits),
            CreateCoins($"FFTier_{tier}", count, Hours),
        }),
        CreateParcel("oneYuan", lineColor),
        CreateParcel("threeyuan", violet),
        CreateCoins("Store_DailyOP", 7, Points, Points, Points, Days, Points, Points, Points),
        new(90, 90, DrawSignalTower) { Name = "Signal tower unlocked" },
        new(80, 80, DrawRibbon) { Name = "Store_Badge" },
        .. SocialMediaLinks.Select(static place => new Sprite(90, 90, canvas =>
        {
            DrawDisc(canvas, place.Color);
            canvas.Translate(23, 23);
            canvas.Scale(1.83f);
            canvas.Fill(MaterialIconDataProvider.GetData(place.Kind), Color.White, place.Color);
        })
        { Name = place.Name }),
    ];

    /// <summary>
    /// Arranges items in a honeycomb that fills a square with a side of 1. Returns their centers, and the width of each item.
    /// </summary>
    static (Vector2[] Centers, float Width) ArrangeInHoneycomb(int count)
    {
        const float Height = 1.155f, RowHeight = Height * 0.75f; // for hexagons with a width of 1
        var rows = honeycombRows[count];
        var width = 1f / MathF.Max(rows.Max(), Height + (rows.Length - 1) * RowHeight);
        var centers = new List<Vector2>();

        for (var row = 0; row < rows.Length; row++)
        {
            var y = 0.5f + (row - (rows.Length - 1) / 2f) * RowHeight * width;
            for (var i = 0; i < rows[row]; i++)
            {
                var x = 0.5f + (i - (rows[row] - 1) / 2f) * width;
                centers.Add(new(x, y));
            }
        }

        return ([.. centers], width);
    }

    static Sprite CreateCoin(string name, CurrencyStyle style) =>
        new(24, 24, canvas => DrawCoinFace(canvas, style, 1)) { Name = name };

    /// <param name="metals">The types of coins, which take turns.</param>
    static Sprite CreateCoins(string name, int count, params CurrencyStyle[] metals) => new(90, 90, canvas =>
    {
        var (places, width) = ArrangeInHoneycomb(count);
        var scale = MathF.Min(width * 90 / 19, 2.8f);
        for (var i = 0; i < count; i++)
            DrawCoin(canvas, metals[i % metals.Length], places[i].X * 90, places[i].Y * 90, scale);
    })
    { Name = name };

    static void DrawCoin(SKCanvas canvas, CurrencyStyle style, float x, float y, float scale)
    {
        canvas.Save();
        canvas.Translate(x - 12 * scale, y - 12 * scale);
        canvas.Scale(scale);
        canvas.Fill(CoinOutline, darkColor);
        DrawCoinFace(canvas, style, 2);
        canvas.Restore();
    }

    static void DrawCoinFace(SKCanvas canvas, CurrencyStyle style, float solidity)
    {
        canvas.Fill(CoinOutline, style.Color.WithAlpha(0.45f * solidity), style.Color.WithAlpha(0.12f * solidity));
        canvas.Line(CoinOutline, 1, style.Color);
        canvas.Line(style.Sign, 1.5f, Color.Lerp(style.Color, Color.White, 0.5f));
    }

    static void DrawDisc(SKCanvas canvas, Color color)
    {
        const string Circle = "M45 6 A39 39 0 1 1 44.9 6 Z";
        canvas.Fill(Circle, Color.Lerp(darkColor, color, 0.4f), Color.Lerp(darkColor, color, 0.1f));
        canvas.Line(Circle, 1.2f, color, glow: 4);
    }

    /// <summary>Creates a gift box with a bow.</summary>
    static Sprite CreateParcel(string name, Color paper) => new(90, 90, canvas =>
    {
        const string Lid = "M45 16 L75 33 L45 50 L15 33 Z";
        const string LeftSide = "M15 33 L45 50 V84 L15 67 Z";
        const string RightSide = "M75 33 L45 50 V84 L75 67 Z";
        const string Edges = "M45 16 L75 33 V67 L45 84 L15 67 V33 Z M15 33 L45 50 L75 33 M45 50 V84";
        const string Ribbons = "M30 24.5 L60 41.5 V75.5 M60 24.5 L30 41.5 V75.5";
        const string Bow = "M45 32 Q24 26 28 15 Q38 8 45 32 Q66 26 62 15 Q52 8 45 32";

        canvas.Fill(Lid, Color.Lerp(darkColor, paper, 0.75f), Color.Lerp(darkColor, paper, 0.6f));
        canvas.Fill(LeftSide, Color.Lerp(darkColor, paper, 0.5f), Color.Lerp(darkColor, paper, 0.3f));
        canvas.Fill(RightSide, Color.Lerp(darkColor, paper, 0.35f), Color.Lerp(darkColor, paper, 0.15f));
        canvas.Line(Edges, 0.8f, paper);
        canvas.Line(Ribbons, 4, gold);
        canvas.Line(Bow, 2.6f, gold, glow: 3);
    })
    { Name = name };

    /// <summary>Draws a radio tower on a hill, which sends out a signal.</summary>
    static void DrawSignalTower(SKCanvas canvas)
    {
        const string Hill = "M4 82 Q26 70 45 70 T86 82 Z";
        const string Tower = "M33 72 L43.5 30 H46.5 L57 72 M36 60 L54 60 M38.7 49 L51.3 49 M41 40 L49 40 " +
            "M36 60 L51.3 49 M38.7 49 L49 40 M54 60 L38.7 49 M51.3 49 L41 40";
        const string Antenna = "M45 30 V22";
        const string Lamp = "M45 20 L45.1 20";

        canvas.Fill(Hill, Color.Lerp(darkColor, lineColor, 0.35f), darkColor);
        canvas.Line(Tower, 1.4f, lineColor);
        canvas.Line(Antenna, 1.4f, lineColor);
        canvas.Line(Lamp, 6, gold, glow: 5);

        // Waves spread from the lamp to both sides. Each is an arc from 35° above the lamp to 35° below it.
        const float LampX = 45, LampY = 20;
        const float Cosine = 0.82f, Sine = 0.57f; // of 35°
        for (var wave = 1; wave <= 3; wave++)
        {
            var radius = 8 + wave * 8f;
            var light = gold.WithAlpha(1 - wave * 0.25f);
            var left = LampX - radius * Cosine;
            var right = LampX + radius * Cosine;
            var top = LampY - radius * Sine;
            var bottom = LampY + radius * Sine;
            var rightArc = FormattableString.Invariant($"M{right} {top} A{radius} {radius} 0 0 1 {right} {bottom}");
            var leftArc = FormattableString.Invariant($"M{left} {top} A{radius} {radius} 0 0 0 {left} {bottom}");
            canvas.Line(rightArc, 1.8f, light, glow: 3);
            canvas.Line(leftArc, 1.8f, light, glow: 3);
        }
    }

    /// <summary>Draws a ribbon that wraps around the right edge of a card. Its text is placed in the middle.</summary>
    static void DrawRibbon(SKCanvas canvas)
    {
        const string Band = "M0 29 H80 V51 H0 L4 40 Z";
        const string FoldBehindCard = "M74 51 H80 L74 56 Z";
        canvas.Fill(FoldBehindCard, darkColor);
        canvas.Fill(Band, Color.FromBytes(52, 100, 140), Color.FromBytes(24, 54, 84));
        canvas.Line(Band, 0.8f, lineColor);
    }
}
