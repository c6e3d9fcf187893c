using Orb.Common.WheelOfFortune;
using Orb.Framework.Localization.Core;

namespace Orb.Bingo.RetentionCalendar;

public interface IRetentionCalendarAwardManager
{
    /// <summary>Empty for a kind that this version doesn't know.</summary>
    string GetAwardLabel(IRetentionCalendarStreakAward award);

    /// <summary>The name of a picture.</summary>
    string GetAwardIconSprite(IRetentionCalendarStreakAward award, bool big);
}

/// <summary>What awards are called and how they look.</summary>
public class RetentionCalendarAwardManager(
    ILocalizationManager _localizationManager,
    IWheelOfFortuneManager _wheelOfFortuneManager)
    : IRetentionCalendarAwardManager
{
    public string GetAwardLabel(IRetentionCalendarStreakAward award) => (RetentionCalendarAwardType)award.Type switch
    {
        RetentionCalendarAwardType.Coin => Text("LB_INGAME_COINS"),
        RetentionCalendarAwardType.BingoCard => Text("LB_INGAME_BINGO_VOUCHER"),
        RetentionCalendarAwardType.Spin => GetSpinLabel(award.Settings.WheelId),
        RetentionCalendarAwardType.Stamp => Text("LB_INGAME_STAMPS"),
        _ => "",
    };

    string GetSpinLabel(int wheelId)
    {
        var name = _wheelOfFortuneManager.GetWheelAssetNameById(wheelId);
        var known = Enum.TryParse(name, out WoFType type);
        var key = !known
            ? null
            : type switch
            {
                WoFType.bonus => "LB_WOF_BONUS_SPIN",
                WoFType.classic => "LB_INGAME_CLASSIC_SPIN",
                WoFType.diamond => "LB_INGAME_DIAMOND_SPIN",
                WoFType.silver => "LB_INGAME_SILVER_SPIN",
                WoFType.golden => "LB_INGAME_GOLDEN_SPIN",
                _ => null,
            };
        if (key != null) return Text(key);
        OrbLog.LogError(LogType.RetentionCalendar, "Wrong Wheel Type setup as reward: {0} || WheelId = {1}",
            known ? type : name, wheelId);
        return "";
    }

    public string GetAwardIconSprite(IRetentionCalendarStreakAward award, bool big)
        => (RetentionCalendarAwardType)award.Type switch
        {
            RetentionCalendarAwardType.Coin => big ? "art/coins-4" : "icons/coins",
            RetentionCalendarAwardType.BingoCard => "icons/ticket",
            RetentionCalendarAwardType.Spin => "icons/wheel",
            RetentionCalendarAwardType.Stamp => "icons/stamp",
            _ => "icons/gift",
        };

    string Text(string key) => _localizationManager.GetTextValue(key);

    /// <summary>How much there is, and of what or how often; null for what isn't shown.</summary>
    /// <param name="least">The smallest amount that is worth a word.</param>
    public static (string? Amount, string? Value) GetNumbers(IRetentionCalendarStreakAward award, int least)
    {
        var (amount, value) = (award.Settings.Amount, award.Settings.Value);
        return award.Type == (byte)RetentionCalendarAwardType.BingoCard
            ? (value >= least ? $"{value:N0}" : null, amount > 0 ? $"x{amount}" : null)
            : (amount >= least ? $"{amount:N0}" : null, value > 1 ? $"x{value}" : null);
    }
}
