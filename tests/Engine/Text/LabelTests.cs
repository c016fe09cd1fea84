using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine.Tests;

public sealed class LabelTests : IDisposable
{
    const string LongText = "Your colony on Mars has grown to 12,500 people. Build a farm before the food runs out.";

    // At this size, one unit is one pixel.
    readonly HeadlessHost host = new(720, 405);
    readonly Node canvas = new Node("Canvas").Add<Canvas>().Node;

    public void Dispose() => host.Dispose();

    [Fact]
    public void Text_is_placed_by_its_alignment()
    {
        var label = AddLabel("HEH\nH", 100, 50, 200, 150);
        label.Size = 20;
        for (var i = 0; i < 9; i++)
        {
            label.Alignment = (Alignment)i;
            var ink = GetInkBounds();
            // Capital letters take up six tenths of the line height and are centered in it.
            var column = i % 3;
            var row = i / 3;
            AssertNear(100 + (200 - ink.Width) * column / 2, ink.Left, 2);
            AssertNear(50 + 5 + (150 - 48) * row / 2, ink.Top, 1.5f);
            AssertNear(50 + 5 + (150 - 48) * row / 2 + 24 + 14, ink.Bottom, 1.5f);
        }
    }

    [Theory]
    [InlineData("火星殖民地的人口已增长")]
    [InlineData("火星に都市を築きます！")]
    public void The_last_character_of_a_fitted_text_isnt_alone_on_its_line(string text)
    {
        var label = AddLabel(text, 0, 0, 101, 60);
        label.BestFit = true;
        label.BestFitMin = 5;
        label.BestFitMax = 10; // ten characters per line at the largest size
        var last = text.TrimEnd('！').Length - 1;
        Assert.Equal(label.GetCaretRect(last).Y, label.GetCaretRect(last - 1).Y);
        Assert.InRange(label.FittedSize, 8, 9.5f);
    }

    [Theory]
    [InlineData("Hurry Construction", 120, 30, 0, 300)]
    [InlineData("Nahrungsmittelproduktion erhöhen", 100, 40, 0, 300)]
    [InlineData("<size=200>1,234,567</size> credits", 100, 20, 0, 300)]
    [InlineData(LongText, 200, 60, 0, 300)]
    [InlineData("火星殖民地的人口已增长到12,500人。", 90, 50, 0, 300)]
    [InlineData("OK", 100, 100, 10, 18)]
    public void The_best_fit_is_the_largest_size_that_fits(string text, float width, float height, float min, float max)
    {
        var label = AddLabel(text, 0, 0, width, height);
        label.BestFit = true;
        label.BestFitMin = min;
        label.BestFitMax = max;
        var best = label.FittedSize;
        Assert.True(Fits(best));
        Assert.True(best == max || !Fits(best + 0.5f));

        bool Fits(float size)
        {
            var plain = AddLabel(text.Replace("<size=200>", "").Replace("</size>", ""), 0, 0, width, height);
            var isAWordTooWide = false;
            plain.Size = size;
            foreach (var word in plain.Text.Split(' '))
            {
                var single = AddLabel(word, 0, 0, width, height);
                single.Size = size;
                isAWordTooWide |= word.All(char.IsAscii) && single.PreferredWidth > width;
            }
            return !isAWordTooWide && plain.PreferredHeight <= height;
        }
    }

    [Fact]
    public void The_preferred_size_matches_the_text()
    {
        var label = AddLabel(LongText, 0, 0, 150, 400);
        var height = label.PreferredHeight;
        var lines = label.LineCount;
        Assert.Equal(lines * label.Size * 1.2f, height, 0.01f);
        Assert.InRange(lines, 4, 6);

        label.Node.Box.SizeDelta = new Vector2(label.PreferredWidth, 20);
        Assert.Equal(1, label.LineCount);
        label.Text = "a\n\nb\n";
        Assert.Equal(4, label.LineCount);
        label.Text = "";
        Assert.Equal((0, Vector2.Zero), (label.LineCount, new Vector2(label.PreferredWidth, label.PreferredHeight)));
    }

    [Fact]
    public void Text_that_doesnt_fit_ends_in_an_ellipsis()
    {
        var label = AddLabel(LongText, 10, 10, 150, 40);
        Assert.True(GetInkBounds().Bottom > 60);
        label.CutsOffOverflow = true;
        Assert.Equal(2, label.LineCount);
        Assert.True(new SKRectI(10, 10, 160, 50).Contains(GetInkBounds()));
        label.Wraps = false;
        Assert.Equal(1, label.LineCount);
        Assert.InRange(GetInkBounds().Right, 145, 160);
    }

    [Theory]
    [InlineData(LongText, true, 0)]
    [InlineData(LongText, false, 25)]
    [InlineData("two\n\nlines and\n", true, 0)]
    [InlineData("e\u0301 👍🏽 設定 ffi", true, 10)]
    [InlineData("abcdefghijklmnopqrstuvwxyzabcdefghijklmnopqrstuvwxyz", true, 0)]
    public void Every_character_is_found_where_its_caret_is(string text, bool wraps, float spacing)
    {
        var label = AddLabel(text, 0, 0, 150, 200);
        label.Wraps = wraps;
        label.LetterSpacing = spacing;
        label.Alignment = Alignment.MiddleCenter;
        for (var i = 0; i <= text.Length; i++)
        {
            var caret = label.GetCaretRect(i);
            var found = label.GetCaretIndexAt(new Vector2(caret.X, caret.Center.Y));
            // All parts of a character, such as accents, share a caret position.
            Assert.True(found == i || label.GetCaretRect(found) == caret, $"{i} was found as {found}");
        }

        var selection = new List<Rect>();
        label.GetSelectionRects(0, text.Length, selection);
        Assert.InRange(selection.Count, 1, label.LineCount);
        Assert.All(selection, line => Assert.True(line.Width > 0));

        label.GetSelectionRects(2, 2, selection);
        Assert.Empty(selection);
    }

    [Fact]
    public void Links_are_found_under_the_pointer()
    {
        var label = AddLabel("Read <link=https://a.b><b>all\nof it</b></link> now", 0, 0, 200, 40);
        Assert.Equal([null, "https://a.b", "https://a.b", null, null], new[] { 2, 6, 10, 17, 30 }.Select(index =>
        {
            var caret = label.GetCaretRect(index);
            return label.GetLinkAt(new Vector2(caret.X + 2, caret.Center.Y));
        }));
    }

    [Fact]
    public void Setting_the_same_text_again_allocates_nothing()
    {
        var label = AddLabel(LongText, 0, 0, 150, 200);
        label.Shadow = new Shadow(1, -1);
        host.Step();
        using var bitmap = new SKBitmap(200, 200);
        using var surface = new SKCanvas(bitmap);
        for (var i = 0; i < 3; i++)
            Paint(i);

        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
            Paint(i);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        Assert.False(canvas.NeedsLayout);

        void Paint(int i)
        {
            label.Text = LongText;
            label.Size = 14;
            label.Color = new Color(1, i / 100f, 0);
            label.Paint(surface, label.Node.Box.Size, 1);
        }
    }

    [Fact]
    public void Missing_fonts_are_logged_once_and_replaced()
    {
        using var log = new LogRecorder();
        var first = AddLabel("Text", 0, 0, 100, 20);
        var second = AddLabel("Text", 0, 0, 100, 20);
        var known = AddLabel("Text", 0, 0, 100, 20);
        first.Font = second.Font = "Nowhere-Light";
        Assert.Equal(known.PreferredWidth, first.PreferredWidth);
        Assert.Equal(known.PreferredWidth, second.PreferredWidth);
        Assert.Contains("Nowhere-Light", Assert.Single(log.Lines));
    }

    [Theory]
    [InlineData("Größe, ça, è, ção, ¡señal!, Gökyüzü İşığı, Население")]
    [InlineData("軌道エレベーター、建設")]
    [InlineData("우주 엘리베이터")]
    [InlineData("太空电梯，繁體中文")]
    public void Every_font_has_the_letters_of_every_language(string text)
    {
        foreach (var name in new[]
        {
            "Montserrat-Thin", "Montserrat-Light", "Montserrat-Regular", "FiraCode-Light", Fonts.BuiltIn,
        })
        {
            var face = Fonts.GetFace(name, bold: false, italic: false);
            Assert.All(Enumerable.Range(0, text.Length),
                i => Assert.True(text[i] == ' ' || face.GetFaceFor(text, i, null).HasGlyph(text[i]), $"{name}: {text[i]}"));
        }
    }

    [Fact]
    public void The_shapes_of_Chinese_characters_depend_on_the_language()
    {
        AddLabel("直骨次", 0, 0, 300, 100).Size = 60;
        var shapes = new HashSet<string>();
        foreach (var language in new[] { "ja", "zh-Hans", "zh-Hant" })
        {
            Fonts.Language = language;
            using var picture = host.TakeScreenshot();
            shapes.Add(Convert.ToHexString(System.Security.Cryptography.SHA1.HashData(picture.GetPixelSpan())));
        }
        Assert.Equal(3, shapes.Count);
    }

    Label AddLabel(string text, float x, float y, float width, float height)
    {
        var view = Node.View("label", canvas);
        view.Box.PlaceFromTopLeft(x, y, width, height);
        var label = view.Add<Label>();
        label.Text = text;
        return label;
    }

    /// <summary>Returns the bounds of everything in the picture that isn't black.</summary>
    SKRectI GetInkBounds()
    {
        using var picture = host.TakeScreenshot();
        var ink = SKRectI.Empty;
        for (var y = 0; y < picture.Height; y++)
        {
            for (var x = 0; x < picture.Width; x++)
            {
                if (picture.GetPixel(x, y).Red > 100)
                    ink = ink.IsEmpty ? SKRectI.Create(x, y, 1, 1) : SKRectI.Union(ink, SKRectI.Create(x, y, 1, 1));
            }
        }
        return ink;
    }

    static void AssertNear(float expected, float actual, float tolerance) =>
        Assert.True(Math.Abs(expected - actual) <= tolerance, $"expected {expected}, got {actual}");
}
