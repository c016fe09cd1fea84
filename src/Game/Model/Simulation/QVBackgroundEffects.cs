using System.Globalization;

namespace Verdanova.Game;

/// <summary>
/// The lasting effects of events and decisions on a world or a place. Each one is a dictionary with a "name" to translate, the
/// "year" when it began, and an amount per minute for each value that it changes, under the key of the <see cref="Effect"/>.
/// </summary>
public sealed class QVBackgroundEffects
{
    static readonly string money = Effect.Money.Key();

    /// <summary>Sorted from oldest to newest.</summary>
    public List<QVDictionary> effects = [];

    /// <summary>The factor for all money from effects. A culture boost raises it above 1.</summary>
    static double MoneyFactor => QVGame.Current.CultureBoost;

    public int countOfEffects() => effects.Count;

    public void addEntryWithEffects(string name, QVDictionary effects) => addEntryWithEffectsIsExclusive(name, effects, false);

    /// <summary>
    /// Stores the name and the current year in an entry, and adds it. An exclusive entry is only added if its name is new.
    /// </summary>
    /// <returns>Whether the entry was added.</returns>
    public bool addEntryWithEffectsIsExclusive(string name, QVDictionary entry, bool isExclusive)
    {
        entry.Add("name", name);
        entry.Add("year", Numbers.ToInvariantString(QVGame.Current.currentYear()));
        if (isExclusive && entryWithName(name) != null) return false;
        effects.Add(entry);
        NSNotificationCenter.postNotification(QVConstants.QVNotificationBackgroundEffectAdded);
        return true;
    }

    /// <summary>Returns the entry with this name. In old saves, the name may be stored in the player's language.</summary>
    public QVDictionary? entryWithName(string name) => effects.Find(e => e.ValueForKey("name") == name)
        ?? effects.Find(e => QVLocalization.IsInAnyLanguage(e.ValueForKey("name"), name));

    public double totalEffectForZone(Effect zone) => totalEffectForZone(zone.Key());

    public double totalEffectForZone(string zoneName)
    {
        var total = 0.0;
        foreach (var effect in effects) total += Amount(effect, zoneName);
        return total;
    }

    /// <summary>Returns copies of the effects on a zone. Money includes the current culture boost.</summary>
    public List<QVDictionary> entriesForZone(string zoneName)
    {
        var entries = effects.Where(e => e.ValueForKey(zoneName).doubleValue() != 0);
        return [.. zoneName == money ? entries.Select(WithMoneyShown) : entries.Select(e => e.Copy())];
    }

    /// <summary>
    /// Returns either the gains or the losses of a zone. Gains are copies whose money includes the current culture boost, losses
    /// are the original entries.
    /// </summary>
    public List<QVDictionary> entriesForZoneAndIsPositive(string zoneName, bool isPositive) => isPositive
        ? [.. effects.Where(e => e.ValueForKey(zoneName).doubleValue() > 0).Select(WithMoneyShown)]
        : effects.FindAll(e => e.ValueForKey(zoneName).doubleValue() < 0);

    /// <summary>
    /// Returns the current amount of an effect. Money depends on the culture boost and on the governor of the city.
    /// </summary>
    public static double Now(string zoneName, double amount, QVSite? place) =>
        zoneName == money ? amount * MoneyFactor * ((place as QVCity)?.Governor().cultureRevModifier ?? 1) : amount;

    /// <summary>Returns an amount as text, such as "+2,000 Credits/min".</summary>
    public static string Describe(string zoneName, double amount)
    {
        if (zoneName == Effect.Health.Key())
            return QVLocalization.stringForKey("%@%.0f%% health", amount < 0 ? "" : "+", Numbers.Format(amount * 100));
        // Uses the texts of facilities, because the position of the number differs between languages.
        var line = zoneName == money ? QVConstants.QVFormatCurrencyWithPlus(amount)
            : QVLocalization.stringForKey($"%@%.0f {zoneName}", "", QVConstants.QVAddPlusIfNecessary(amount));
        return zoneName == Effect.Habitations.Key() ? line : line + QVLocalization.stringForKey("/min");
    }

    static double Amount(QVDictionary effect, string zoneName) =>
        effect.ValueForKey(zoneName).doubleValue() * (zoneName == money ? MoneyFactor : 1);

    static QVDictionary WithMoneyShown(QVDictionary effect)
    {
        var copy = effect.Copy();
        // "F3" avoids scientific notation, so that any amount can be parsed again.
        copy.Add(money, Amount(effect, money).ToString("F3", CultureInfo.InvariantCulture));
        return copy;
    }
}
