using System.Text.Json;

namespace Orb.Common.WebCommand;

/// <summary>The server wants something fetched again; the action's name tells what.</summary>
public class WebCommandSync : Message, IMessageSync
{
    public string? Action;

    public override void Clear() => Action = null;
}

public class WebCommandHandler() : PlatformSyncHandler<WebCommandSync, SWebCommand>(Protocol.S_WEB_COMMAND)
{
    protected override void Fill(WebCommandSync to, SWebCommand from)
    {
        // Some commands come in single quotes.
        using var command = JsonDocument.Parse(from.cmd!.Replace("'{", "{").Replace("}'", "}"));
        to.Action = command.RootElement.TryGetProperty("action", out var action) ? action.GetString() : null;
    }
}
