namespace Verdanova.Game;

/// <summary>A scene for a trailer. A dead Mars fills the picture, and comes to life while the camera zooms out.</summary>
public sealed class Trailer_FirstTrailerRemake : Component
{
    public Camera mainCamera = null!;

    protected override void OnStart()
    {
        mainCamera.Size = 0.35f;
        var sphere = Node.Add<WorldSphere>();
        sphere.Create(new("Mars", GameId: null) { Ice = 1.4 });
        sphere.Move(0, 0, 0);
        sphere.Rotate(0, 245, 0);
        sphere.Resize(1.5f);
        sphere.RotationSpeed = 12;
        sphere.shouldAnimate = true;
    }

    protected override void OnFrame() => mainCamera.Size = MathF.Min(1, mainCamera.Size + Time.Step * 0.019f);
}
