using System.Globalization;
using System.Text;

namespace Orb.Common.Chat;

/// <summary>What players say to each other, as client and server let it pass.</summary>
public static class ChatText
{
    /// <summary>More marks above one letter belong to no script: they would cover the lines around.</summary>
    const int MostMarks = 4;

    /// <summary>Without control characters, without those that turn the direction of other texts, and no longer than a limit.</summary>
    public static string Clean(string text, int longest)
    {
        if (text.Length <= longest && IsPlain(text)) return text;
        var clean = new StringBuilder(Math.Min(text.Length, longest));
        var marks = 0;
        foreach (var rune in text.EnumerateRunes())
        {
            if (clean.Length + rune.Utf16SequenceLength > longest) break;
            var kind = Rune.GetUnicodeCategory(rune);
            marks = kind is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark ? marks + 1 : 0;
            if (marks > MostMarks || kind is UnicodeCategory.Control or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator) continue;
            if (rune.Value is >= 0x202A and <= 0x202E or >= 0x2066 and <= 0x2069 or 0xFFFC or 0xFFFD) continue;
            clean.Append(rune.ToString());
        }
        return clean.ToString();
    }

    static bool IsPlain(string text)
    {
        foreach (var c in text) if (c is < ' ' or >= '\u007F' and < '\u00A0' or >= '\u0300') return false;
        return true;
    }
}
