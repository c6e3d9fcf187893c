namespace Orb.Bingo.HTML;

public interface IHTMLManager
{
    /// <summary>Line breaks stay, everything else between angle brackets goes.</summary>
    string RemoveHtmlTags(string text);
}
