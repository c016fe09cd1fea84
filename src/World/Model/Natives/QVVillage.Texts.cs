namespace Verdanova.World;

// The texts about the people of a village.
public sealed partial class QVVillage
{
    static readonly string[]
        infrastructures = ["Stone Age", "Bronze Age", "Iron Age", "Pre-Industrial", "Industrial Age"],
        policies = ["Pacifist", "Defensive", "Neutral", "Aggressive", "Hyper-Aggressive"],
        religions = ["Atheism", "Animism", "Polytheism", "Monotheism", "Philosophy", "Shamanism", "Ancestor Worship", "Dualism"],
        societies = ["Patriarchy", "Matriarchy", "Gerontocracy", "Tribalism", "Egalitarianism"],
        governments = ["Anarchy", "Despotism", "Monarchy", "Republic", "Democracy", "Commune", "Oligarchy", "Theocracy",
        "Plutocracy"];

    public static string localizedTechLevel(NativeTechnologyLevel level) =>
        Named(infrastructures, level - NativeTechnologyLevel.StoneAge);
    public static string localizedAggressionLevel(NativeAggressionLevel level) =>
        Named(policies, level - NativeAggressionLevel.Pacifist);
    public static string localizedReligionType(NativeReligionType religion) => Named(religions, (int)religion);
    public static string localizedSocialStructure(NativeSocialStructure structure) => Named(societies, (int)structure);
    public static string localizedGovernmentStructure(NativeGovernmentStructure structure) => Named(governments, (int)structure);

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
        var natives = QVGame.Current.natives;
        (string Label, string Value)[] traits =
        [
            ("Species Classification", QVLocalization.stringForKey($"{natives.speciesType}")),
            ("Scientific Name",
                QVLocalization.stringForKey(scientificName != "" ? scientificName : natives.speciesScientificName)),
            ("Foreign Policy", localizedAggressionLevel(aggressionLevel)),
            ("Infrastructure Level", localizedTechLevel(techLevel)),
            ("Religion", localizedReligionType(religionType)),
            ("Social Structure", localizedSocialStructure(socialStructure)),
            ("Government Structure", localizedGovernmentStructure(governmentStructure)),
        ];
        return [.. traits.Select((trait, i) =>
            (QVLocalization.stringForKey(trait.Label),
            i < KnownTraits ? trait.Value : QVLocalization.stringForKey("(Unknown)")))];
    }

    /// <summary>Returns a name from a list in the player's language, or the last name if there is none at this index.</summary>
    static string Named(string[] names, int index) => QVLocalization.stringForKey(names.ElementAtOrDefault(index) ?? names[^1]);
}
