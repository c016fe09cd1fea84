using System.Numerics;
using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    public static void Planet(HeadlessHost host)
    {
        new Node("Main Camera").Add<Camera>().Size = 1.6f;
        new Node("Light").Add<Light>().Node.LocalAngles = new Vector3(12, 50, 0);
        AppDelegate.currentGame = new QVGame("Mars");
        AppDelegate.currentGame.planetNodeInScene();
    }
}
