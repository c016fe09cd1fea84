namespace Verdanova.Game;

/// <summary>A lamp that blinks on the mast of a town, even after the world has been flooded or frozen.</summary>
sealed class MastLamp : Component
{
    const float Period = 2.4f;

    Flare lamp = null!;

    protected override void OnStart()
    {
        Node.Position = VistaPainter.ToStage(Town.MastTop, distance: 30);
        lamp = Node.Add<Flare>();
        lamp.Tint = new(1, 0.22f, 0.12f);
        lamp.Size = 0.09f;
    }

    protected override void OnFrame()
    {
        var fraction = (float)(Time.SinceStart % Period) / Period;
        lamp.Brightness = MathF.Max(0, 1 - MathF.Abs(fraction - 0.2f) * 6);
    }
}
