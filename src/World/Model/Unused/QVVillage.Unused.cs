namespace Verdanova.World;

public sealed partial class QVVillage
{
    /// <summary>What is known about them as one text.</summary>
    public string CultureList() =>
        string.Concat(Traits().Select(static trait => $"{trait.Label.InCapitals()}\n{trait.Value}\n\n"));
}
