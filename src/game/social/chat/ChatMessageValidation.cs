using Orb.Framework.Core.Signals.Domain;

namespace Orb.Common.Chat;

/// <summary>Looks at typed lines before they are sent. Bind it, and the chat asks it.</summary>
public interface IChatMessageValidator
{
    /// <summary>The line as it goes on, or null when it goes no further.</summary>
    string? Validate(string message, List<string> resultMessages);
}

public class ChatMessageValidationManager(Container _container)
{
    IReadOnlyList<IChatMessageValidator>? _chatMessageValidators;

    /// <param name="resultMessages">Takes what the player is to be told.</param>
    public string? Validate(string message, List<string> resultMessages)
    {
        var line = message;
        foreach (var validator in _chatMessageValidators ??= _container.All<IChatMessageValidator>())
            if (line != null)
                line = validator.Validate(line, resultMessages);
        return line;
    }
}

/// <summary>The player has copied a text out of the chat.</summary>
public class TextCopiedSignal : Signal
{
    public string copiedText = "";
    public override void Clear() => copiedText = "";
}
