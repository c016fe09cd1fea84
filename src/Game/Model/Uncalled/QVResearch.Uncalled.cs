namespace Verdanova.Game;

public sealed partial class QVResearch
{
    public ResearchProject? RandomResearch() => projects.RandomObject();
}
