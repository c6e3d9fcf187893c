using Orb.Bingo.Ignore;
using Orb.Common.Chat.Command;

namespace Orb.Common.Chat.Ignore;

public class ChatCommandIgnore(IIgnoreManager _ignoreManager) : ChatCommand(
[
    "ignore", "blok", "blockieren", "block", "bloquear", "Ohita", "bloquer", "blocco", "blokkeer", "blokk", "Ignoruj", "блокировка",
    "blockera", "engelle"
], ["/ignore {userName}"], "Ignore a user.")
{
    protected override void Run(string[] words)
    {
        if (!Lacks(words)) _ignoreManager.StartIgnoring(0, words[0], IgnoreType.All);
    }
}

public class ChatCommandIgnoreList(IChatIgnoreManager _chatIgnoreManager) : ChatCommand(
[
    "il", "ignoreList", "blokliste", "blockierliste", "blocklist", "listadebloquear", "Ohituslista", "listejoueursbloques", "listadiblocco",
    "blokkeerlijst", "blokkliste", "listadebloqueados",
    "списокигнорируемых", "blocklista"
], ["/il"], "See your ignore list.")
{
    protected override void Run(string[] words) => _chatIgnoreManager.ShowIgnoredList();
}

public class ChatCommandUnignore(IIgnoreManager _ignoreManager) : ChatCommand(
    [
        "ui", "unIgnore", "stopatblokering", "zulassen", "unblock", "nobloquear", "debloquer", "rimuoviblocco", "deblokkeer",
        "opphevblokkering", "desbloquear", "Большенеигнорировать", "avblockerande"
    ],
    ["/ui all", "/ui {userName}"], "Unignore all users. or unignore one specific user")
{
    protected override void Run(string[] words)
    {
        if (Lacks(words)) return;
        if (words[0].Equals("all", StringComparison.OrdinalIgnoreCase)) _ignoreManager.StopIgnoringAll();
        else _ignoreManager.StopIgnoring(0, words[0], IgnoreType.All);
    }
}
