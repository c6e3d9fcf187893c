namespace Orb.Common.Client.nio.ingamecom;

/// <summary>One thing that an answer from the web wants done.</summary>
public class Action
{
    public string? result, headerText, title, bodyText;
}
