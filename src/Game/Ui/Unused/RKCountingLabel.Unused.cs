namespace Verdanova.Game;

public sealed partial class RKCountingLabel
{
    public void beginCounting() => shouldRefresh = true;
}
