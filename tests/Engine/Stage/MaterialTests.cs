using System.Numerics;
using SkiaSharp;

namespace Verdanova.Engine.Tests;

public sealed class MaterialTests : IDisposable
{
    // Provides the size of the window, on which the resolution of textures depends.
    readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    /// <summary>Creates a texture of 2 by 2 pixels: red and green in the lower row, blue and white in the upper one.</summary>
    static Texture CreateQuarters()
    {
        var texture = new Texture(2, 2);
        texture.SetPixels([SKColors.Red, SKColors.Lime, SKColors.Blue, SKColors.White]);
        return texture;
    }

    static SKBitmap Draw(Material material, int width = 6, int height = 6)
    {
        var bitmap = new SKBitmap(width, height);
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { Shader = material.ToShader(new Vector2(width, height)) };
        canvas.DrawRect(0, 0, width, height, paint);
        return bitmap;
    }

    [Fact]
    public void Textures_are_upright_and_can_be_offset()
    {
        Shaders.Add("Test.Picture", "uniform shader Texture; half4 paint(Surface s) { return Texture.eval(s.uv); }");
        var material = new Material("Test.Picture") { Texture = CreateQuarters() };
        using var picture = Draw(material);
        Assert.Equal(SKColors.Red, picture.GetPixel(1, 4));
        Assert.Equal(SKColors.White, picture.GetPixel(4, 1));

        material.SetOffset("Texture", new Vector2(0.5f, 0));
        using var moved = Draw(material);
        Assert.Equal(SKColors.Lime, moved.GetPixel(1, 4));

        material.Texture![1, 0] = SKColors.Black;
        using var changed = Draw(material);
        Assert.Equal(SKColors.Black, changed.GetPixel(1, 4));
    }

    [Fact]
    public void A_baked_texture_uses_the_values_of_its_material()
    {
        Shaders.Add("Test.Layer", "uniform half4 Tint; half4 paint(Surface s) { return Tint * half(s.uv.x); }");
        Shaders.Add("Test.Layered", "uniform shader Under; half4 paint(Surface s) { return Under.eval(float2(1, 0)); }",
            new BakedTexture("Under", "Test.Layer"));
        var material = new Material("Test.Layered");
        material.Set("Tint", new Color(0, 1, 0));
        using var picture = Draw(material);
        Assert.Equal(SKColors.Lime, picture.GetPixel(2, 2));

        material.Set("Tint", new Color(0, 0, 1));
        using var changed = Draw(material);
        Assert.Equal(SKColors.Blue, changed.GetPixel(2, 2));
    }

    [Fact]
    public void A_baked_texture_can_use_another_baked_texture()
    {
        Shaders.Add("Test.Ground", "uniform shader Texture; half4 paint(Surface s) { return Texture.eval(s.uv); }");
        Shaders.Add("Test.Map", "uniform shader Ground; half4 paint(Surface s) { return Ground.eval(s.uv); }",
            new BakedTexture("Ground", "Test.Ground"));
        Shaders.Add("Test.Painted", "uniform shader Map; half4 paint(Surface s) { return Map.eval(s.uv); }",
            new BakedTexture("Map", "Test.Map"));
        using var picture = Draw(new Material("Test.Painted") { Texture = CreateQuarters() });
        Assert.Equal(SKColors.Red, picture.GetPixel(1, 4));
    }

    /// <summary>
    /// Views can share a material. If one of them releases the textures that were drawn for it,
    /// they are drawn again for the others.
    /// </summary>
    [Fact]
    public void Baked_textures_are_drawn_again_if_another_view_still_needs_them()
    {
        Shaders.Add("Test.Ground", "uniform shader Texture; half4 paint(Surface s) { return Texture.eval(s.uv); }");
        Shaders.Add("Test.Wide", "uniform shader Ground; half4 paint(Surface s) { return Ground.eval(s.uv); }",
            new BakedTexture("Ground", "Test.Ground"));
        var material = new Material("Test.Wide") { Texture = CreateQuarters() };
        var canvas = new Node("Canvas");
        canvas.Add<Canvas>();
        var first = AddView();
        var second = AddView();
        Assert.Equal(SKColors.Red, GetColor());

        first.DestroyNow();
        Assert.Equal(SKColors.Red, GetColor());

        second.Get<Image>()!.Material = null;
        Assert.Equal(SKColors.White, GetColor());

        // The view is so wide that its layer is drawn in advance even without a graphics processor.
        Node AddView()
        {
            var view = Node.View("view", canvas);
            view.Box.SizeDelta = canvas.Box.Size;
            view.Add<Image>().Material = material;
            return view;
        }

        SKColor GetColor()
        {
            using var picture = host.TakeScreenshot();
            return picture.GetPixel(320, 540);
        }
    }

    [Fact]
    public void A_copied_material_is_independent_and_unknown_values_are_empty()
    {
        var material = new Material("Test.Any");
        material.Set("Level", 0.25f);
        material.Texture = CreateQuarters();
        var copy = material.Copy();
        material.Set("Level", 1);
        copy.Set("Depth", 3);

        Assert.Equal(0.25f, copy.GetNumber("Level"));
        Assert.Same(material.Texture, copy.Texture);
        Assert.Equal(0, material.GetNumber("Depth"));
        Assert.Equal(0, copy.GetNumber("Unknown"));
        Assert.Null(copy.GetTexture("Unknown"));
    }
}
