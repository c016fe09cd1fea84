using System.Globalization;

namespace Verdanova.Game;

/// <summary>
/// Lasting changes that events and decisions leave on a world or a place. An effect has a "name" to look up, the "year" in which
/// it came and an amount per minute for one or more zones, by the key of the <see cref="Effect"/>.
/// </summary>
public sealed class QVBackgroundEffects
{
    static readonly string money = Effect.Money.Key();

    /// <summary>The oldest first.</summary>
    public List<QVDictionary> effects = [];

    /// <summary>A culture boost of the world in play multiplies all money from effects.</summary>
    static double MoneyFactor => QVGame.Current.CultureBoost;

    public int countOfEffects() => effects.Count;

    public void addEntryWithEffects(string name, QVDictionary effects) => addEntryWithEffectsIsExclusive(name, effects, false);

    /// <summary>Adds the entry itself, named and dated; an exclusive one only if there is none of its name. Whether it did.</summary>
    public bool addEntryWithEffectsIsExclusive(string name, QVDictionary entry, bool isExclusive)
    {
        entry.Add("name", name);
        entry.Add("year", Numbers.Stored(QVGame.Current.currentYear()));
        if (isExclusive && entryWithName(name) != null) return false;
        effects.Add(entry);
        NSNotificationCenter.postNotification(QVConstants.QVNotificationBackgroundEffectAdded);
        return true;
    }

    /// <summary>Worlds of old have names in the language that was played in.</summary>
    public QVDictionary? entryWithName(string name) => effects.Find(e => e.ValueForKey("name") == name)
        ?? effects.Find(e => QVLocalization.IsInAnyLanguage(e.ValueForKey("name"), name));

    public double totalEffectForZone(Effect zone) => totalEffectForZone(zone.Key());

    public double totalEffectForZone(string zoneName)
    {
        var total = 0.0;
        foreach (var effect in effects) total += Amount(effect, zoneName);
        return total;
    }

    /// <summary>Copies of the effects on a zone, with the money as it is now.</summary>
    public List<QVDictionary> entriesForZone(string zoneName)
    {
        var entries = effects.Where(e => e.ValueForKey(zoneName).doubleValue() != 0);
        return [.. zoneName == money ? entries.Select(WithMoneyShown) : entries.Select(e => e.Copy())];
    }

    /// <summary>The gains as copies with the money as it is now, the losses themselves.</summary>
    public List<QVDictionary> entriesForZoneAndIsPositive(string zoneName, bool isPositive) => isPositive
        ? [.. effects.Where(e => e.ValueForKey(zoneName).doubleValue() > 0).Select(WithMoneyShown)]
        : effects.FindAll(e => e.ValueForKey(zoneName).doubleValue() < 0);

    /// <summary>What an effect comes to today: culture makes more of money, and so does the governor of its city.</summary>
    public static double Now(string zoneName, double amount, QVSite? place) =>
        zoneName == money ? amount * MoneyFactor * ((place as QVCity)?.Governor().cultureRevModifier ?? 1) : amount;

    /// <summary>"+2,000 Credits/min"</summary>
    public static string Describe(string zoneName, double amount)
    {
        if (zoneName == Effect.Health.Key())
            return QVLocalization.stringForKey("%@%.0f%% health", amount < 0 ? "" : "+", Numbers.Shown(amount * 100));
        // As facilities say it: languages differ in where the number stands.
        var line = zoneName == money ? QVConstants.QVFormatCurrencyWithPlus(amount)
            : QVLocalization.stringForKey($"%@%.0f {zoneName}", "", QVConstants.QVAddPlusIfNecessary(amount));
        return zoneName == Effect.Habitations.Key() ? line : line + QVLocalization.stringForKey("/min");
    }

    static double Amount(QVDictionary effect, string zoneName) =>
        effect.ValueForKey(zoneName).doubleValue() * (zoneName == money ? MoneyFactor : 1);

    static QVDictionary WithMoneyShown(QVDictionary effect)
    {
        var copy = effect.Copy();
        copy.Add(money, Amount(effect, money).ToString("F3", CultureInfo.InvariantCulture)); // readable again, however much it is
        return copy;
    }
}
