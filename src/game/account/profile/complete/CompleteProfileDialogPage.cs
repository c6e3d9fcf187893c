using System.Numerics;
using Orb.Game.Kit;

namespace Orb.Common.CompleteProfile.Mobile;

/// <summary>A page of the form.</summary>
public abstract class CompleteProfileDialogPage(Node parent, Vector2 size)
{
    protected const float RowHeight = 92, Gap = 20, Column = 300;

    /// <summary>Says beside a field what the server doesn't like of it; empty when all is well.</summary>
    protected Dictionary<string, Action<string>> Complain { get; } = [];

    public Vector2 Size { get; } = size;
    public Node Node { get; } = Kit.Group(parent, "Page").At(0, 0, size.X, size.Y);
    public event Action? Changed;

    /// <summary>Whether the player can go on.</summary>
    public virtual bool CheckInformation() => true;

    /// <summary>What to send. Null when there is nothing.</summary>
    public virtual Dictionary<string, string?>? GetInformation() => null;

    /// <summary>Returns what concerns none of its fields.</summary>
    public IEnumerable<string> HandleErrors(Dictionary<string, string> errors)
    {
        foreach (var (name, message) in errors)
            if (Complain.GetValueOrDefault(name) is { } complain) complain(message);
            else yield return message;
    }

    protected void OnChanged() => Changed?.Invoke();

    /// <summary>The service writes "false" for nothing.</summary>
    protected static string Known(string? value) => value is null or "false" ? "" : value;

    protected static string Marked(string key, bool required = true) => Text(key) + (required ? "*" : "");

    protected void Title(string text, float x, float y, float width)
        => Kit.Text(Node, text, Fonts.Label, Hue.InkSoft, Align.Left, "Title").At(x + 2, y, width, 20);

    protected InputField Field(string text, string value, float x, float y, float width, bool required = true, string name = "")
    {
        if (text != "") Title(Marked(text, required), x, y, width);
        var field = Kit.Field(Node, "", name: text).At(x, y + 22, width, 42);
        field.SetWithoutEvent(value);
        field.Changed += _ => OnChanged();
        if (name != "") Complain[name] = field.Error;
        return field;
    }

    protected DropDown Choice(IEnumerable<string> options, int chosen, float x, float y, float width)
        => Kit.DropDown(Node, options, Math.Max(0, chosen), _ => OnChanged()).At(x, y + 22, width, 42);
}

/// <summary>The first and the last page only say something.</summary>
public class WordsPage : CompleteProfileDialogPage
{
    const float Width = 432;
    readonly HostLook host;

    public WordsPage(Node parent, string words, string art = "puffin") : base(parent, new(Width, HostLook.Height + 6))
        => host = Kit.Host(Node, words, art).At(0, 0, Width, HostLook.Height);

    /// <summary>In place of the host.</summary>
    public void Show(Sprite picture)
    {
        var shown = new Node("Picture", Node).At(0, 0, HostLook.Width, HostLook.Height).Add<Picture>();
        (shown.Sprite, shown.KeepAspect) = (picture, true);
        host.Node.Find("Host")!.Active = false;
    }
}
