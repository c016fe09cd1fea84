using Verdanova.Engine;
using Verdanova.Game;

namespace Verdanova.Look;

public static partial class Situations
{
    /// <summary>
    /// Shows the rating prompt: the question, what follows for happy and for unhappy players, and the thanks at the end.
    /// </summary>
    public static void Rating(HeadlessHost host)
    {
        var area = AddSafeArea();
        var stages = new Action<RKRater>?[] { null, rater => rater.doEnjoy(), rater => rater.dontEnjoy(),
            rater => rater.thanks() };
        for (var i = 0; i < stages.Length; i++)
        {
            var rater = Node.View("RKRater", area).Add<RKRater>();
            rater.initWithRect(new(160, 8 + i * 99, 400, 92));
            rater.Node.addOutline();
            stages[i]?.Invoke(rater);
        }
        host.Step(1);
    }
}
