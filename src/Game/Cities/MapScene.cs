namespace Verdanova.Game;

/// <summary>The screens with a map, before the stars alone: a globe behind a map would only confuse.</summary>
sealed class MapScene<T> : GameScreen<T> where T : Component, new()
{
    public override void Prepare() => Starfield.Prepare();

    public override void Build()
    {
        base.Build();
        var sky = Node.View("Background", Scenes.Find("Canvas")).Add<Image>();
        sky.Sprite = Assets.Get<Sprite>("Background Image");
        sky.Node.Box.Fill();
        sky.Node.MoveToBack();
    }
}
