using SkiaSharp;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Tests;

public sealed class CameraEffectTests : GameTest
{
    readonly Node eye;

    public CameraEffectTests()
    {
        Screen.Resize(64, 36);
        eye = new("Main Camera");
        eye.Add<Camera>().Size = 0.18f;
        // The left half of the picture is white.
        new Node("Picture").Add<StageSprite>()
            .Sprite = new Sprite(64, 36, static canvas => canvas.DrawRect(0, 0, 32, 36, new SKPaint { Color = SKColors.White }));
    }

    [Theory]
    [InlineData("", false)]
    [InlineData("No such shader", false)]
    [InlineData(DistortEffect.Shimmer, true)]
    public void Air_shimmers_if_the_machine_can_show_it(string shader, bool isMoved)
    {
        var noise = new Texture(2, 2);
        noise.SetPixels([.. Enumerable.Repeat(new SKColor(255, 127, 0), 4)]); // shifts the whole picture to the left
        var before = Row();
        var effect = eye.Add<DistortEffect>();
        effect.shader = shader;
        effect.NoiseTexture = noise;
        effect.DistortStrength = 0.25f;
        Assert.Equal(32, before);
        Assert.Equal(isMoved ? 24 : 32, Row());

        int Row()
        {
            Step();
            using var picture = Host.TakeScreenshot();
            return Enumerable.Range(0, 64).Count(x => picture.GetPixel(x, 18).Red > 127);
        }
    }

    [Fact]
    public void Rays_lead_to_the_corners_of_the_picture()
    {
        eye.Get<Camera>()!.FieldOfView = 90;
        eye.LocalAngles = new(0, 90, 0);
        var rays = eye.Add<RayMarchingCamera>();
        Host.TakeScreenshot().Dispose();
        for (var corner = 0; corner < 4; corner++)
        {
            var ray = rays.frustumCorners[corner];
            var position = eye.Get<Camera>()!.ToScreen(eye.Position + new System.Numerics.Vector3(ray.X, ray.Y, ray.Z));
            Assert.Equal((corner is 1 or 2 ? 64 : 0, corner > 1 ? 36 : 0), (MathF.Round(position.X), MathF.Round(position.Y)));
        }
    }
}
