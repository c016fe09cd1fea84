using System.Numerics;
using Verdanova.Engine;

namespace Verdanova.Game;

/// <summary>Shows what the engine can do.</summary>
sealed class Gallery : Scene
{
    public override void Build()
    {
        var canvas = new Node("Canvas");
        canvas.Add<Canvas>();
        var follower = Node.View("follower", canvas);
        follower.Box.PlaceFromTopLeft(340, 180, 40, 40);
        follower.Add<Image>().Color = Color.FromBytes(120, 200, 255);
        follower.Add<Follower>();
        var title = Node.View("title", canvas);
        title.Box.PlaceFromTopLeft(20, 20, 400, 40);
        title.Add<Label>().Text = "Verdanova";
    }

    /// <summary>Goes where the mouse is.</summary>
    sealed class Follower : Component
    {
        protected override void OnFrame() => Node.Position = new Vector3(Input.MousePosition, 0);
    }
}
