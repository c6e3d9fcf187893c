using Orb.Common.Client.content;
using Orb.Framework.Clearable;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Signals;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using Orb.Framework.WindowSystem;
using R3;

namespace Orb.Bingo.Game;

/// <summary>What players are called to who have come to play bingo. They take turns in this order.</summary>
public enum Invitation { Film, Event, Teams, Account, Campaign, Offer, Rating }

public interface IInvitations
{
    /// <summary>They come after a round, one at a time.</summary>
    bool TakeTurns { get; }

    /// <summary>Invites the player as soon as it disturbs nobody; never the next player.</summary>
    /// <param name="open">Opens the window, or says that there is no need any more.</param>
    void Add(Invitation to, Func<bool> open);
}

public class InvitationsConfig : Config
{
    /// <summary>
    /// Whoever has come to play isn't held up: one invitation comes each time when he is back in the lobby after a round. Otherwise all of
    /// them come at the start, one after the other.
    /// </summary>
    [Config(Name = "ENABLE_INVITATIONS_AFTER_ROUND")] public bool AfterRound { get; set; }
}

public class InvitationsUserConfig : PropertyUserConfig
{
    /// <summary>The last one. Next time it is the others' turn.</summary>
    [UserConfigProperty("USER_CFG_LAST_INVITATION", false, false)]
    public ReactiveProperty<int> Last { get; } = new(-1);
}

public class Invitations : IInvitations, IClearable, IDisposable
{
    /// <summary>Seconds in the lobby: what is due there, as a gift, comes first, and then the invitation waits for the next time.</summary>
    const double Breath = .6;

    static readonly int kinds = Enum.GetValues<Invitation>().Length;

    readonly ISignalSubscriber _signals;
    readonly IQuietMoments _quietMoments;
    readonly IWindowManager _windows;
    readonly InvitationsConfig _config;
    readonly InvitationsUserConfig _userConfig;
    readonly Lazy<ContentPane> _contentPane;
    readonly List<(Invitation To, Func<bool> Open)> waiting = [];
    bool hasPlayed;

    public Invitations(ISignalSubscriber signals, IQuietMoments quietMoments, IWindowManager windows, InvitationsConfig config,
        InvitationsUserConfig userConfig, Lazy<ContentPane> contentPane)
    {
        (_signals, _quietMoments, _windows) = (signals, quietMoments, windows);
        (_config, _userConfig, _contentPane) = (config, userConfig, contentPane);
        _signals.Subscribe<EndOfRoundSignal>(OnEndOfRound);
        _signals.Subscribe<ScreenChangeSignal>(OnScreenChange);
    }

    public void Dispose() => _signals.UnsubscribeAll(this);

    public void Clear()
    {
        waiting.Clear();
        hasPlayed = false;
    }

    public bool TakeTurns => _config.AfterRound;

    public void Add(Invitation to, Func<bool> open)
    {
        if (TakeTurns) waiting.Add((to, open));
        else _quietMoments.Run(() => open());
    }

    void OnEndOfRound(EndOfRoundSignal signal) => hasPlayed = true;

    void OnScreenChange(ScreenChangeSignal signal)
    {
        if (hasPlayed && waiting.Count > 0) Delay.Call(Breath, Invite);
    }

    void Invite()
    {
        if (!hasPlayed || !_contentPane.Value.IsLandingScreenVisible || _windows.IsCovered()) return;
        var last = _userConfig.Last.Value;
        foreach (var next in waiting.OrderBy(w => ((int)w.To - last - 1 + kinds) % kinds).ToArray())
        {
            waiting.Remove(next);
            if (!next.Open()) continue;
            (hasPlayed, _userConfig.Last.Value) = (false, (int)next.To);
            return;
        }
    }
}
