/*
 * Turns the player's clan actions into dialogs, text checks and server requests. Most actions
 * check Enabled, ask through Ask or the rank window, and pass their message to Send, whose waiting
 * window is closed by Answered when the reply comes. Joining runs from JoinClan through the
 * confirmation to SendJoin, and JoinClanResult continues from there. Names and descriptions can be
 * checked by Validate, which calls back with an error or with a hash and time that accompany the
 * later request.
 */
using Orb.Bingo.Window.Confirmation;
using Orb.Bingo.Window.Waiting;
using Orb.Common.Client;
using Privacies = com.orbalt.common.nio.cmd.data.Clan.Type;

namespace Orb.Common.Clan;

// What the player wants. He is asked before anything that others notice, and waits for the server's word.
public partial class ClansManager
{
    /// <summary>To which clan he wanted last.</summary>
    long _askedClanId = -1;

    /// <summary>Where he goes as soon as his application elsewhere is taken back.</summary>
    long _pendingClanId = -1;

    public void ShowClanDialog(WindowClansController.States state)
    {
        if (!Enabled) return;
        _windowManager.Open<WindowClansController>();
        // The applicant is tested first, because MyClan can also be the clan he has applied to;
        // the other way round he would land on the members' page.
        if (state == WindowClansController.States.Unknown)
            OnStateChanged?.Invoke(IsApplicant(_currentUserManager.Id) ? WindowClansController.States.JoinPending
                : MyClan != null ? WindowClansController.States.Members : WindowClansController.States.Join);
        if (_kickedBy is not { } kicker) return;
        // Cleared before the dialog opens, so that the news is told once.
        _kickedBy = null;
        ShowKickedDialog(kicker);
    }

    // ---- dialogs

    WindowConfirmationController? Ask(string content, int width, params List<ConfirmationButtonModel> buttons)
        => _windowManager.Open<WindowConfirmationController>(
            new WindowConfirmationParameters { Content = content, Width = width, Buttons = buttons });

    ConfirmationButtonModel Button(string label, ConfirmationButtonColor color = ConfirmationButtonColor.Green, Action? action = null)
        => new() { Label = Text(label), Color = color, Action = action };

    public void ShowDefaultConfirmationOverlay(string message, Action? confirm, Action? decline = null) => Ask(message, 600,
        Button("LB_CONFIRM", action: confirm), Button("LB_CANCEL", ConfirmationButtonColor.Red, decline));

    void ShowDefaultErrorDialog(string key) => Ask(Text(key), 260, Button("LB_OK"));

    /// <summary>
    /// Pass false for wait if the handler of the answer doesn't call Answered, as with
    /// JoinClanApprove; otherwise the waiting window would not be closed by it.
    /// </summary>
    void Send(Msg request, bool wait = true)
    {
        Env.GetClient().AddMsg(request);
        if (wait) _windowManager.ForceOpen<WindowWaitingController>();
    }

    // ---- texts that need the operator's consent

    public void ValidateClanName(string name, Action<string?, string?, int> done)
    {
        // The callback gets error, hash and time. A null error means success; a failure comes with
        // a null hash and the time 0. An empty name fails at once, without a request.
        if (string.IsNullOrEmpty(name)) done(Text("LB_CLANS_CREATE_ERROR_EMPTY_CLAN_NAME"), null, 0);
        else Validate<ValidateClanNameRequest>(name, done, r => r.Name = name);
    }

    /// <summary>
    /// An empty description is sent for checking, unlike an empty name. The region's codes go along
    /// as one text: EN and US would become "EN,US".
    /// </summary>
    public void ValidateClanDescription(long clanId, string description, Action<string?, string?, int> done) =>
        Validate<ValidateClanDescriptionRequest>(description, done, r => (r.ClanId, r.Description, r.Lang, r.Severity) =
            (clanId, description, string.Join(',', UserRegion?.Code ?? []), _clansConfig.ClansDescriptionSeverity));

    void Validate<TRequest>(string text, Action<string?, string?, int> done, Action<TRequest> fill)
        where TRequest : ValidateClanRequest, new()
    {
        // As a part of an address it would mean another address.
        if (text is "." or "..")
        {
            done(Text("LB_CLANS_CREATE_ERROR_ONLY_DOTS"), null, 0);
            return;
        }
        var request = _signalSender.GetSignal<TRequest>();
        fill(request);
        // Both callbacks are set before the request is sent, so no answer can come too early for
        // them. Each calls done, with a general text if the error brings none.
        request.Succeeded = answer =>
        {
            if (answer.result) done(null, answer.signedHash, answer.time);
            else done(answer.error is { Length: > 0 } error ? error : Text("LB_CLANS_ERROR_INCORRECT_DATA"), null, 0);
        };
        request.Failed = error =>
        {
            OrbLog.LogError(LogType.Clans, "ValidateClan Error");
            done(error.Message is { Length: > 0 } message ? message : Text("LB_ERROR_NO_SERVER"), null, 0);
        };
        _signalSender.Send(request);
    }

    // ---- founding, joining, leaving

    public void CreateClan(string name, string? nameHash, int nameTimestamp, string description, string? descriptionHash,
        int descriptionTimestamp, int region, sbyte badge, Privacies privacy)
    {
        if (Enabled)
            Send(new CClanCreate(name, nameHash, nameTimestamp, description, descriptionHash, descriptionTimestamp, badge, region,
                privacy));
    }

    public void JoinClan(long clanId, string clanName)
    {
        if (Enabled)
            ShowDefaultConfirmationOverlay(Text("LB_CLANS_CONFIRM_JOIN_CLAN", "<clanName>", clanName), () => SendJoin(clanId));
    }

    void SendJoin(long clanId)
    {
        // Remembered because JoinClanResult hands this id to OfferWithdrawal if the player still
        // has an application elsewhere.
        _askedClanId = clanId;
        Send(new CClanJoin { clanId = clanId });
    }

    /// <summary>
    /// The applicantOnly flag sets this request apart from that of LeaveClan; LeaveClanResult
    /// handles the answers to both.
    /// </summary>
    public void CancelApplication(long clanId) => Send(new CClanLeave { clanId = clanId, applicantOnly = true });

    public void LeaveClan()
    {
        if (!Enabled || MyClan is not { } clan) return;
        // A leader is sent to choose a successor only if the list holds a COMMONER and exceeds the
        // limit. With a limit of 5 and a COMMONER among them, six members lead there and five lead
        // to disbanding.
        if (!IsCurrentUserLeader)
            Ask(Text("LB_CLANS_CONFIRM_LEAVE_CLAN", "<clanName>", clan.Name), 260,
                Button("LB_CLANS_LEAVE", action: () => Send(new CClanLeave { clanId = clan.Id })),
                Button("LB_CANCEL", ConfirmationButtonColor.Red));
        else if (clan.MemberList.Any(m => m.Rank == ClanMember.COMMONER) && clan.MemberList.Count > MostMembersToDisband)
            Ask(Text("LB_CLANS_ASSIGN_NEW_LEADER_TO_LEAVE"), 260, Button("LB_YES", action: () => OnClanLeaveRequest?.Invoke(true)),
                Button("LB_NO", ConfirmationButtonColor.Red));
        else
            Ask(Text("LB_CLANS_CONFIRM_LEAVE_CLAN", "<clanName>", clan.Name), 260, Button("LB_CLANS_LEAVE", action: ConfirmDisband),
                Button("LB_CANCEL", ConfirmationButtonColor.Red));
    }

    /// <summary>
    /// The environment's value for this game wins; the config's value is the fallback.
    /// </summary>
    int MostMembersToDisband => Env.GetInt("CLAN_DISBAND_MAX_MEMBERS_" + Protocol.GAME_ID_BINGO, _clansConfig.ClanDisbandMaxMembers);

    void ConfirmDisband()
    {
        // MyClan is checked here and again on the click, since an answer from the server may take
        // the clan away while a dialog is open.
        if (MyClan == null) return;
        Ask(Text("LB_CLANS_CONFIRM_DISBAND_CLAN"), 600, Button("LB_CLANS_CONFIRM_DISBAND_CLAN", ConfirmationButtonColor.Red, () =>
        {
            if (MyClan is { } clan) DisbandClan(clan.Id);
        }), Button("LB_CANCEL", ConfirmationButtonColor.Blue));
    }

    public void DisbandClan(long clanId) => Send(new CClanDisband { clanId = clanId });

    /// <summary>
    /// The rank window only confirms the choice. No rank request is sent: the successor's id
    /// travels with the request to leave, after a second question. Cancelling the rank window
    /// raises OnClanLeaveRequest with false, which takes back the true from LeaveClan.
    /// </summary>
    public void ConfirmLeavingClan(ClanMember successor) => ChangeRank(successor, ClanMember.LEADER, CancelLeavingClan, () =>
    {
        if (MyClan is not { } clan) return;
        Ask(Text("LB_CLANS_YOU_ARE_ABOUT_TO_LEAVE", "<clanName>", clan.Name), 260,
            Button("LB_CONTINUE", action: () => Send(new CClanLeave { clanId = clan.Id, successorId = successor.ClansmanId })),
            Button("LB_CANCEL", ConfirmationButtonColor.Red));
    });

    public void CancelLeavingClan()
    {
        if (Enabled) OnClanLeaveRequest?.Invoke(false);
    }

    // ---- what leaders do

    public void JoinClanApprove(ClanMember member, bool approved)
    {
        if (Enabled && MyClan is { } clan)
            Send(new CClanJoinApproval { clanId = clan.Id, targetId = member.ClansmanId, approved = approved }, wait: false);
    }

    public void KickMember(ClanMember member)
    {
        // The clan is captured now, so the request names the clan for which the question was
        // asked.
        if (!Enabled || MyClan is not { } clan) return;
        ShowDefaultConfirmationOverlay(Text("LB_CLANS_CONFIRM_KICK_PLAYER", "<playerName>", member.Name),
            () => Send(new CClanKick { clanId = clan.Id, targetId = member.ClansmanId }));
    }

    public void SetMemberRank(ClanMember member, sbyte rank)
    {
        if (Enabled && MyClan is { } clan)
            ChangeRank(member, rank, null, () => Send(new CClanSetRank { clanId = clan.Id, clansmanId = member.ClansmanId, rank = rank }));
    }

    /// <summary>
    /// Sends nothing itself. What confirming leads to is up to the caller: a rank request from
    /// SetMemberRank, a further question from ConfirmLeavingClan.
    /// </summary>
    void ChangeRank(ClanMember member, sbyte rank, Action? cancel, Action confirm) => _windowManager.Open<WindowClansChangeRankController>(
        new WindowClansChangeRankParameters { ClanMember = member, Rank = rank, CancelAction = cancel, ConfirmAction = confirm });

    public void RenameClan(string name, long clanId)
    {
        if (!Enabled) return;
        // The name is checked only after the player has agreed, and the request is sent only if
        // the check brings no error, together with its hash and time.
        ShowDefaultConfirmationOverlay(Text("LB_CLANS_CONFIRM_RENAME_CLAN", "<clanName>", name), () => ValidateClanName(name,
            (error, hash, time) =>
            {
                if (string.IsNullOrEmpty(error))
                    Send(new CClanRename { clanId = clanId, name = name, nameHash = hash, nameTimestamp = time });
            }));
    }
}
