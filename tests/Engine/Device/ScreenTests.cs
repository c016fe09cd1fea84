using System.Numerics;

namespace Verdanova.Engine.Tests;

public sealed class ScreenTests : IDisposable
{
    readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    static (int, int, int, int) PictureArea => (Screen.Left, Screen.Top, Screen.Width, Screen.Height);

    [Theory]
    [InlineData(1024, 768, 0, 0, 1024, 768)]
    [InlineData(1366, 768, 0, 0, 1366, 768)]
    [InlineData(2400, 1080, 0, 0, 2400, 1080)]
    [InlineData(1000, 1000, 0, 125, 1000, 750)]
    [InlineData(3840, 1080, 720, 0, 2400, 1080)]
    public void The_picture_fills_windows_of_usual_proportions(int windowWidth, int windowHeight, int left, int top, int width,
        int height)
    {
        Screen.Resize(windowWidth, windowHeight);
        Assert.Equal((left, top, width, height), PictureArea);
    }

    /// <summary>An open scene keeps its aspect ratio, because parts of it would otherwise be cut off or out of reach.</summary>
    [Fact]
    public void An_open_scene_keeps_its_aspect_ratio()
    {
        Scenes.Add("Screen", () => new EmptyScene());
        host.Open("Screen");
        var canvas = Scenes.FindComponent<Canvas>()!;
        Screen.Resize(1280, 750); // a small difference goes unnoticed
        Assert.Equal(((0, 0, 1280, 750), 405), (PictureArea, canvas.Node.Box.Height));
        Assert.Equal(new Vector2(1280, 750), canvas.Node.Box.ToScreen(canvas.Node.Box.Size));

        Screen.Resize(1024, 768);
        Assert.Equal(((0, 96, 1024, 576), 405), (PictureArea, canvas.Node.Box.Height));

        Screen.Resize(2400, 1080);
        Assert.Equal(((240, 0, 1920, 1080), 405), (PictureArea, canvas.Node.Box.Height));

        host.Open("Screen");
        Assert.Equal(((0, 0, 2400, 1080), 324), (PictureArea, Scenes.FindComponent<Canvas>()!.Node.Box.Height));
    }

    sealed class EmptyScene : Scene
    {
        public override void Build() => new Node("Canvas").Add<Canvas>();
    }
}
