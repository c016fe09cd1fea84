namespace Verdanova.Game;

/// <summary>The screens of a place, before the stars.</summary>
sealed class CityScene<T> : GameScreen<T> where T : Component, new()
{
    public override void Prepare() => Assets.Get<Sprite>("Background Image");

    public override void Build()
    {
        base.Build();
        var sky = Node.View("Background", Scenes.Find("Canvas")).Add<Image>();
        sky.Sprite = Assets.Get<Sprite>("Background Image");
        sky.Node.Box.Fill();
        sky.Node.MoveToBack();
    }
}
