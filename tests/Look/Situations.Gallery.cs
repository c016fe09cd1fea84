using Verdanova.Engine;

namespace Verdanova.Look;

public static partial class Situations
{
    public static void Gallery(HeadlessHost host) => host.Open("Gallery");
}
