using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>Where pictures of globes are made.</summary>
    public static void MakersGlobes(HeadlessHost host)
    {
        Makers.AreHere = true; // though this may be built as for players
        host.Open(Makers.Open(["globes"])!);
    }
}
