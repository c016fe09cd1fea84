namespace Verdanova.World;

public sealed partial class ShieldingThesaurus
{
    /// <param name="title">In the player's language, as the content.</param>
    public void ChangeContentsPackage(string title, string content) =>
        new Notice(title, content) { Icon = QVGame.Current.factionIcon(), IsMessage = true }.Show();

    /// <summary>Hands out goods of a kind; unknown ones are nothing.</summary>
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
