using System.Text;

namespace Orb.Bingo.HTML;

/// <summary>Short texts that travel escaped, or with the mark-up of web pages.</summary>
public interface IHTMLManager
{
    /// <summary>Single quotes stay as they are.</summary>
    string EncodeSpecialCharacters(string text);
    string DecodeSpecialCharacters(string? text);

    /// <summary>Line breaks stay, everything else between angle brackets goes.</summary>
    string RemoveHtmlTags(string text);
}

public class HTMLManager : IHTMLManager
{
    // The ampersand comes first here and last there, or escaped entities would change.
    public string EncodeSpecialCharacters(string text)
        => text.Replace("&", "&amp;").Replace("<", "&lt;").Replace(">", "&gt;").Replace("\"", "&quot;");
    public string DecodeSpecialCharacters(string? text)
        => text?.Replace("&lt;", "<").Replace("&gt;", ">").Replace("&quot;", "\"").Replace("&amp;", "&") ?? "";

    public string RemoveHtmlTags(string text)
    {
        var (result, inside) = (new StringBuilder(text.Length), false);
        foreach (var c in text.Replace("<br>", "\n"))
            if (c is '<' or '>') inside = c == '<';
            else if (!inside) result.Append(c);
        return result.ToString();
    }
}

public class HTMLInstaller : Installer
{
    public override void InstallBindings() => Container.Bind<HTMLManager>().Lazy();
}
