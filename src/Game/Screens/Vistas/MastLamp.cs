namespace Verdanova.Game;

/// <summary>A lamp that blinks on the mast of a town, even after the world has been flooded or frozen.</summary>
sealed class MastLamp : Component
{
    /// <summary>The time between two flashes, in seconds.</summary>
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
        const float FlashTime = 0.2f; // as a fraction of the period
        var time = (float)(Time.SinceStart % Period) / Period;
        lamp.Brightness = MathF.Max(0, 1 - MathF.Abs(time - FlashTime) * 6);
    }
}
