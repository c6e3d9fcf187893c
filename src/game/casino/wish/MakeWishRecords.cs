namespace Orb.Common.MakeWish.Mobile;

/// <summary>The operator's events and what their forms ask.</summary>
public class GetCommunityEventResponse
{
    public List<CommunityEvent>? communityEvents;

    public class CommunityEvent
    {
        public int id;
        public string? Title, Description, techName, type, icon;
        public EntryComponents? entryComponents;
        public bool result;
        public ErrorData? errorData;

        public class ErrorData
        {
            public int code;
            public string? message;
        }
    }

    /// <summary>The parts of a form. Without a file, no photo can be added.</summary>
    public class EntryComponents
    {
        public EventMessage? eventMessage;
        public File? file;
        public Amount? amount;
    }

    public class EventMessage
    {
        public bool mandatory;
        public int minLength, maxLength;
        public string? PlaceHolder;
    }

    public class File
    {
        public bool mandatory;
        public int maxSizeMB;

        /// <summary>Media types, as "image/png".</summary>
        public List<string>? allowedFileTypes;
        public string? Description;

        /// <summary>Their endings, as "png".</summary>
        public IReadOnlyList<string> Endings => [.. (allowedFileTypes ?? []).Select(t => t[(t.LastIndexOf('/') + 1)..])];
    }

    public class Amount
    {
        public bool mandatory;
        public int minAmount, maxAmount;
    }
}

/// <summary>What the server says of a form.</summary>
public class UserCommonResponse
{
    public bool result;
    public ErrorData? errorData;

    public class ErrorData
    {
        public int code;
        public string? message;
        public MessageData? messageData;
    }

    /// <summary>What is wrong with each field.</summary>
    public class MessageData
    {
        public List<string>? file, eventMessage, email;
    }
}

/// <summary>A filled-in form.</summary>
public record CommunityEventUserData(string EventMessage, string Email, bool? SubscribeToNewsletter = null,
    CommunityEventUserData.FileDto? File = null, CommunityEventUserData.ExtraDataDto? ExtraData = null)
{
    public record FileDto(string FileName, byte[] Data);

    public record ExtraDataDto(string Parameter, string Value);

    /// <summary>For the log, which the player's address doesn't concern.</summary>
    public override string ToString() => $"SubscribeToNewsletter: {SubscribeToNewsletter}, EventMessage: {EventMessage}, "
        + $"File: {(File == null ? "" : $"{File.FileName} ({File.Data.Length} B)")}, "
        + $"ExtraData: {(ExtraData == null ? "" : $"{ExtraData.Parameter} = {ExtraData.Value}")}";
}
