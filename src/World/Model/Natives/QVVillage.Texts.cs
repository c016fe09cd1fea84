namespace Verdanova.World;

// What the player reads about its people.
public sealed partial class QVVillage
{
    static readonly string[]
        infrastructures = ["Stone Age", "Bronze Age", "Iron Age", "Pre-Industrial", "Industrial Age"],
        policies = ["Pacifist", "Defensive", "Neutral", "Aggressive", "Hyper-Aggressive"],
        religions = ["Atheism", "Animism", "Polytheism", "Monotheism", "Philosophy", "Shamanism", "Ancestor Worship", "Dualism"],
        societies = ["Patriarchy", "Matriarchy", "Gerontocracy", "Tribalism", "Egalitarianism"],
        governments = ["Anarchy", "Despotism", "Monarchy", "Republic", "Democracy", "Commune", "Oligarchy", "Theocracy", "Plutocracy"];

    public static string localizedTechLevel(NativeTechnologyLevel level) => Named(infrastructures, level - NativeTechnologyLevel.StoneAge);
    public static string localizedAggressionLevel(NativeAggressionLevel level) => Named(policies, level - NativeAggressionLevel.Pacifist);
    public static string localizedReligionType(NativeReligionType religion) => Named(religions, (int)religion);
    public static string localizedSocialStructure(NativeSocialStructure structure) => Named(societies, (int)structure);
    public static string localizedGovernmentStructure(NativeGovernmentStructure structure) => Named(governments, (int)structure);

    /// <summary>How many traits are known. The better these people are known, the more.</summary>
    int KnownTraits => (int)MathF.Ceiling(familiarity / 0.1f) + 2;

    /// <summary>Otherwise nobody has seen their houses from near.</summary>
    public bool IsInfrastructureKnown => KnownTraits > 3;
    public bool IsReligionKnown => KnownTraits > 4;
    public bool IsGovernmentKnown => KnownTraits > 6;

    /// <summary>What there is to know about them, in the order in which it comes out, in the player's language.</summary>
    public (string Label, string Value)[] Traits()
    {
        var natives = QVGame.Current.natives;
        (string Label, string Value)[] traits =
        [
            ("Species Classification", QVLocalization.stringForKey($"{natives.speciesType}")),
            ("Scientific Name", QVLocalization.stringForKey(scientificName != "" ? scientificName : natives.speciesScientificName)),
            ("Foreign Policy", localizedAggressionLevel(aggressionLevel)),
            ("Infrastructure Level", localizedTechLevel(techLevel)),
            ("Religion", localizedReligionType(religionType)),
            ("Social Structure", localizedSocialStructure(socialStructure)),
            ("Government Structure", localizedGovernmentStructure(governmentStructure)),
        ];
        return [.. traits.Select((trait, i) =>
            (QVLocalization.stringForKey(trait.Label), i < KnownTraits ? trait.Value : QVLocalization.stringForKey("(Unknown)")))];
    }

    /// <summary>What is beyond the list is the last of it.</summary>
    static string Named(string[] names, int place) => QVLocalization.stringForKey(names.ElementAtOrDefault(place) ?? names[^1]);
}
