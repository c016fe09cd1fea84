namespace Verdanova.Game;

/// <summary>The screens with a map, before the stars alone: a globe behind a map would only confuse.</summary>
sealed class MapScene<T> : GameScreen<T> where T : Component, new()
{
    public override void Prepare() => Starfield.Prepare();

    public override void Build()
    {
        base.Build();
        Starfield.Fill(Scenes.Find("Canvas")!);
    }
}
