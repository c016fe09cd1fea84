using System.Numerics;

namespace Verdanova.Game;

/// <summary>Flies a ship from point to point of a path. At its end the ship is gone.</summary>
public sealed class MoveAlongPath : Component
{
    public PathScript? pathToFollow;

    /// <summary>The point that it steers at.</summary>
    public int currentWayPointID;

    public int endpoint;

    /// <summary>Added for each point that is reached.</summary>
    public int incramentPoint = 1;

    /// <summary>Towards the world. Otherwise it comes from there, and is slow only near the viewer.</summary>
    public bool going = true;

    /// <summary>How long the last leg of the path is.</summary>
    public float comingFromDist;

    /// <summary>In units a second.</summary>
    public float speed = 0.6f;

    /// <summary>How near to a point is near enough.</summary>
    public float reachDistance = 0.3f;

    public float rotationSpeed = 0.3f;

    /// <summary>Steering at this point, it begins to accelerate.</summary>
    public int speedUpPoint = 2;

    public bool shouldSpeedUp;

    /// <summary>It leaves a world that is won: instead of accelerating it gets lost among the stars.</summary>
    public bool victoryScean;

    /// <summary>Straight past the viewer, with something to tell.</summary>
    public void Setup()
    {
        (currentWayPointID, incramentPoint) = (1, 3);
        Node.Position = pathToFollow!.Node.Position;
        Node.WorldAngles = Vector3.Zero;
        endpoint = pathToFollow.path_objects.Count;
    }

    /// <summary>The same from far away.</summary>
    public void SetUpReverse()
    {
        var points = pathToFollow!.path_objects;
        (going, speed, currentWayPointID, incramentPoint, endpoint) = (false, 70, points.Count - 1, -1, -1);
        Node.Position = points[^1].Position;
        Node.WorldAngles = new(0, 180, 0);
        comingFromDist = Vector3.Distance(points[^1].Position, points[^2].Position);
        Log.Info($"distance {comingFromDist}");
    }

    /// <summary>To a world that nobody has been to: from behind the viewer, and past him.</summary>
    public void NewPlanetSetup()
    {
        (speed, reachDistance, currentWayPointID, speedUpPoint) = (2, 5, 2, 3);
        Node.Position = (Scenes.Find("TransmissionCam")?.Position ?? Vector3.Zero) + new Vector3(-4, -0.8f, -12);
        Node.WorldAngles = Vector3.Zero;
        endpoint = pathToFollow!.path_objects.Count;
    }

    public void VictorySetup()
    {
        (speed, currentWayPointID, victoryScean) = (1, 1, true);
        Node.Position = pathToFollow!.Node.Position;
        Node.WorldAngles = Vector3.Zero;
        endpoint = pathToFollow.path_objects.Count;
    }

    protected override void OnFrame()
    {
        if (HasArrived()) return;
        if (shouldSpeedUp) speed += Time.Step;
        else if (going) GoingToPlanetUpdate();
        else ComingFromPlanetUpdate();

        if (Vector3.Distance(Node.Position, Target) < reachDistance)
        {
            currentWayPointID += incramentPoint;
            if (HasArrived()) return;
        }
        var way = Target - Node.Position;
        Node.Position += way * Math.Min(1, speed * Time.Step / way.Length());
        if (way != Vector3.Zero) Node.Rotation = Quaternion.Slerp(Node.Rotation, Flight.GetLookRotation(way), Time.Step * rotationSpeed);
    }

    void GoingToPlanetUpdate()
    {
        if (currentWayPointID != speedUpPoint) return;
        if (victoryScean) Node.LocalScale *= 1 - Time.Step / 25;
        else shouldSpeedUp = true;
    }

    void ComingFromPlanetUpdate()
    {
        const float Slowest = 0.8f;
        if (speed > Slowest) speed = Vector3.Distance(Node.Position, pathToFollow!.path_objects[0].Position) * 100 / comingFromDist - 2;
        speed = MathF.Max(speed, Slowest);
    }

    Vector3 Target => pathToFollow!.path_objects[currentWayPointID].Position;

    bool HasArrived()
    {
        if (currentWayPointID != endpoint && currentWayPointID >= 0 && currentWayPointID < pathToFollow!.path_objects.Count) return false;
        Node.Destroy();
        return true;
    }
}
