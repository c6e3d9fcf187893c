using System.Text;

namespace Orb.Common.Chat;

/// <summary>One line of the chat's protocol. Some commands carry their arguments within the command text.</summary>
public sealed class IRCMessage
{
    readonly string prefix, command;
    readonly List<string> parameters = [];

    /// <summary>Reads a received line. Even a part without a blank before it can be the text that ends it.</summary>
    public IRCMessage(string line)
    {
        var at = 0;
        var first = Word(line, ref at) ?? throw new FormatException("Empty message: " + line);
        prefix = "";
        command = first;
        if (first[0] == ':')
        {
            prefix = first.Length > 1 ? first[1..] : throw new FormatException("Empty prefix:" + line);
            command = Word(line, ref at) ?? throw new FormatException("Command expected after prefix: " + line);
        }
        while (at < line.Length && line[at] == ' ') at++;
        if (at == line.Length) throw new FormatException("Parameters expected after command: " + line);
        var text = line.IndexOf(':', at);
        parameters.AddRange((text < 0 ? line[at..] : line[at..text]).Split(' ', StringSplitOptions.RemoveEmptyEntries));
        if (text >= 0) parameters.Add(line[(text + 1)..]);
    }

    public IRCMessage(string command, params IEnumerable<string> parameters) : this("", command, parameters) { }

    public IRCMessage(string prefix, string command, IEnumerable<string> parameters)
    {
        (this.prefix, this.command) = (prefix, command);
        this.parameters.AddRange(parameters);
        // Whatever follows a blank would count as something else.
        for (var i = 0; i < this.parameters.Count - 1; i++)
            if (this.parameters[i].AsSpan().IndexOfAny(' ', ':') >= 0 || this.parameters[i] == "")
                throw new ArgumentException($"\"{this.parameters[i]}\" is no word");
    }

    static string? Word(string line, ref int at)
    {
        while (at < line.Length && line[at] == ' ') at++;
        if (at == line.Length) return null;
        var start = at;
        while (at < line.Length && line[at] != ' ') at++;
        return line[start..at];
    }

    public string getPrefix() => prefix;
    public string getCommand() => command;
    public string[] getParameters() => [.. parameters];

    /// <summary>As it is sent: one line, whatever somebody has typed.</summary>
    public override string ToString()
    {
        var line = new StringBuilder();
        if (prefix != "") line.Append(':').Append(prefix).Append(' ');
        line.Append(command);
        for (var i = 0; i < parameters.Count; i++) line.Append(i == parameters.Count - 1 ? " :" : " ").Append(parameters[i]);
        return line.Replace("\r", "").Replace("\n", "").Replace("\0", "").Append("\r\n").ToString();
    }
}
