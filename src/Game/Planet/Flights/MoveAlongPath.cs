using System.Numerics;

namespace Verdanova.Game;

/// <summary>Flies a ship along the points of a path. The ship is destroyed when it arrives at the end.</summary>
public sealed class MoveAlongPath : Component
{
    public PathScript? pathToFollow;

    /// <summary>The index of the point that the ship is flying to.</summary>
    public int currentWayPointID;

    public int endpoint;

    /// <summary>The number that is added to <see cref="currentWayPointID"/> whenever the ship reaches a point.</summary>
    public int incramentPoint = 1;

    /// <summary>
    /// Whether the ship flies toward the world. A ship that comes from there is fast at first, and slows down near the viewer.
    /// </summary>
    public bool going = true;

    /// <summary>The length of the last section of the path, where a ship that comes from the world starts.</summary>
    public float comingFromDist;

    /// <summary>In units per second.</summary>
    public float speed = 0.6f;

    /// <summary>The distance at which a point counts as reached.</summary>
    public float reachDistance = 0.3f;

    public float rotationSpeed = 0.3f;

    /// <summary>The index of the point that the ship is flying to when it starts to accelerate.</summary>
    public int speedUpPoint = 2;

    public bool shouldSpeedUp;

    /// <summary>
    /// Whether this is the flight on the victory screen. Instead of accelerating, the ship then shrinks until it is lost among
    /// the stars.
    /// </summary>
    public bool victoryScean;

    /// <summary>Sets up a flight straight past the viewer, for a ship with a transmission.</summary>
    public void Setup()
    {
        currentWayPointID = 1;
        incramentPoint = 3;
        Node.Position = pathToFollow!.Node.Position;
        Node.WorldAngles = Vector3.Zero;
        endpoint = pathToFollow.path_objects.Count;
    }

    /// <summary>Sets up a flight from far away toward the viewer, for a ship with a transmission.</summary>
    public void SetUpReverse()
    {
        var points = pathToFollow!.path_objects;
        going = false;
        speed = 70;
        currentWayPointID = points.Count - 1;
        incramentPoint = -1;
        endpoint = -1;
        Node.Position = points[^1].Position;
        Node.WorldAngles = new(0, 180, 0);
        comingFromDist = Vector3.Distance(points[^1].Position, points[^2].Position);
        Log.Info($"distance {comingFromDist}");
    }

    /// <summary>Sets up the first flight to a new world, which comes from behind the camera and passes it.</summary>
    public void NewPlanetSetup()
    {
        speed = 2;
        reachDistance = 5;
        currentWayPointID = 2;
        speedUpPoint = 3;
        Node.Position = (Scenes.Find("TransmissionCam")?.Position ?? Vector3.Zero) + new Vector3(-4, -0.8f, -12);
        Node.WorldAngles = Vector3.Zero;
        endpoint = pathToFollow!.path_objects.Count;
    }

    public void VictorySetup()
    {
        speed = 1;
        currentWayPointID = 1;
        victoryScean = true;
        Node.Position = pathToFollow!.Node.Position;
        Node.WorldAngles = Vector3.Zero;
        endpoint = pathToFollow.path_objects.Count;
    }

    protected override void OnFrame()
    {
        if (!HasArrived)
        {
            UpdateSpeed();
            if (Vector3.Distance(Node.Position, Target) < reachDistance)
                currentWayPointID += incramentPoint;
        }
        if (HasArrived)
            Node.Destroy();
        else
            MoveToTarget();
    }

    void UpdateSpeed()
    {
        if (shouldSpeedUp)
            speed += Time.Step;
        else if (going)
            GoingToPlanetUpdate();
        else
            ComingFromPlanetUpdate();
    }

    void MoveToTarget()
    {
        var direction = Target - Node.Position;
        var fractionOfWay = Math.Min(1, speed * Time.Step / direction.Length());
        Node.Position += direction * fractionOfWay;
        if (direction != Vector3.Zero)
            Node.Rotation = Quaternion.Slerp(Node.Rotation, Flight.GetLookRotation(direction), Time.Step * rotationSpeed);
    }

    void GoingToPlanetUpdate()
    {
        if (currentWayPointID != speedUpPoint) return;

        if (victoryScean)
            Node.LocalScale *= 1 - Time.Step / 25;
        else
            shouldSpeedUp = true;
    }

    void ComingFromPlanetUpdate()
    {
        const float MinSpeed = 0.8f;
        if (speed > MinSpeed)
        {
            var remainingDistance = Vector3.Distance(Node.Position, pathToFollow!.path_objects[0].Position);
            speed = remainingDistance * 100 / comingFromDist - 2;
        }
        speed = MathF.Max(speed, MinSpeed);
    }

    Vector3 Target => pathToFollow!.path_objects[currentWayPointID].Position;

    bool HasArrived => currentWayPointID == endpoint || currentWayPointID < 0
        || currentWayPointID >= pathToFollow!.path_objects.Count;
}
