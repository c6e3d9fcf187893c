using Orb.Framework.Clearable;
using Orb.Framework.Core.Signals;
using Orb.Framework.Helpshift.Data.Events;
using Orb.Framework.Helpshift.Models;
using Orb.Framework.Helpshift.Signals;

namespace Orb.Framework.Helpshift.Observers;

/// <summary>Knows whether a conversation with the support is open.</summary>
public class HelpshiftConversationStatusObserver : IDisposable
{
    readonly ISignalSender _signalSender;
    readonly ISignalSubscriber _signalSubscriber;
    readonly HelpshiftServiceModel _model;

    public HelpshiftConversationStatusObserver(ISignalSender signalSender, ISignalSubscriber signalSubscriber, HelpshiftServiceModel model)
    {
        (_signalSender, _signalSubscriber, _model) = (signalSender, signalSubscriber, model);
        _signalSubscriber.Subscribe<HelpshiftDelegateSignal>(OnEvent);
        _signalSubscriber.Subscribe<HelpshiftChangeUserSignal>(OnChangeUser);
    }

    public void Dispose() => _signalSubscriber.UnsubscribeAll(this);

    void OnEvent(HelpshiftDelegateSignal signal) => _model.IsConversationOpen.Value = signal.EventType switch
    {
        HelpshiftEventType.ConversationStart => true,
        HelpshiftEventType.ConversationStatus => new HelpshiftConversationStatusEventData(signal.Result).IsIssueOpen,
        HelpshiftEventType.ConversationEnd or HelpshiftEventType.ConversationRejected or HelpshiftEventType.ConversationResolved => false,
        _ => _model.IsConversationOpen.Value,
    };

    void OnChangeUser(HelpshiftChangeUserSignal signal)
    {
        _model.IsConversationOpen.Value = false;
        _signalSender.SendEmpty<HelpshiftCheckConversationSignal>();
    }
}

/// <summary>Asks from time to time how many answers the player hasn't read.</summary>
public class HelpshiftUnreadMessagesObserver : ITickable, IClearable, IDisposable
{
    readonly ISignalSender _signalSender;
    readonly ISignalSubscriber _signalSubscriber;
    readonly HelpshiftServiceModel _model;
    readonly HelpshiftInitializationSettings _settings;
    double _next = double.PositiveInfinity;

    public HelpshiftUnreadMessagesObserver(ISignalSender signalSender, ISignalSubscriber signalSubscriber, HelpshiftServiceModel model,
        HelpshiftInitializationSettings settings)
    {
        _signalSender = signalSender;
        _signalSubscriber = signalSubscriber;
        _model = model;
        _settings = settings;
        if (_settings.UnreadMessagesPingInterval < 1) return;
        _signalSubscriber.Subscribe<HelpshiftDelegateSignal>(OnEvent);
        _signalSubscriber.Subscribe<HelpshiftChangeUserSignal>(OnChangeUser);
    }

    public void Dispose() => _signalSubscriber.UnsubscribeAll(this);

    public void Clear() => _next = double.PositiveInfinity;

    public void Tick()
    {
        if (Clock.RealNow < _next) return;
        StartTimer();
        Ask();
    }

    void StartTimer() => _next = Clock.RealNow + _settings.UnreadMessagesPingInterval;

    void Ask()
    {
        var signal = _signalSender.GetSignal<HelpshiftRequestUnreadMessagesSignal>();
        signal.IsAsync = _settings.UnreadMessagesRequestAsync;
        _signalSender.Send(signal);
    }

    void OnEvent(HelpshiftDelegateSignal signal)
    {
        switch (signal.EventType)
        {
            case HelpshiftEventType.ConversationStart:
                StartTimer();
                Ask();
                break;
            case HelpshiftEventType.ConversationEnd or HelpshiftEventType.ConversationRejected or HelpshiftEventType.ConversationResolved:
                Clear();
                break;
            case HelpshiftEventType.HelpshiftSessionEnded: _model.UnreadMessages.Value = 0; break;
            case HelpshiftEventType.ReceivedUnreadMessageCount:
                _model.UnreadMessages.Value = (int)new HelpshiftReceivedUnreadMessageCountEventData(signal.Result).MessageCount;
                break;
        }
    }

    void OnChangeUser(HelpshiftChangeUserSignal signal)
    {
        _model.UnreadMessages.Value = 0;
        StartTimer();
    }
}
