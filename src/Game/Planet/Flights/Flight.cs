using System.Numerics;

namespace Verdanova.Game;

static class Flight
{
    /// <summary>Returns the rotation that faces in a direction without tilting to either side.</summary>
    public static Quaternion GetLookRotation(Vector3 direction)
    {
        direction = Vector3.Normalize(direction);
        var pitch = -MathF.Asin(direction.Y) * 180 / MathF.PI;
        var yaw = MathF.Atan2(direction.X, direction.Z) * 180 / MathF.PI;
        return Angles.ToRotation(new(pitch, yaw, 0));
    }

    /// <summary>
    /// Adds a shuttle that is drawn in front of everything else. The shuttle, its light, and its camera, which doesn't move,
    /// become children of <paramref name="stage"/>.
    /// </summary>
    public static Node Launch(Node stage, int order = 1)
    {
        const string Layer = "Passing Ship";

        var camera = new Node($"{Layer} Eye", stage).Add<Camera>();
        camera.FieldOfView = 53.13f;
        camera.Order = order;
        camera.Background = null;
        camera.Layers.Add(Layer);

        var light = new Node($"{Layer} Light", stage) { LocalAngles = new(28, 24, 0) }.Add<Light>();
        light.Layers.Add(Layer);

        var ship = Assets.Instantiate("Ship_SpaceShuttle", stage);
        ship.Get<IntroSpaceShipCameraController>()!.DestroyNow();
        ship.SetLayerRecursively(Layer);
        return ship;
    }

    /// <summary>Sets the layer of a node and all of its descendants.</summary>
    public static void SetLayerRecursively(this Node node, string layer)
    {
        node.Layer = layer;
        foreach (var part in node.Children)
            part.SetLayerRecursively(layer);
    }
}
