namespace Orb.Engine;

/// <summary>Whatever shows one text that others may set: labels, captions.</summary>
public interface IText
{
    string Text { get; set; }
}
