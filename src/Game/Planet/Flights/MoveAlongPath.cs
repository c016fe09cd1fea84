using System.Numerics;

namespace Verdanova.Game;

/// <summary>Flies a ship from point to point of a path. At its end the ship is gone.</summary>
public sealed class MoveAlongPath : Component
{
    public PathScript? pathToFollow;

    /// <summary>The point that it steers at.</summary>
    public int currentWayPointID;

    public int endpoint;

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
        else if (currentWayPointID == speedUpPoint)
        {
            if (victoryScean) Node.LocalScale *= 1 - Time.Step / 25;
            else shouldSpeedUp = true;
        }

        if (Vector3.Distance(Node.Position, Target) < reachDistance)
        {
            currentWayPointID++;
            if (HasArrived()) return;
        }
        var way = Target - Node.Position;
        Node.Position += way * Math.Min(1, speed * Time.Step / way.Length());
        if (way != Vector3.Zero) Node.Rotation = Quaternion.Slerp(Node.Rotation, Flight.Looking(way), Time.Step * rotationSpeed);
    }

    Vector3 Target => pathToFollow!.path_objects[currentWayPointID].Position;

    bool HasArrived()
    {
        if (currentWayPointID >= 0 && currentWayPointID < Math.Min(endpoint, pathToFollow!.path_objects.Count)) return false;
        Node.Destroy();
        return true;
    }
}
