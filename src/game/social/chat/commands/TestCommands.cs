using System.Reflection;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.Debugging;
using Orb.Bingo.Experience;
using Orb.Common.Client;
using Orb.Common.Gift;
using Orb.Common.Gift.Hourly;
using Orb.Framework.Configs.Configs;
using static Orb.Bingo.Coins.CoinsExtensions;

namespace Orb.Common.Chat.Command;

public class ChatCommandSetServer() : ChatCommand(["ss", "setServer"], ["/ss", "/ss {ip} {port}", "/ss {ip}:{port}", "/ss {ip} {port} f"],
    "Set/erase server and port for next connection after app restart.", Flags.Employee)
{
    internal const string ForcedServer = "FORCED_SERVER";

    protected override void Run(string[] words)
    {
        if (words.Length == 0)
        {
            if (Preferences.Has(ForcedServer)) Env.GetClient().ResetServerData();
            Preferences.Delete(ForcedServer);
            Reply("Force server erased.");
        }
        else if (words.Length == 1) Set(words[0], words[0], "");
        else if (words[0] != "" && words[1] != "" && words is [_, _] or [_, _, "f"] or [_, _, _, _, ..])
        {
            var server = $"{words[0]}:{words[1]}";
            if (words.Length == 3) Set(server + ":f", server, "FOREVER ");
            else Set(server, server, "");
        }
        Preferences.Save();
    }

    void Set(string value, string server, string forever)
    {
        Preferences.Set(ForcedServer, value);
        Reply($"Force server successfully set {forever}to {server}. Please restart the app.");
    }
}

public class ChatCommandSetServerReset() : ChatCommand(["ssreset", "setServerReset"], ["/ssreset"],
    "Reset saved server and port for next connection after app restart.", Flags.Employee)
{
    protected override void Run(string[] words)
    {
        Preferences.Delete(ChatCommandSetServer.ForcedServer);
        Client.Client.ForgetLogin();
        Preferences.Save();
        Reply("Force server erased.");
    }
}

public class ChatCommandSetParam() : ChatCommand(["p", "param"], ["/p {paramName}", "/p {paramName} {value}"],
    "Set/get runtime value of any param.", Flags.Employee)
{
    protected override void Run(string[] words)
    {
        if (Lacks(words)) return;
        var key = words[0];
        if (words is [_, { Length: > 0 } value, ..])
        {
            Env.Put(key, value);
            Reply($"Param {key} set to {Secrets.Hide(key, value)}.");
        }
        else Reply(Env.Exists(key) ? $"Param {key} is {Secrets.Hide(key, Env.GetString(key))}" : $"Param {key} does not exist");
    }
}

public class ChatCommandCheckValue(IReadOnlyList<IConfig> _configs)
    : ChatCommand(["check"], ["/check {paramName}"], "Get runtime value of any param.", Flags.Employee)
{
    protected override void Run(string[] words)
    {
        if (Lacks(words)) return;
        var key = words[0];
        foreach (var config in _configs)
            if (config.GetType().GetProperties().FirstOrDefault(p => p.GetCustomAttribute<ConfigAttribute>()?.Name == key) is { } property)
            {
                Reply($"Param {key} = {Secrets.Hide(key, property.GetValue(config)?.ToString())}");
                return;
            }
        Reply($"Param {key} does not exist");
    }
}

public class ChatCommandLPS(ICurrentUserExperienceManager _experienceManager, IExperienceCalculator _calculator)
    : ChatCommand(["lps"], ["/lps"], "Get level progression info.", Flags.Employee)
{
    protected override void Run(string[] words)
    {
        var segment = _experienceManager.GetSegment();
        if (!_calculator.IsLpsActive(segment))
        {
            Reply("LPS is not active");
            return;
        }
        var now = _experienceManager.GetLevelExperienceData();
        Messages.AddRange([$"LPS segmentId: {segment}", $"XP: {now.ExperienceLevelCurrent}", $"Level: {now.Level}"]);
        var next = _calculator.GetLevelSettings(segment, now.Level + 1);
        foreach (var s in next?.settings ?? [])
            Messages.AddRange([
                "Level Settings:", $" Currency: {s.currency}", $" Min. Stake: {MoneyToString(s.minStake)}", $" Gift Bonus: {s.giftBonus}",
                $" Deposit Bonus: {s.depositBonus}",
                $" Level Up Bonus: {MoneyToString(s.levelUpGiftSVIP)}"
            ]);
        foreach (var gift in next?.hourlyGifts?.ElementAtOrDefault(2) ?? [])
            Reply($"Hourly Gift Day #{gift.day}, {MoneyToString(gift.amount)}");
        string[] coefficients = ["Stake", "Casino Stake", "Voucher", "Free Stake", "Game Shop", "Game Item"];
        foreach (var s in _calculator.GetLpsSegment(segment)?.settings ?? [])
        {
            Messages.AddRange([
                "Segment Settings:", $" Currency: {s.currency}", " Multipliers:", $"  Total: {s.totalMultiplier}",
                $"  VIP: {s.vipMultiplier}", $"  SVIP: {s.svipMultiplier}", " Coeffs: "
            ]);
            Messages.AddRange(coefficients.Zip(s.coeffs ?? [], (name, value) => $"  {name}: {value}"));
        }
    }
}

public class ChatCommandGetGift(IHourlyGiftManager _hourlyGiftManager, IGiftManager _giftManager)
    : ChatCommand(["gg", "getGift"], ["/gg"], "Show daily gift for vip for 700000 coins.", Flags.Employee)
{
    protected override void Run(string[] words)
    {
        _hourlyGiftManager.HourlyGift = new(0, 700_000, HourlyGiftType.Timed, Orb.Common.Gift.Hourly.HourlyGift.SGiftBonusReason.vip);
        _giftManager.ShowGiftsIfNeeded();
    }
}

public class ChatCommandPing() : ChatCommand(["ping"], ["/ping"], "Enable/Disable ping in chat.", Flags.Employee)
{
    const string Key = "SESSION_ENABLE_PING_IN_CHAT";
    protected override void Run(string[] words) => Env.Put(Key, !Env.GetBoolean(Key, suppressWarning: true));
}

public class ChatCommandException() : ChatCommand(["e", "exception"], ["/e"], "Throw new Exception(). No parameters.", Flags.Admin)
{
    protected override void Run(string[] words) => throw new InvalidOperationException("Test exception");
}

public class ChatCommandOpenConsole() : ChatCommand(["c", "console"], ["/c"], "Show console panel.", Flags.Employee)
{
    protected override void Run(string[] words)
        => (World.Current.Root.GetInChildren<DebugPanel>(inactive: true) ?? DebugPanel.Add(Env.GetMainCanvasRectTransform())).Open();
}
