namespace Verdanova.Game;

// Shows the asteroid on its way from the left edge of the screen to the globe, and the rocket that flies to meet it.
public sealed partial class WorldkillersViewController
{
    static readonly Color emberColor = Color.FromBytes(255, 150, 84);

    /// <summary>The asteroid.</summary>
    public Image meteor = null!;

    public Image rocket = null!;

    /// <summary>The trail behind the asteroid, and the dashed line ahead of it.</summary>
    Image traveledPath = null!, remainingPath = null!;

    /// <summary>The x position of the globe's left edge, where the asteroid would hit.</summary>
    float WorldEdge
    {
        get
        {
            var center = (0.5f + GlobeFraming.Offset.X) * Width;
            var radiusInPixels = GlobeFraming.Radius * Screen.StageHeight;
            var radius = radiusInPixels * Width / Screen.Width;
            return center - radius;
        }
    }

    /// <summary>
    /// Adds the asteroid, the rocket, and the paths. <see cref="UpdateTrack"/> sets their horizontal positions.
    /// </summary>
    void AddTrack()
    {
        const float AsteroidSize = 44, RocketSize = 20, RemainingPathHeight = 4, TraveledPathHeight = 5;
        var middle = (0.5f - GlobeFraming.Offset.Y) * Height;

        remainingPath = AddPath("Way_Ahead", RemainingPathHeight, QVConstants.QVColorBlueGlow.WithAlpha(0.6f));
        remainingPath.Style = ImageStyle.Tiled;
        traveledPath = AddPath("Way_Behind", TraveledPathHeight, emberColor);
        meteor = AddImage("Icon_Meteor", Scale(AsteroidSize), Scale(AsteroidSize), Color.White);
        rocket = AddImage("Icon_Rocket", Scale(RocketSize), Scale(RocketSize), QVConstants.QVColorBlueGlow);

        Image AddPath(string sprite, float height, Color color) => AddImage(sprite, width: 0, height, color);

        Image AddImage(string sprite, float width, float height, Color color)
        {
            var image = UIKit.addImage(0, middle - height / 2, width, height, area);
            image.Sprite = Assets.Get<Sprite>(sprite);
            image.Color = color;
            image.KeepsAspect = false;
            image.IsHitTestVisible = false;
            return image;
        }
    }

    /// <summary>Shows the parts of the track that exist in a state of the defense.</summary>
    void ShowTrack(DefenseState state)
    {
        var isAsteroidComing = state != DefenseState.Over;
        meteor.Node.Active = isAsteroidComing;
        traveledPath.Node.Active = isAsteroidComing;
        remainingPath.Node.Active = isAsteroidComing;
        rocket.Node.Active = state == DefenseState.InProgress;
    }

    /// <summary>Moves the asteroid and the rocket toward each other, so that they meet when the mission ends.</summary>
    void UpdateTrack()
    {
        var world = QVCurrentGame;

        // The front of the asteroid starts one width from the left edge of the screen, so that the asteroid is always in view.
        var asteroidWidth = meteor.Node.width();
        var asteroidPathLength = WorldEdge - asteroidWidth;
        var asteroidProgress = world.worldkillerTimer.GetProgress();
        var asteroidFront = asteroidWidth + asteroidPathLength * asteroidProgress;
        meteor.Node.setLeft(asteroidFront - asteroidWidth);
        traveledPath.Node.setWidth(asteroidFront - asteroidWidth / 2); // ends in the middle of the asteroid
        remainingPath.Node.setLeft(asteroidFront);
        remainingPath.Node.setWidth(WorldEdge - asteroidFront);

        var rocketPathLength = WorldEdge - rocket.Node.width() - asteroidFront;
        var remainingMission = 1 - world.worldkillerRescueTimer.GetProgress();
        rocket.Node.setLeft(asteroidFront + rocketPathLength * remainingMission);
    }
}
