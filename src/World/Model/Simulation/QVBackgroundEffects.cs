using System.Globalization;

namespace Verdanova.World;

/// <summary>
/// The lasting effects of events and decisions on a world or a place. Each entry is a dictionary with a "name" (a translation
/// key), the "year" in which it began, and an amount for each <see cref="Effect"/> that it has. Most amounts are per minute.
/// </summary>
public sealed class QVBackgroundEffects : WorldPart
{
    static readonly string moneyKey = Effect.Money.ToKey();

    /// <summary>All entries, oldest first.</summary>
    public List<QVDictionary> effects = [];

    /// <summary>
    /// The cached total of each effect, with the number of entries that it includes, and the latest of them. Totals are cached
    /// because events add hundreds of entries over time, and a forecast needs each total hundreds of times.
    /// </summary>
    (int Count, QVDictionary? Latest, double[] Amounts) totals = (0, null, new double[Enum.GetValues<Effect>().Length]);

    /// <summary>The factor for the money from all entries, which is above 1 during a culture boost.</summary>
    double MoneyFactor => World.CultureBoost;

    protected override void OnCopied() => effects = [.. effects]; // the entries themselves never change

    public int countOfEffects() => effects.Count;

    public void Clear() => effects.Clear();

    public void addEntryWithEffects(string name, QVDictionary effects) =>
        addEntryWithEffectsIsExclusive(name, effects, isExclusive: false);

    /// <summary>Adds an entry to the list after storing the name and the current year in it.</summary>
    /// <param name="isExclusive">Whether to add the entry only if no other entry has the same name.</param>
    /// <returns>Whether the entry was added.</returns>
    public bool addEntryWithEffectsIsExclusive(string name, QVDictionary entry, bool isExclusive)
    {
        entry.Add("name", name);
        entry.Add("year", Numbers.ToInvariantString(World.currentYear()));
        if (isExclusive && entryWithName(name) != null) return false;

        effects.Add(entry);
        World.ForgetForecast();
        NSNotificationCenter.postNotification(QVConstants.QVNotificationBackgroundEffectAdded);
        return true;
    }

    /// <summary>
    /// Returns the entry with the given name, or null if there is none. In old saves, the name can be a translation
    /// instead of the key.
    /// </summary>
    public QVDictionary? entryWithName(string name) =>
        effects.Find(entry => entry.ValueForKey("name") == name)
            ?? effects.Find(entry => QVLocalization.IsInAnyLanguage(entry.ValueForKey("name"), name));

    public double totalEffectForZone(string zoneName)
    {
        var zone = Effects.FromKey(zoneName);
        return zone == Effects.Unknown ? 0 : totalEffectForZone(zone);
    }

    public double totalEffectForZone(Effect zone)
    {
        // New entries are always added at the end, so these two values differ after every change.
        var latest = effects.LastOrDefault();
        if (totals.Count != effects.Count || totals.Latest != latest)
            totals = (effects.Count, latest, Array.ConvertAll(Enum.GetValues<Effect>(), AddUp));

        var total = totals.Amounts[(int)zone];
        return zone == Effect.Money ? total * MoneyFactor : total;

        double AddUp(Effect effect)
        {
            var key = effect.ToKey();
            return effects.Sum(entry => entry.NumberForKey(key));
        }
    }

    /// <summary>
    /// Returns copies of the entries that affect a value. If the value is money, the amounts include the current culture boost.
    /// </summary>
    public List<QVDictionary> entriesForZone(string zoneName)
    {
        var entries = effects.FindAll(entry => entry.ValueForKey(zoneName).doubleValue() != 0);
        if (zoneName == moneyKey) return entries.ConvertAll(CopyWithCurrentMoney);
        return entries.ConvertAll(static entry => entry.Copy());
    }

    /// <summary>
    /// Returns the entries that raise or lower a value. Those that raise it are copies whose money includes the current culture
    /// boost. Those that lower it are the original entries.
    /// </summary>
    public List<QVDictionary> entriesForZoneAndIsPositive(string zoneName, bool isPositive)
    {
        if (!isPositive) return effects.FindAll(entry => entry.ValueForKey(zoneName).doubleValue() < 0);

        var gains = effects.FindAll(entry => entry.ValueForKey(zoneName).doubleValue() > 0);
        return gains.ConvertAll(CopyWithCurrentMoney);
    }

    /// <summary>
    /// Applies the current bonuses to an amount. Money is multiplied by the culture boost and the bonus of the city's governor.
    /// </summary>
    public double GetCurrentAmount(string zoneName, double amount, QVSite? place)
    {
        if (zoneName != moneyKey) return amount;

        var governorFactor = (place as QVCity)?.Governor().cultureRevModifier ?? 1;
        return amount * MoneyFactor * governorFactor;
    }

    /// <summary>Formats an amount as text, such as "+2,000 Credits/min".</summary>
    public static string Describe(string zoneName, double amount)
    {
        if (zoneName == Effect.Health.ToKey())
            return QVLocalization.stringForKey("%@%.0f%% health", amount < 0 ? "" : "+", Numbers.Format(amount * 100));

        // Use a text with a placeholder, because the position of the number differs between languages.
        var text = zoneName == moneyKey
            ? QVConstants.QVFormatCurrencyWithPlus(amount)
            : QVLocalization.stringForKey($"%@%.0f {zoneName}", "", QVConstants.QVAddPlusIfNecessary(amount));
        var isPerMinute = zoneName != Effect.Habitations.ToKey();
        return isPerMinute ? text + QVLocalization.stringForKey("/min") : text;
    }

    /// <summary>Returns a copy of an entry, with the current culture boost applied to its money.</summary>
    QVDictionary CopyWithCurrentMoney(QVDictionary entry)
    {
        var copy = entry.Copy();
        var money = entry.NumberForKey(moneyKey) * MoneyFactor;
        // "F3" avoids scientific notation, so that any amount can be parsed again.
        copy.Add(moneyKey, money.ToString("F3", CultureInfo.InvariantCulture));
        return copy;
    }
}
