namespace Orb.Common.Util.support;

/// <summary>Cuts a text at any of the delimiter characters.</summary>
public class StringTokenizer(string str, string delim = " \t\n\r\f", bool retDelims = false)
{
    readonly int len = str.Length;
    int pos;

    public bool hasMoreTokens()
    {
        if (!retDelims) pos = PassDelimiters(pos);
        return pos < len;
    }

    /// <summary>Takes new delimiters for this and all later tokens.</summary>
    public string nextToken(string delimiters)
    {
        delim = delimiters;
        return nextToken();
    }

    public string nextToken()
    {
        if (pos < len && IsDelimiter(pos))
        {
            if (retDelims) return str[pos++].ToString();
            pos = PassDelimiters(pos);
        }
        if (pos >= len) throw new IndexOutOfRangeException("No more tokens");
        var start = pos;
        pos = PassToken(pos);
        return str[start..pos];
    }

    public int countTokens()
    {
        var count = 0;
        for (var i = pos; i < len; count++)
        {
            if (!IsDelimiter(i))
            {
                i = PassToken(i);
                continue;
            }
            i++;
            if (!retDelims) count--;
        }
        return count;
    }

    bool IsDelimiter(int i) => delim.Contains(str[i]);
    int PassDelimiters(int i)
    {
        while (i < len && IsDelimiter(i)) i++;
        return i;
    }
    int PassToken(int i)
    {
        while (i < len && !IsDelimiter(i)) i++;
        return i;
    }
}
