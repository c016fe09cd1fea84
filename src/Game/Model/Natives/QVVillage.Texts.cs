namespace Verdanova.Game;

// What the player reads about its people.
public sealed partial class QVVillage
{
    static readonly string[]
        infrastructures = ["Stone Age", "Bronze Age", "Iron Age", "Pre-Industrial", "Industrial"],
        policies = ["Pacifist", "Defensive", "Neutral", "Aggressive", "Hyper-Aggressive"],
        religions = ["Atheism", "Animism", "Polytheism", "Monotheism", "Philosophy", "Shamanism", "Ancestor Worship", "Dualism"],
        societies = ["Patriarchy", "Matriarchy", "Gerontocracy", "Tribalism", "Egalitarianism"],
        governments = ["Anarchy", "Despotism", "Monarchy", "Republic", "Democracy", "Commune", "Oligarchy", "Theocracy", "Plutocracy"];

    public static string localizedTechLevel(NativeTechnologyLevel level) => Named(infrastructures, level - NativeTechnologyLevel.StoneAge);
    public static string localizedAggressionLevel(NativeAggressionLevel level) => Named(policies, level - NativeAggressionLevel.Pacifist);
    public static string localizedReligionType(NativeReligionType religion) => Named(religions, (int)religion);
    public static string localizedSocialStructure(NativeSocialStructure structure) => Named(societies, (int)structure);
    public static string localizedGovernmentStructure(NativeGovernmentStructure structure) => Named(governments, (int)structure);

    /// <summary>A line for each thing that is known about them. The better they are known, the more that is.</summary>
    public string CultureList()
    {
        var natives = QVGame.Current.natives;
        (string Label, string Value)[] traits =
        [
            ("Species Classification", QVLocalization.stringForKey($"{natives.speciesType}")),
            ("Scientific Name", QVLocalization.stringForKey(natives.speciesScientificName)),
            ("Foreign Policy", localizedAggressionLevel(aggressionLevel)),
            ("Infrastructure Level", localizedTechLevel(techLevel)),
            ("Religion", localizedReligionType(religionType)),
            ("Social Structure", localizedSocialStructure(socialStructure)),
            ("Government Structure", localizedGovernmentStructure(governmentStructure)),
        ];
        var known = MathF.Ceiling(familiarity / 0.1f) + 2;
        return string.Concat(traits.Select((trait, i) =>
            $"{QVLocalization.stringForKey(trait.Label).ToUpper(QVLocalization.Culture)}\n{(i < known ? trait.Value : QVLocalization.stringForKey("(Unknown)"))}\n\n"));
    }

    /// <summary>What is beyond the list is the last of it.</summary>
    static string Named(string[] names, int place) => QVLocalization.stringForKey(names.ElementAtOrDefault(place) ?? names[^1]);
}
