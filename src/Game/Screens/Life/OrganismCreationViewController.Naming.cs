namespace Verdanova.Game;

// Checks a finished design, asks the player for a name, and adds the species to the world.
public sealed partial class OrganismCreationViewController
{
    /// <summary>The last name that was suggested to the player.</summary>
    public string suggestedName = "";

    public string OrganismName() => suggestedName = WordGenerator.NewSpecies();

    void Confirm()
    {
        if (QVCurrentGame.biosphere.organismExists(organism))
            ShowRefusal("Organism Already Exists", "Species with these genes");
        else if (organism.totalProjectedHealth() <= 0)
            ShowRefusal("Organism Cannot Survive", "Species without a chance");
        else
            AskForName();
    }

    void AskForName()
    {
        Scenes.Find(nameof(QVPermissionPopup))?.DestroyNow();
        var question = NameQuestion.Create("Organism Name", "Input Organism Name:", OrganismName(), top: 101, height: 35);
        question.AddSuggestButton(OrganismName);
        question.Popup.setYesTitle(QVLocalization.stringForKey("Confirm"));
        question.Popup.setYesBlock(() => Create(question.Field.Text.Trim()));
        question.Popup.show();
    }

    void Create(string name)
    {
        if (name == "")
        {
            ShowRefusal("Name Required", "Species without a name");
        }
        else if (QVCurrentGame.biosphere.organismExistsWithName(name))
        {
            ShowRefusal("Name Already Taken", "Name of another species");
        }
        else if (ShieldingThesaurus.instanc.IsSensitiveWords(name))
        {
            ShowRefusal("prompt", "Sensitive words included, please re-enter the name!");
        }
        else
        {
            TrackNewSpecies(name);
            organism.name = name;
            QVCurrentGame.biosphere.addOrganism(organism);
            GameService.ReportProgress("Species", 100);
            AppDelegate.segueObjectValues[NewOrganismKey] = organism;
            Leave();
        }
    }

    static void ShowRefusal(string title, string text) =>
        Notice.ShowMessage(title, QVLocalization.stringForKey(text), QVCurrentGame.factionIcon());

    void TrackNewSpecies(string name)
    {
        AppDelegate.LogCustom("BIO: New Organism", new()
        {
            ["Kingdom"] = organism.kingdom.ToString(),
            ["Phylum"] = organism.phylum.ToString(),
            ["Terrain"] = organism.terrainType().ToString(),
            ["Tier"] = organism.tier.ToString(),
            ["Default Name"] = name == suggestedName ? "YES" : "NO",
            ["Planet Name"] = QVCurrentGame.planetName,
            ["Faction"] = QVCurrentGame.factionName(),
            ["Prior Games"] = QVArchiver.CountGames(),
            ["Language"] = Device.Language,
        });
        QVCurrentGame.Track("organism.update", organism.CreateTrackedData("organism_created"));
    }
}
