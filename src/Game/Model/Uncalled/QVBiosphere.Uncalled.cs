namespace Verdanova.Game;

public sealed partial class QVBiosphere
{
    /// <summary>None where nothing lives.</summary>
    public QVOrganism? randomOrganism() => allOrganisms().RandomObject();

    public QVOrganism? randomExtinctOrganism() => extinctSpecies.RandomObject();
}
