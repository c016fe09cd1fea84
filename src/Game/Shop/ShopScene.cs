namespace Verdanova.Game;

/// <summary>The shop, with its lights down: the stars outside mustn't shine between the lines.</summary>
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
