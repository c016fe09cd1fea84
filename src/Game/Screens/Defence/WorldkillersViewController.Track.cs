namespace Verdanova.Game;

// Shows the asteroid on its way from the left edge of the screen to the globe, and the rocket that flies to meet it.
public sealed partial class WorldkillersViewController
{
    const float RockSize = 44, ShipSize = 20, TrailHeight = 5;

    static readonly Color ember = Color.FromBytes(255, 150, 84);

    public Image meteor = null!, rocket = null!;

    Image trail = null!, way = null!;

    /// <summary>The x position of the globe's left edge, where the asteroid would hit.</summary>
    float WorldEdge => (0.5f + GlobeFraming.Offset.X) * Width - GlobeFraming.Radius * Screen.StageHeight * Width / Screen.Width;

    void AddTrack()
    {
        var middle = (0.5f - GlobeFraming.Offset.Y) * Height;
        var rock = Scaled(RockSize);
        var ship = Scaled(ShipSize);
        way = Add("Way_Ahead", 4, 0, QVConstants.QVColorBlueGlow.WithAlpha(0.6f));
        way.Style = ImageStyle.Tiled;
        trail = Add("Way_Behind", TrailHeight, 0, ember);
        meteor = Add("Icon_Meteor", rock, rock, Color.White);
        rocket = Add("Icon_Rocket", ship, ship, QVConstants.QVColorBlueGlow);

        Image Add(string sprite, float height, float width, Color color)
        {
            var image = UIKit.addImage(0, middle - height / 2, width, height, area);
            image.Sprite = Assets.Get<Sprite>(sprite);
            image.Color = color;
            image.KeepsAspect = false;
            image.IsHitTestVisible = false;
            return image;
        }
    }

    /// <summary>Moves the asteroid and the rocket toward each other, so that they meet when the mission ends.</summary>
    void PlaceOnTrack()
    {
        var world = QVCurrentGame;
        var start = meteor.Node.width();
        var front = start + (WorldEdge - start) * world.worldkillerTimer.PercentComplete();
        meteor.Node.setLeft(front - start);
        trail.Node.setWidth(front - start / 2);
        way.Node.setLeft(front);
        way.Node.setWidth(WorldEdge - front);
        var flight = WorldEdge - rocket.Node.width() - front;
        rocket.Node.setLeft(front + flight * (1 - world.worldkillerRescueTimer.PercentComplete()));
    }
}
