namespace Verdanova.World;

// The texts about a mission, before and after it.
public sealed partial class QVNativeMission
{
    /// <summary>
    /// Whether the chance of success and the results are unknown, because the village hasn't been scouted.
    /// </summary>
    public bool IsUncertain => type != NativeMissionType.Stealth && village() is { hasBeenScouted: false };

    public string FormatChance => IsUncertain ? "???" : Numbers.FormatPercent(chanceOfSuccess);

    /// <summary>Returns the name of the mission's sprite.</summary>
    public string missionIcon() => $"NativeMission_{type}";

    /// <summary>Returns a list of everything that changes if the mission succeeds.</summary>
    public string SuccessResult()
    {
        if (IsUncertain) return QVLocalization.stringForKey("???");

        var results = JoinResults(
            TranslateIf(scoutsVillage, "Secretly Observe Village"),
            TranslateIf(addsDome, "Adds Protective Dome"),
            TranslateIf(removesDome, "Removes Protective Dome"),
            TranslateIf(addsPeaceTreaty, "Adds Peace Treaty"),
            TranslateIf(breaksPeaceTreaty, "Breaks Peace Treaty"),
            TranslateIf(addsTradeTreaty, "Adds Trade Treaty"),
            TranslateIf(addsPlague, "Adds Plague"),
            TranslateIf(removesPlague, "Removes Plague"),
            TranslateIf(successTechLevelChange > 0, "Increases Local Infrastructure"),
            TranslateIf(successTechLevelChange < 0, "Reduces Local Infrastructure"),
            TranslateIf(successAggressionChange > 0, "Increases Local Aggressiveness"),
            TranslateIf(successAggressionChange < 0, "Reduces Local Aggressiveness"),
            FormatChange(successHappiness * 100, "%@%% Happiness"),
            FormatChange(successGlobalHappiness * 100, "%@%% Global Happiness"),
            FormatChange(successNativesPopChange, "%@ %@ Pop.", village()?.name),
            FormatChange(successForeignNativePopChange, "%@ %@ Pop.", World.natives.VillageForID(targetVillageID)?.name),
            successCredits == 0 ? null : QVConstants.QVFormatCurrencyWithPlus(successCredits),
            successOrvexPoints == 0 ? null : QVConstants.QVFormatOrvexPoints(successOrvexPoints),
            FormatChange(successCulturePoints, successCulturePoints == 1 ? "%@ Culture Point" : "%@ Culture Points"),
            FormatChange(Math.Max(0, successFamiliarity * 100), "%@%% Familiarity"));
        return results != "" ? results : QVLocalization.stringForKey("Secretly Observe Village");
    }

    public string FailureResult()
    {
        if (IsUncertain) return QVLocalization.stringForKey("???");

        return JoinResults(
            FormatChange(failureHappiness * 100, "%@%% Happiness"),
            FormatChange(failureGlobalHappiness * 100, "%@%% Global Happiness"),
            FormatChange(failureHumanPopChange, "%@ Human Pop."));
    }

    /// <summary>Returns what changes if the mission succeeds and, unless success is certain, if it fails.</summary>
    public string DescribeProspects()
    {
        if (IsUncertain) return QVLocalization.stringForKey("Scout a village first");

        var success = QVLocalization.stringForKey("Success: %@", QVLocalization.ToMidSentence(SuccessResult()));
        var isCertain = chanceOfSuccess > 99;
        if (isCertain || FailureResult() == "") return success;

        var failure = QVLocalization.stringForKey("Failure: %@", QVLocalization.ToMidSentence(FailureResult()));
        return $"{success}\n{failure}";
    }

    /// <summary>Returns a list of everything that the mission has changed. Empty until it has ended.</summary>
    public string FinalResult()
    {
        if (!isComplete) return "";
        return didSucceed ? SuccessResult() : FailureResult();
    }

    /// <summary>Returns a description of the mission and, once it has ended, of its outcome.</summary>
    /// <param name="shouldIncludeDescription">
    /// Whether to keep the description once the mission has ended. Otherwise, the outcome replaces it.
    /// </param>
    public string FullDescription(bool shouldIncludeDescription)
    {
        if (!isComplete) return shouldIncludeDescription ? $"{description}\n\n" : description;

        var story = didSucceed ? resultSuccess : resultFailure;
        var text = shouldIncludeDescription || story == "" ? $"{description}\n\n" : "";
        if (story != "")
            text += $"{story}\n\n";
        text += QVLocalization.stringForKey(didSucceed ? "Mission to natives succeeded" : "Mission to natives failed");

        var happinessChange = didSucceed ? successHappiness : failureHappiness;
        if (happinessChange != 0)
        {
            var key = happinessChange > 0 ? "Natives like us better" : "Natives like us less";
            var percent = QVConstants.QVAddPlusIfNecessary(happinessChange * 100);
            text += "\n" + QVLocalization.stringForKey(key, village()?.name, percent);
        }
        return text;
    }

    static string JoinResults(params ReadOnlySpan<string?> results) =>
        QVLocalization.Join(QVLocalization.ListSeparator, results.ToArray().OfType<string>());

    static string? TranslateIf(bool isResult, string text) => isResult ? QVLocalization.stringForKey(text) : null;

    /// <summary>Returns a text with an amount, or null if the amount is 0.</summary>
    static string? FormatChange(double amount, string text, params string?[] names) =>
        amount == 0 ? null : QVLocalization.stringForKey(text, [QVConstants.QVAddPlusIfNecessary(amount), .. names]);
}
