namespace Verdanova.World;

// The texts about the people of a village.
public sealed partial class QVVillage
{
    // The names of what a village can be like, in the order of the enumerations.
    static readonly string[] infrastructures = ["Stone Age", "Bronze Age", "Iron Age", "Pre-Industrial", "Industrial Age"];
    static readonly string[] policies = ["Pacifist", "Defensive", "Neutral", "Aggressive", "Hyper-Aggressive"];
    static readonly string[] religions =
        ["Atheism", "Animism", "Polytheism", "Monotheism", "Philosophy", "Shamanism", "Ancestor Worship", "Dualism"];
    static readonly string[] societies = ["Patriarchy", "Matriarchy", "Gerontocracy", "Tribalism", "Egalitarianism"];
    static readonly string[] governments =
        ["Anarchy", "Despotism", "Monarchy", "Republic", "Democracy", "Commune", "Oligarchy", "Theocracy", "Plutocracy"];

    public static string localizedTechLevel(NativeTechnologyLevel level) =>
        GetName(infrastructures, level - NativeTechnologyLevel.StoneAge);
    public static string localizedAggressionLevel(NativeAggressionLevel level) =>
        GetName(policies, level - NativeAggressionLevel.Pacifist);
    public static string localizedReligionType(NativeReligionType religion) => GetName(religions, (int)religion);
    public static string localizedSocialStructure(NativeSocialStructure structure) => GetName(societies, (int)structure);
    public static string localizedGovernmentStructure(NativeGovernmentStructure structure) =>
        GetName(governments, (int)structure);

    /// <summary>The number of traits that the player knows. It grows with the familiarity.</summary>
    int KnownTraits => (int)MathF.Ceiling(familiarity / 0.1f) + 2;

    /// <summary>Whether the player knows how advanced the village is.</summary>
    public bool IsInfrastructureKnown => KnownTraits > 3;
    public bool IsReligionKnown => KnownTraits > 4;
    public bool IsGovernmentKnown => KnownTraits > 6;

    /// <summary>
    /// Returns the traits of the villagers in the player's language, in the order in which the player learns about them. Traits
    /// that the player doesn't know yet are shown as unknown.
    /// </summary>
    public (string Label, string Value)[] GetTraits()
    {
        var natives = World.natives;
        var species = scientificName != "" ? scientificName : natives.speciesScientificName;
        (string Label, string Value)[] traits =
        [
            ("Species Classification", QVLocalization.stringForKey($"{natives.speciesType}")),
            ("Scientific Name", QVLocalization.stringForKey(species)),
            ("Foreign Policy", localizedAggressionLevel(aggressionLevel)),
            ("Infrastructure Level", localizedTechLevel(techLevel)),
            ("Religion", localizedReligionType(religionType)),
            ("Social Structure", localizedSocialStructure(socialStructure)),
            ("Government Structure", localizedGovernmentStructure(governmentStructure)),
        ];

        for (var i = 0; i < traits.Length; i++)
        {
            traits[i].Label = QVLocalization.stringForKey(traits[i].Label);
            if (i >= KnownTraits)
                traits[i].Value = QVLocalization.stringForKey("(Unknown)");
        }

        return traits;
    }

    /// <summary>Returns a name from a list in the player's language, or the last name if there is none at this index.</summary>
    static string GetName(string[] names, int index) => QVLocalization.stringForKey(names.ElementAtOrDefault(index) ?? names[^1]);
}
