using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>The flash of good news, on its way in.</summary>
    public static void Flare(HeadlessHost host)
    {
        Gallery(host);
        host.Step();
        QVFlare.ShowFlare(0.2f);
        host.Step(0.15);
    }

    /// <summary>The longest text of all.</summary>
    public static void Error(HeadlessHost host)
    {
        SafeArea();
        QVArchiver.TellOfFailure();
        host.Step(0.3);
    }
}
