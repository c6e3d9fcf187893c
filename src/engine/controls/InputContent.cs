namespace Orb.Engine;

/// <summary>What an input field takes.</summary>
public enum InputContent { Standard, Integer, Decimal, Alphanumeric, Name, Email, Password }

static class InputContents
{
    /// <summary>The character as it goes into the text between its two parts, or NUL when it isn't wanted there.</summary>
    public static char Take(this InputContent content, ReadOnlySpan<char> head, ReadOnlySpan<char> tail, char c)
    {
        var before = head.Length > 0 ? head[^1] : '\0';
        var after = tail.Length > 0 ? tail[0] : '\0';
        switch (content)
        {
            case InputContent.Integer or InputContent.Decimal:
                if (c == ',') c = '.';
                var fits = char.IsAsciiDigit(c) && after != '-' || c == '-' && head.Length == 0 && after != '-' || c == '.'
                    && content == InputContent.Decimal && after != '-' && !head.Contains('.') && !tail.Contains('.');
                return fits ? c : '\0';
            case InputContent.Alphanumeric: return char.IsAsciiLetterOrDigit(c) ? c : '\0';
            case InputContent.Name:
                if (char.IsLetter(c)) return before is '\0' or ' ' or '-' ? char.ToUpper(c) : c;
                return c is ' ' or '\'' or '-' && char.IsLetter(before) && after is not (' ' or '\'' or '-') ? c : '\0';
            case InputContent.Email:
                if (c == '@') return head.Contains('@') || tail.Contains('@') ? '\0' : c;
                if (c == '.') return before == '.' || after == '.' ? '\0' : c;
                return char.IsLetterOrDigit(c) || "!#$%&'*+-/=?^_`{|}~".Contains(c) ? c : '\0';
            default: return c;
        }
    }
}
