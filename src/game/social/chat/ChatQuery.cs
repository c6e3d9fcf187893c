namespace Orb.Common.Chat;

/// <summary>The chat's lines in the log.</summary>
public enum LogType { Chat = 0, AssetBundles = 1 }

/// <summary>What a line in a frame means. The names are the words that travel, whatever their case.</summary>
public enum ChatQuery
{
    Action = 0, AdminMsg = 1, AdminSay = 2, AdminSayAnno = 3, AdminWanted = 4, Afk = 5, DeclineMsg = 6, Ping = 7, VipMsg = 8
}

public static class ChatQueries
{
    public const char Frame = '\u0001';
    const int LongestLine = 400;

    /// <summary>Puts a text into a frame. Nothing in it can end the frame or begin another one.</summary>
    public static string Of(this ChatQuery query, string text = "")
    {
        text = Clean(text);
        return $"{Frame}{query.ToString().ToUpperInvariant()}{(text == "" ? "" : " " + text)}{Frame}";
    }

    /// <summary>A text that harms neither its reader nor the lines around it.</summary>
    public static string Clean(string text) => ChatText.Clean(text, LongestLine);
}
