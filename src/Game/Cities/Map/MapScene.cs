namespace Verdanova.Game;

/// <summary>A screen with a map. Only stars are behind it, because a globe behind a map would be confusing.</summary>
sealed class MapScene<T> : GameScreen<T> where T : Component, new()
{
    public override void Prepare() => Starfield.Prepare();

    public override void Build()
    {
        base.Build();
        Starfield.Fill(Scenes.Find("Canvas")!);
    }
}
