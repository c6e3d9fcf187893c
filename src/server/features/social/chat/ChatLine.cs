using System.Text;

namespace Orb.Server;

/// <summary>One line of the chat's protocol: a command, words, and perhaps a text that may hold blanks.</summary>
public sealed record ChatLine(string Command, params string[] Parameters)
{
    public string this[int i] => i < Parameters.Length ? Parameters[i] : "";

    /// <summary>Null for a line that says nothing.</summary>
    public static ChatLine? Parse(string line)
    {
        int text = line.IndexOf(" :", StringComparison.Ordinal);
        string[] words = (text < 0 ? line : line[..text]).Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length > 0 && words[0][0] == ':') words = words[1..]; // clients don't tell who they are
        if (words.Length == 0) return null;
        return new ChatLine(words[0].ToUpperInvariant(), text < 0 ? words[1..] : [.. words[1..], line[(text + 2)..]]);
    }

    /// <summary>As it goes over the wire: the last parameter is the text.</summary>
    public static byte[] Write(string from, string command, params ReadOnlySpan<string> parameters)
    {
        var line = new StringBuilder().Append(':').Append(from).Append(' ').Append(command);
        for (int i = 0; i < parameters.Length; i++) line.Append(i == parameters.Length - 1 ? " :" : " ").Append(parameters[i]);
        return Encoding.UTF8.GetBytes(line.Replace('\r', ' ').Replace('\n', ' ').Replace('\0', ' ').Append("\r\n").ToString());
    }
}
