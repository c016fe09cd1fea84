namespace Verdanova.Game;

// Shows the asteroid on its way from the left edge of the screen to the globe, and the rocket that flies to meet it.
public sealed partial class WorldkillersViewController
{
    const float RockSize = 44, ShipSize = 20, TrailHeight = 5;

    static readonly Color emberColor = Color.FromBytes(255, 150, 84);

    public Image meteor = null!, rocket = null!;

    Image traveledPath = null!, remainingPath = null!;

    /// <summary>The x position of the globe's left edge, where the asteroid would hit.</summary>
    float WorldEdge
    {
        get
        {
            var center = (0.5f + GlobeFraming.Offset.X) * Width;
            var radius = GlobeFraming.Radius * Screen.StageHeight * Width / Screen.Width;
            return center - radius;
        }
    }

    void AddTrack()
    {
        var middle = (0.5f - GlobeFraming.Offset.Y) * Height;
        var rock = Scale(RockSize);
        var ship = Scale(ShipSize);
        remainingPath = Add("Way_Ahead", 4, 0, QVConstants.QVColorBlueGlow.WithAlpha(0.6f));
        remainingPath.Style = ImageStyle.Tiled;
        traveledPath = Add("Way_Behind", TrailHeight, 0, emberColor);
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
    void UpdateTrack()
    {
        var world = QVCurrentGame;
        var meteorWidth = meteor.Node.width();
        var meteorFront = meteorWidth + (WorldEdge - meteorWidth) * world.worldkillerTimer.PercentComplete();
        meteor.Node.setLeft(meteorFront - meteorWidth);
        traveledPath.Node.setWidth(meteorFront - meteorWidth / 2);
        remainingPath.Node.setLeft(meteorFront);
        remainingPath.Node.setWidth(WorldEdge - meteorFront);

        var rocketPathLength = WorldEdge - rocket.Node.width() - meteorFront;
        var remainingMission = 1 - world.worldkillerRescueTimer.PercentComplete();
        rocket.Node.setLeft(meteorFront + rocketPathLength * remainingMission);
    }
}
