using System.Text.Json;
using Orb.Framework.Core.Signals.Domain;
using Orb.Framework.Helpshift.Data.Events;
using Map = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace Orb.Framework.Helpshift
{
    public enum LogType { Helpshift = 0 }

    /// <summary>The desk names its events the same, but for capitals.</summary>
    public enum HelpshiftEventType
    {
        None = 0, WidgetToggle = 1, ConversationStart = 2, MessageAdd = 3, CsatSubmit = 4, ConversationStatus = 5, ConversationEnd = 6,
        ConversationRejected = 7, ConversationResolved = 8, ConversationReopened = 9, HelpshiftSessionStarted = 10,
        HelpshiftSessionEnded = 11, ReceivedUnreadMessageCount = 12, UserAuthFailure = 13, InputFocusChange = 14
    }
}

namespace Orb.Framework.Helpshift.Data.Events
{
    /// <summary>What comes with an event. What is missing reads as nothing; a value of another kind is an error.</summary>
    public abstract class HelpshiftEventData(Map? data)
    {
        protected T? Get<T>(string key) => data != null && data.TryGetValue(key, out var value) && value != null ? (T)value : default;

        public override string ToString() => $"{GetType().Name} :: {(data == null ? "null" : JsonSerializer.Serialize(data))}";
    }

    public class HelpshiftWidgetToggleEventData(Map? data) : HelpshiftEventData(data)
    {
        public bool SdkVisible => Get<bool>("visible");
    }

    public class HelpshiftConversationStartEventData(Map? data) : HelpshiftEventData(data)
    {
        public string? Message => Get<string>("message");
    }

    public class HelpshiftMessageAddEventData(Map? data) : HelpshiftEventData(data)
    {
        public string? MessageType => Get<string>("type");
        public string? MessageBody => Get<string>("body");
    }

    public class HelpshiftCsatSubmitEventData(Map? data) : HelpshiftEventData(data)
    {
        public long CsatRating => Get<long>("rating");
        public string? AdditionalFeedback => Get<string>("additionalFeedback");
    }

    public class HelpshiftConversationStatusEventData(Map? data) : HelpshiftEventData(data)
    {
        public string? LatestIssueId => Get<string>("latestIssueId");
        public string? LatestIssuePublishId => Get<string>("latestIssuePublishId");
        public bool IsIssueOpen => Get<bool>("open");
    }

    public class HelpshiftReceivedUnreadMessageCountEventData(Map? data) : HelpshiftEventData(data)
    {
        public long MessageCount => Get<long>("count");
        public bool FromCache => Get<bool>("fromCache");
    }

    public class HelpshiftAuthFailureEventData(Map? data) : HelpshiftEventData(data)
    {
        public string? Message => Get<string>("message");
    }
}

namespace Orb.Framework.Helpshift.Signals
{
    public class HelpshiftDelegateSignal : Signal
    {
        public HelpshiftEventType EventType { get; set; }
        public Map? Result { get; set; }
        public override void Clear() => (EventType, Result) = (HelpshiftEventType.None, null);
    }

    public class HelpshiftUserCompletedSurveySignal : Signal
    {
        public HelpshiftCsatSubmitEventData? Result { get; set; }
        public override void Clear() => Result = null;
    }

    public class HelpshiftAuthenticationFailedSignal : Signal
    {
        public string? Reason { get; set; }
        public override void Clear() => Reason = null;
    }

    public class HelpshiftServiceInitializedSignal : Signal;

    public class HelpshiftChangeUserSignal : Signal;

    public class HelpshiftCheckConversationSignal : Signal;

    public class HelpshiftRequestUnreadMessagesSignal : Signal
    {
        public bool IsAsync { get; set; }
        public override void Clear() => IsAsync = false;
    }
}
