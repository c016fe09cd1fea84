namespace Verdanova.Game;

public abstract partial class ReusableCell
{
    public void NotifyBecameVisible() => m_numTimesBecameVisible++;
}
