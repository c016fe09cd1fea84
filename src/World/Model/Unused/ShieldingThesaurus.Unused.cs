namespace Verdanova.World;

public sealed partial class ShieldingThesaurus
{
    /// <param name="title">The title in the player's language.</param>
    /// <param name="content">The text in the player's language.</param>
    public void ChangeContentsPackage(string title, string content) =>
        new Notice(title, content) { Icon = QVGame.Current.factionIcon(), IsMessage = true }.Show();

    /// <summary>Delivers credits, premium points, or fast-forward hours. Other types are ignored.</summary>
    public void Type(string type, int number)
    {
        switch (type)
        {
            case "Currency_Credits":
                Goods.DeliverCredits(number / 1000, showPopup: false);
                break;
            case "Currency_OP":
                Goods.DeliverPoints(number);
                break;
            case "Currency_FastForward":
                Goods.DeliverHours(number, showPopup: true);
                break;
        }
    }
}
