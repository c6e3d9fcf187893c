using Orb.Common.Client;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat;

// Silences, as the client knows them, and bans.
public abstract partial class ChatManagerBase
{
    public const string RemoteBanRefused = "Please select a name in the playerlist to ban someone.";

    /// <summary>Those that hold: an end that was missed silences nobody forever.</summary>
    static IEnumerable<SSilenced2> Silences => Env.GetClient().silence.Values.Where(s => s.timeRemaining > Now);
    static long Now => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    public long GetLangID(string? language) => language?.ToLowerInvariant() switch
    {
        "nl" => 1,
        "de" => 2,
        "en" => 4,
        "es" => 8,
        "fr" => 16,
        "it" => 32,
        "pt" => 64,
        "int" => 128,
        _ => 0
    };

    bool Applies(SSilenced2 silence, string? language) => silence.lang == 0 || (silence.lang & GetLangID(language)) != 0;
    SSilenced2? First(string? language) => Silences.FirstOrDefault(s => Applies(s, language));

    public bool IsSilenced(string? language) => language == null ? Silences.Any() : Silences.Any(s => Applies(s, language));
    public bool IsSilenceStealth(string? language) => !Silences.Any(s => Applies(s, language) && !s.stealthMode);

    /// <summary>Whether a typed line may not be sent; then the player has been told why.</summary>
    protected bool SilenceMessage(string line)
    {
        var language = ActiveChannel?.Language;
        if (ActiveChannel == null || !IsSilenced(language) || IsSilenceStealth(language)) return false;
        if (line.StartsWith('/') && !line.StartsWith("/msg ", StringComparison.OrdinalIgnoreCase)
            && !line.StartsWith("/me ", StringComparison.OrdinalIgnoreCase)) return false;
        var reason = Silences.FirstOrDefault(s => Applies(s, language) && s.reason != null)?.reason;
        HistoryManager.AddInfoMessage(Text("LB_SILENCED_PLAYER_CHAT").Replace("<minutes>", GetSilenceTime()).Replace("<reason>", reason));
        return true;
    }

    /// <summary>Minutes and seconds.</summary>
    public string GetSilenceTime()
    {
        var left = Math.Max(0, ((First(ActiveChannel?.Language)?.timeRemaining ?? 0) - Now) / 1000);
        return $"{left / 60}:{left % 60:00}";
    }

    /// <summary>In a channel of another language, the player sees by himself that he is silenced there.</summary>
    protected virtual void CheckWarnings(bool langOnly)
    {
        if (langOnly || ActiveChannel is not (ChannelLang or ChannelVIP or ChannelClan)) return;
        var language = ActiveChannel.Language;
        if (!IsSilenced(language) || IsSilenceStealth(language) || language == Env.GetString("SESSION_ROOM_LANGUAGE")) return;
        if (First(language)?.banId is { } id && Env.GetClient().IsSilenceUnRead(id)) MarkedAsSilence(id);
    }

    protected virtual void MarkedAsSilence(int banId)
    {
        if (Env.GetClient().silenceUnread.ContainsKey(banId)) Env.GetClient().silenceUnread[banId] = false;
    }

    // ---- bans

    public void CommandBan(string? nick)
    {
        if (!_chatConfig.PermissionBan && !_chatConfig.PermissionSilence) return;
        var name = nick?.Trim() ?? "";
        if (name != "" && Players.GetByName(name) is { } player) name = player.Name;
        else if (name != "" && !_chatConfig.PermissionBanRemote)
        {
            HistoryManager.AddInfoMessage(RemoteBanRefused);
            return;
        }
        ShowBannerDialog(name);
    }

    /// <summary>Only the presentation for large screens has the window.</summary>
    static void ShowBannerDialog(string playerName)
    {
        if (Env.IsWebOrWindows) Windows.Open<WindowChatBanController>(new WindowChatBanParameters { Nickname = playerName });
    }
}
