namespace Verdanova.Game;

// Names for new cities and outposts.
public sealed partial class QVGame
{
    public string? cityNameSuggestion() => throw new NotImplementedException();
}
