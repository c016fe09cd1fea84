namespace Verdanova.Game;

/// <summary>
/// The screen of the shop. The stars behind it are dimmed, because they would otherwise make the texts hard to read.
/// </summary>
sealed class ShopScene : GameScreen<VerdanovaShopPopup>
{
    public override void Prepare() => Starfield.Prepare();

    public override void Build()
    {
        base.Build();
        var canvas = Scenes.Find("Canvas")!;
        var shade = Node.View("Shade", canvas);
        shade.Box.Fill();
        shade.Add<Image>().Color = Color.FromBytes(8, 14, 24, 215);
        shade.MoveToBack();
        Starfield.Fill(canvas);
    }
}
