using SkiaSharp;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public sealed class CameraEffectTests : GameTest
{
    readonly Node camera;

    public CameraEffectTests()
    {
        Screen.Resize(64, 36);
        camera = new("Main Camera");
        camera.Add<Camera>().Size = 0.18f;
        // The left half of the picture is white.
        new Node("Picture").Add<StageSprite>()
            .Sprite = new Sprite(64, 36, static canvas => canvas.DrawRect(0, 0, 32, 36, new SKPaint { Color = SKColors.White }));
    }

    [Theory]
    [InlineData("", false)]
    [InlineData("No such shader", false)]
    [InlineData(DistortEffect.Shimmer, true)]
    public void The_distortion_effect_works_if_its_shader_compiles(string shader, bool isMoved)
    {
        var noise = new Texture(2, 2);
        noise.SetPixels([.. Enumerable.Repeat(new SKColor(255, 127, 0), 4)]); // shifts the whole picture to the left
        var countBefore = CountWhitePixels();
        var effect = camera.Add<DistortEffect>();
        effect.shader = shader;
        effect.NoiseTexture = noise;
        effect.DistortStrength = 0.25f;
        Assert.Equal(32, countBefore);
        Assert.Equal(isMoved ? 24 : 32, CountWhitePixels());

        int CountWhitePixels()
        {
            Step();
            using var picture = Host.TakeScreenshot();
            return Enumerable.Range(0, 64).Count(x => picture.GetPixel(x, 18).Red > 127);
        }
    }

    [Fact]
    public void Frustum_corners_match_the_corners_of_the_picture()
    {
        camera.Get<Camera>()!.FieldOfView = 90;
        camera.LocalAngles = new(0, 90, 0);
        var rays = camera.Add<RayMarchingCamera>();
        Host.TakeScreenshot().Dispose();
        for (var corner = 0; corner < 4; corner++)
        {
            var ray = rays.frustumCorners[corner];
            var position = camera.Get<Camera>()!.ToScreen(camera.Position + new System.Numerics.Vector3(ray.X, ray.Y, ray.Z));
            Assert.Equal((corner is 1 or 2 ? 64 : 0, corner > 1 ? 36 : 0), (MathF.Round(position.X), MathF.Round(position.Y)));
        }
    }
}
