using System.Numerics;

namespace Verdanova.Game;

static class Flight
{
    /// <summary>Returns the rotation that faces in a direction without tilting to either side.</summary>
    public static Quaternion GetLookRotation(Vector3 way)
    {
        way = Vector3.Normalize(way);
        return Angles.ToRotation(new(-MathF.Asin(way.Y) * 180 / MathF.PI, MathF.Atan2(way.X, way.Z) * 180 / MathF.PI, 0));
    }

    /// <summary>
    /// Adds a shuttle that is drawn in front of everything else. The shuttle, its light, and its camera, which doesn't move,
    /// become children of <paramref name="stage"/>.
    /// </summary>
    public static Node Launch(Node stage, int order = 1)
    {
        const string Layer = "Passing Ship";
        var eye = new Node($"{Layer} Eye", stage).Add<Camera>();
        eye.FieldOfView = 53.13f;
        eye.Order = order;
        eye.Background = null;
        eye.Layers.Add(Layer);
        new Node($"{Layer} Light", stage) { LocalAngles = new(28, 24, 0) }.Add<Light>().Layers.Add(Layer);
        var ship = Assets.Instantiate("Ship_SpaceShuttle", stage);
        ship.Get<IntroSpaceShipCameraController>()!.DestroyNow();
        ship.SetLayerRecursively(Layer);
        return ship;
    }

    /// <summary>Sets the layer of a node and all of its descendants.</summary>
    public static void SetLayerRecursively(this Node thing, string layer)
    {
        thing.Layer = layer;
        foreach (var part in thing.Children)
            part.SetLayerRecursively(layer);
    }
}
