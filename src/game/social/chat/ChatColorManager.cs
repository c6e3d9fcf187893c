using Orb.Common.Client;
using Orb.Common.CurrentUser;
using Orb.Common.Util.support;

namespace Orb.Common.Chat;

public interface IChatColorManager : IDisposable
{
    Color ChatInfoColor { get; }
    Color ChatActionColor { get; }
    Color ChatAdminSayColor { get; }
    Color ChatMyNameForeground { get; }
    Color ChatMySentenceForeground { get; }
    Color ChatNameForeground { get; }
    Color ChatSentenceForeground { get; }

    // The player's own choices
    Color MyNameForeground { get; set; }
    Color MySentenceForeground { get; set; }
    Color NameForeground { get; set; }

    void Init(string currentUserName);
    Color GetColorFor(string name);
    Color GetColorFor(BasicPlayer player);
}

/// <summary>The colours of the chat's texts. Everybody who speaks has his own, for as long as the game runs.</summary>
public class ChatColorManager : IChatColorManager
{
    static readonly uint[] _availableColors =
    [
        0xFFFFFF, 0xFFDFFF, 0xE1FFE5, 0xFFF0A0, 0xFFDFDF, 0xDFEAFF, 0xFFEBDF, 0xE7DFFF, 0xFFEFCC, 0xEDFBE1, 0xE2FFFB, 0xF1FFFF, 0xC4FEFF,
        0xFFF1E8, 0xE6F5FF, 0xFFF8C8, 0xF0FAFF, 0xF4FFDC,
        0xE9FFF3, 0xFFE3EA, 0xE7EAFF, 0xFFAB8E, 0xC4FFA1,
    ];

    readonly Dictionary<string, Color> _assignedColors = [];

    public Color ChatInfoColor { get; private set; } = new(0xFFFFFF);
    public Color ChatActionColor { get; private set; } = new(0xCDFF8C);
    public Color ChatAdminSayColor { get; private set; } = new(0x66F9FF);
    public Color ChatMyNameForeground { get; private set; } = new(0xFFFFFF);
    public Color ChatMySentenceForeground { get; private set; } = new(0xFFFFFF);
    public Color ChatNameForeground { get; private set; } = new(0x1368C5);
    public Color ChatSentenceForeground { get; private set; } = new(0xFFFFFF);

    public Color MyNameForeground { get => Own("MY_NAME", 0x0E1368C5); set => Keep("MY_NAME", value); }
    public Color MySentenceForeground { get => Own("MY_SENTENCE", 0x333333); set => Keep("MY_SENTENCE", value); }
    public Color NameForeground { get => Own("NAME", 0x0E1368C5); set => Keep("NAME", value); }

    static string Key(string what) => $"USER_CFG_CHAT_{what}_FOREGROUND";
    static Color Own(string what, int standard) => new((uint)Env.GetInt(Key(what), standard));
    static void Keep(string what, Color color) => Env.SetUserValue(Key(what), color.getRGB() & 0xFFFFFF);

    public void Init(string currentUserName)
    {
        ChatNameForeground = NameForeground;
        if (!Env.IsWebOrWindows)
        {
            ChatMyNameForeground = GetColorFor(currentUserName);
            return;
        }
        // Chosen for paper: the chat lightens them for its bubbles.
        ChatInfoColor = new(0x808080);
        ChatActionColor = new(0x008B17);
        ChatAdminSayColor = new(0x0000FF);
        (ChatMyNameForeground, ChatMySentenceForeground) = (MyNameForeground, MySentenceForeground);
        ChatSentenceForeground = new(0x333333);
    }

    public Color GetColorFor(BasicPlayer player) => GetColorFor(player.Name);

    public Color GetColorFor(string name)
    {
        if (Env.IsWebOrWindows) return NameForeground;
        if (!_assignedColors.TryGetValue(name, out var color))
            _assignedColors[name] = color = new(_availableColors[Random.Shared.Next(_availableColors.Length)]);
        return color;
    }

    public void Dispose()
    {
        _assignedColors.Clear();
        GC.SuppressFinalize(this);
    }
}
