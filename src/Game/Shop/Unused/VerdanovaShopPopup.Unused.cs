namespace Verdanova.Game;

public sealed partial class VerdanovaShopPopup
{
    public void DisableCartButtons() => ViewCartButton.Node.Active = EmptyViewCartButton.Node.Active = false;
}
