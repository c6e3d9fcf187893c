using System.Text.Encodings.Web;

namespace Orb.Bingo.Javascript.Request;

static class PageScript
{
    /// <summary>A text as a script may hold it: whatever it says, it stays one text.</summary>
    public static string Text(string text) => $"'{JavaScriptEncoder.Default.Encode(text)}'";
}
