using Orb.Common.CallToAction;
using Orb.Framework.HttpClient.Serialization;

namespace Orb.Common.Announcement;

/// <summary>News that the server pushes at any time. Each kind belongs to a feature of its own; every field may be missing.</summary>
public class AnnouncementDTO
{
    /// <summary>"toaster" is shown as a notice, "lbstatus" tells how the live show goes on.</summary>
    public string? type, subtype;

    public string? title, description, imageURL;
    public CallToAction? callToAction;

    // Of the live show.
    public string? status, notification, winCondition;
    public string[]? balls;

    public class CallToAction
    {
        public string? buttonType, buttonText;
        public ButtonAction? buttonAction;
    }
}

public class SAnnouncementSync : Message, IMessageSync
{
    public AnnouncementDTO Announcement = null!;
}

public class SAnnouncementHandler() : PlatformSyncHandler<SAnnouncementSync, SAnnouncement>(Protocol.S_ANNOUNCEMENT)
{
    static readonly DefaultJsonSerializer json = new();

    public override void Handle(SAnnouncement msg)
    {
        var announcement = json.Deserialize<AnnouncementDTO?>(msg.announcementJson ?? "null");
        if (announcement?.type == null) return;
        var message = GetMessage();
        message.Announcement = announcement;
        Send(message);
    }
}
