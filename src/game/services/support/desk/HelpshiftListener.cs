using System.Text.Json;
using Orb.Framework.Core.Signals;
using Orb.Framework.Helpshift.Data.Events;
using Orb.Framework.Helpshift.Signals;

namespace Orb.Framework.Helpshift;

/// <summary>Turns what the desk tells, on whatever thread, into signals.</summary>
public class HelpshiftListener(ISignalSender _signalSender)
{
    public void HandleHelpshiftEvent(string eventName, IReadOnlyDictionary<string, object?>? eventData) => MainThread.Post(() =>
    {
        OrbLog.Log(LogType.Helpshift, "HELPSHIFT :: Event received {0}, Data: {1}", eventName, JsonSerializer.Serialize(eventData));
        if (!Enum.TryParse<HelpshiftEventType>(eventName, ignoreCase: true, out var type)
            || type is HelpshiftEventType.None or HelpshiftEventType.InputFocusChange || !Enum.IsDefined(type)) return;
        if (type == HelpshiftEventType.CsatSubmit)
        {
            var survey = _signalSender.GetSignal<HelpshiftUserCompletedSurveySignal>();
            survey.Result = new HelpshiftCsatSubmitEventData(eventData);
            _signalSender.Send(survey);
            return;
        }
        var signal = _signalSender.GetSignal<HelpshiftDelegateSignal>();
        (signal.EventType, signal.Result) = (type, eventData);
        _signalSender.Send(signal);
    });

    public void AuthenticationFailedForUser(string reason) => MainThread.Post(() =>
    {
        OrbLog.Log(LogType.Helpshift, "Authentication failed. Reason : {0}", reason);
        var signal = _signalSender.GetSignal<HelpshiftAuthenticationFailedSignal>();
        signal.Reason = reason;
        _signalSender.Send(signal);
    });
}
