/*
 * Handles the server's answers about founding, joining, ranks, kicks, leaving, disbanding and
 * changes to a clan. Nearly all handlers begin with Answered and then switch on the status:
 * success updates the clan records and raises events, while most failures show an error dialog.
 * Since answers also concern other members, handlers compare user and clan ids before they touch
 * the player's own state. The fields _askedClanId and _pendingClanId, set when requests are made,
 * carry a wish to join across the withdrawal of an older application.
 */
using Orb.Bingo.Window.Confirmation;
using Orb.Framework.SharedSignals.AnalyticsSignals;
using Orb.Framework.WindowSystem;

namespace Orb.Common.Clan;

// What the server says to requests, the player's own and those of others in his clan.
public partial class ClansManager
{
    /// <summary>Who has put the player out of his clan; null once he knows. A clan without a leader names itself.</summary>
    string? _kickedBy;

    /// <summary>Tells that the leader has his application.</summary>
    WindowConfirmationController? _applied;

    /// <summary>False while there are no clans for this player. Nothing is waited for any more.</summary>
    bool Answered()
    {
        // Send puts up a waiting window with each request that waits; closing the system layer
        // ends that wait. Handlers call this before they show a dialog of their own.
        if (Enabled) _windowManager.CloseWindows(WindowLayer.System);
        return Enabled;
    }

    void CreateClanResult(SClanCreateSync m)
    {
        if (!Answered()) return;
        switch (m.StatusCode)
        {
            case SClanCreateSync.CreateCode.Success:
                // The signal below goes out even if the answer brought no record.
                if (m.Clan != null) AddOrUpdateClan(m.Clan);
                _signalSender.SendEmpty<ClanCreatedSignal>();
                break;
            case SClanCreateSync.CreateCode.AlreadyClanMember: ShowDefaultErrorDialog("LB_CLANS_ERROR_ALREADY_CLAN_MEMBER"); break;
            case SClanCreateSync.CreateCode.DontMeetLevelRequirements:
                ShowDefaultErrorDialog("LB_CLANS_ERROR_DONT_MEET_LEVEL_REQUIREMENTS");
                break;
            case SClanCreateSync.CreateCode.NotEnoughMoney: _shopManager.ShowShopOutOfMoney(null, null); break;
        }
    }

    // ---- joining

    void JoinClanResult(SClanJoinSync m)
    {
        if (!Answered()) return;
        switch (m.StatusCode)
        {
            case SClanJoinSync.JoinCode.Success: Joined(m); break;
            // The order of the guarded cases matters. OfferWithdrawal needs the name of MyClan, so
            // the case without a clan comes first; the unguarded case further down is left for
            // players who really are members.
            case SClanJoinSync.JoinCode.AlreadyClanMember when MyClan == null: break;
            case SClanJoinSync.JoinCode.AlreadyClanMember when IsOwnApplicant: OfferWithdrawal(_askedClanId); break;
            case SClanJoinSync.JoinCode.DontMeetLevelRequirements:
                ShowDefaultErrorDialog("LB_CLANS_ERROR_DONT_MEET_LEVEL_REQUIREMENTS");
                break;
            case SClanJoinSync.JoinCode.AlreadyClanMember: ShowDefaultErrorDialog("LB_CLANS_ERROR_ALREADY_CLAN_MEMBER"); break;
            case SClanJoinSync.JoinCode.ClanSizeLimitReached:
                ShowDefaultErrorDialog("LB_CLANS_ERROR_CLAN_SIZE_LIMIT_REACHED");
                // The clan was offered to the player but has no room, so the list is fetched anew.
                // The same is done below for a clan that no longer exists.
                RequestClanList("");
                break;
            case SClanJoinSync.JoinCode.ClanIsInviteOnly: ShowDefaultErrorDialog("LB_CLANS_ERROR_CLAN_IS_CLOSED"); break;
            case SClanJoinSync.JoinCode.UnknownClan:
                ShowDefaultErrorDialog("LB_CLANS_ERROR_UNKNOWN_CLAN");
                RequestClanList("");
                break;
            case SClanJoinSync.JoinCode.Forbidden: ShowDefaultErrorDialog("LB_CLANS_CREATE_ERROR_FORBIDDEN"); break;
            case SClanJoinSync.JoinCode.ClanApplicationLimitReached:
                ShowDefaultErrorDialog("LB_CLANS_ERROR_CLAN_APPLICATION_LIMIT_REACHED");
                break;
        }
    }

    void Joined(SClanJoinSync m)
    {
        // The rank tells an application from a real entry. An applying player gets the dialog and
        // OnClanLeftOrApply; once accepted, he comes through here again with another rank, the
        // dialog is closed and OnJoinClan is raised.
        var (clanId, isApplicant, record) = (m.ClanId, m.Rank == ClanMember.APPLICANT, m.Clan);
        var person = new Clansman { id = m.ClansmanId, userId = m.ClansmanUserId, name = m.Name, rank = m.Rank };
        // Without a full record only the person is merged into the clan. This comes before the
        // events, so that their listeners find the new state.
        AddOrUpdateClan(record ?? Partial(clanId, person));
        var mine = _currentUserManager.IsCurrentPlayer(person.userId);
        // The leader may be quicker than the reader.
        if (mine && _applied is { IsOpen: true } read) read.Close();
        // The dialog names the clan, and only a full record has the name.
        if (mine && isApplicant && record != null)
        {
            _applied = Ask(Text("LB_CLANS_APPLIED", "<clanName>", record.name), 260, Button("LB_CONFIRM"));
            OnClanLeftOrApply?.Invoke();
        }
        // Raised for the player as well as for others who enter his clan, but not for applicants.
        if (MyClan?.Id == clanId && !isApplicant) OnJoinClan?.Invoke(person.name ?? "");
    }

    /// <summary>He waits elsewhere, and can't wait at two doors.</summary>
    void OfferWithdrawal(long clanId) => ShowDefaultConfirmationOverlay(
        Text("LB_CLANS_CANCEL_APPLICATION_TO_CONTINUE", "<clanName>", MyClan!.Name), () =>
        {
            // Checked again on confirmation, because the leader may have decided while the dialog
            // was open.
            if (IsOwnApplicant)
            {
                // An applicant at clan 2 who asks for clan 5 gets 5 stored here and his
                // application at 2 cancelled. LeaveClanResult then takes the 5 and sends the new
                // request. It must be stored before the cancellation is sent.
                _pendingClanId = clanId;
                CancelApplication(MyClan!.Id);
            }
            // Meanwhile he was refused; an accepted one stays where he is.
            else if (MyClan == null) SendJoin(clanId);
        });

    void JoinClanApproveResult(SClanJoinApprovalSync m)
    {
        // Answered isn't called here, because JoinClanApprove sends without a waiting window and
        // there is none to close.
        if (Enabled && m.StatusCode == SClanJoinApprovalSync.JoinApprovalCode.UnknownClansman)
            ShowDefaultErrorDialog("LB_CLANS_ERROR_CLAN_APPLICANT_FAILED_JOIN");
    }

    void SetMemberRankResult(SClanSetRankSync m)
    {
        if (!Answered()) return;
        switch (m.StatusCode)
        {
            // Only success goes on to the update below the switch; the other codes return.
            case SClanSetRankSync.RankCode.Success: break;
            case SClanSetRankSync.RankCode.AccessDenied:
                ShowDefaultErrorDialog("LB_CLANS_ERROR_ACCESS_DENIED");
                return;
            case SClanSetRankSync.RankCode.UnknownClansman:
                ShowDefaultErrorDialog("LB_CLANS_ERROR_UNKNOWN_CLANSMAN");
                return;
            case SClanSetRankSync.RankCode.NotAllowedTarget:
                ShowDefaultErrorDialog("LB_CLANS_ERROR_NOT_ALLOWED_TARGET");
                return;
            case SClanSetRankSync.RankCode.NotAllowedRank:
                ShowDefaultErrorDialog("LB_CLANS_ERROR_NOT_ALLOWED_RANK");
                return;
            default: return;
        }
        var (clanId, clansmanId, rank) = (m.ClanId, m.ClansmanId, m.Rank);
        var member = MyClan?.Id == clanId ? MyClan.GetClansman(clansmanId) : null;
        // Has to be read before the update, which brings the new rank. Only someone who was an
        // applicant until now counts as having joined; a promoted member raises no OnJoinClan.
        var accepted = member?.Rank == ClanMember.APPLICANT;
        // A member who isn't found, as in any clan but the player's own, goes in with the user id
        // -1.
        AddOrUpdateClan(Partial(clanId, new Clansman { userId = member?.UserId ?? -1, id = clansmanId, rank = rank }));
        if (accepted) OnJoinClan?.Invoke(member!.Name);
    }

    // ---- leaving

    void KickMemberResult(SClanKickSync m)
    {
        if (!Answered()) return;
        switch (m.StatusCode)
        {
            case SClanKickSync.KickCode.Success: break;
            case SClanKickSync.KickCode.AccessDenied:
                ShowDefaultErrorDialog("LB_CLANS_ERROR_ACCESS_DENIED");
                return;
            case SClanKickSync.KickCode.UnknownClansman:
                ShowDefaultErrorDialog("LB_CLANS_ERROR_UNKNOWN_CLANSMAN");
                return;
            case SClanKickSync.KickCode.NotAllowedTarget:
                ShowDefaultErrorDialog("LB_CLANS_ERROR_NOT_ALLOWED_TARGET");
                return;
            default: return;
        }
        if (MyClan is not { } clan || clan.Id != m.ClanId) return;
        // The name is looked up while the member is still in the clan, since it is needed after
        // his removal.
        var (userId, name) = (m.ClansmanUserId, clan.GetClansmanName(m.ClansmanId));
        if (_currentUserManager.IsCurrentPlayer(userId))
        {
            var kicker = clan.ClanLeader?.Name ?? clan.Name;
            // With the clan window closed, the name waits in _kickedBy until ShowClanDialog shows
            // it and clears the field.
            if (WindowClansController.IsVisible) ShowKickedDialog(kicker);
            else _kickedBy = kicker;
            OnClanLeftOrApply?.Invoke();
            OnKickByPlayer?.Invoke(kicker, clan.AvatarId);
            clan.RemoveMember(userId);
            ForgetMyClan();
        }
        else
        {
            clan.RemoveMember(userId);
            ClanUpdated?.Invoke(clan);
            OnClanMemberListUpdated?.Invoke(clan.MemberList);
        }
        if (name != null) OnKickPlayer?.Invoke(name);
    }

    void ShowKickedDialog(string kicker)
        => Ask(Text("LB_CLANS_PLAYER_KICKED_DESCRIPTION", "<playerName>", kicker), 260, Button("LB_CLANS_PLAYER_KICKED_CONFIRM"));

    /// <summary>Also the end of an application, by whoever's wish.</summary>
    void LeaveClanResult(SClanLeaveSync m)
    {
        if (!Answered()) return;
        // The waiting clan is taken out before the status is checked, so a failed withdrawal can't
        // leave it behind for some later departure to join. Another member's departure leaves it
        // alone.
        var (uid, isMe, next) = (m.Uid, _currentUserManager.IsCurrentPlayer(m.Uid), _pendingClanId);
        if (isMe) _pendingClanId = -1;
        if (m.StatusCode != SClanLeaveSync.LeaveCode.Success)
        {
            ShowDefaultErrorDialog("LB_CLANS_ERROR_ALREADY_CLAN_MEMBER");
            return;
        }
        if (GetClan(m.ClanId) is not { } clan) return;
        // Both are read before the removal, after which the clan could no longer tell them.
        var (wasApplicant, name) = (clan.IsApplicant(uid), clan.GetMember(uid)?.Name);
        clan.RemoveMember(uid);
        if (!isMe)
        {
            if (clan != MyClan) return;
            // An applicant who withdraws was no member yet, so only the list is updated.
            if (!wasApplicant && name != null) MemberLeaveClan?.Invoke(uid, name);
            ClanUpdated?.Invoke(clan);
            OnClanMemberListUpdated?.Invoke(clan.MemberList);
            return;
        }
        // A withdrawn application gets no farewell dialog.
        if (!wasApplicant) Ask(Text("LB_CLANS_CLAN_WAS_SUCCESSFULLY_LEFT", "<clanName>", clan.Name), 260, Button("LB_CONFIRM"));
        ForgetMyClan();
        OnClanLeftOrApply?.Invoke();
        // Comes last, when the old clan is forgotten; -1 means that no other clan is waiting.
        if (next != -1) SendJoin(next);
    }

    void DisbandClanResult(SClanDisbandSync m)
    {
        if (!Answered()) return;
        switch (m.StatusCode)
        {
            case SClanDisbandSync.DisbandCode.AccessDenied: ShowDefaultErrorDialog("LB_CLANS_ERROR_ACCESS_DENIED"); break;
            case SClanDisbandSync.DisbandCode.TooManyClansmen: ShowDefaultErrorDialog("LB_CLANS_ERROR_TOO_MANY_CLANSMEN"); break;
            // For a clan that isn't known here the guard fails, no case matches and nothing
            // happens.
            case SClanDisbandSync.DisbandCode.Success when GetClan(m.ClanId) is { } clan:
                _clans.Remove(clan);
                // Another clan only disappears from the list; the player's own state stays as it
                // is.
                if (clan != MyClan) break;
                clan.RemoveAllMembers();
                ForgetMyClan();
                OnClanLeftOrApply?.Invoke();
                break;
        }
    }

    // ---- what is new about the clan

    void RenameClanResult(SClanRenameSync m)
    {
        if (!Answered()) return;
        switch (m.StatusCode)
        {
            case SClanRenameSync.RenameCode.Success:
                // Only the id and the new name are filled in here, and AddOrUpdateClan brings them
                // into the known clan.
                var renamed = Partial(m.ClanId);
                renamed.name = m.Name;
                AddOrUpdateClan(renamed);
                break;
            case SClanRenameSync.RenameCode.AccessDenied: ShowDefaultErrorDialog("LB_CLANS_ERROR_ACCESS_DENIED"); break;
            case SClanRenameSync.RenameCode.OptionIsDisabled: ShowDefaultErrorDialog("LB_CLANS_ERROR_OPTION_IS_DISABLED"); break;
            case SClanRenameSync.RenameCode.NotEnoughMoney: _shopManager.ShowShopOutOfMoney(null, null); break;
            case SClanRenameSync.RenameCode.ErrorConcurrentModification:
                ShowDefaultErrorDialog("LB_CLANS_ERROR_CONCURRENT_MODIFICATION");
                break;
        }
    }

    void SetClanSettingsResult(SClanSetSettingsSync m)
    {
        if (!Answered()) return;
        switch (m.StatusCode)
        {
            case SClanSetSettingsSync.SettingsCode.Success:
                // Compared before the update, after which old and new would be equal. A missing
                // description and an empty one count as the same, and changes to other clans raise
                // neither event.
                var (badge, description) = (MyClan?.Id == m.ClanId && MyClan.AvatarId != m.AvatarId,
                    MyClan?.Id == m.ClanId && (MyClan.Description ?? "") != (m.Description ?? ""));
                AddOrUpdateClan(new()
                { id = m.ClanId, avatarId = m.AvatarId, description = m.Description, locationId = m.LocationId, type = m.Type });
                if (badge) OnBadgeChanged?.Invoke();
                if (description) OnDescriptionChanged?.Invoke();
                break;
            case SClanSetSettingsSync.SettingsCode.AccessDenied: ShowDefaultErrorDialog("LB_CLANS_ERROR_ACCESS_DENIED"); break;
            case SClanSetSettingsSync.SettingsCode.IncorrectData: ShowDefaultErrorDialog("LB_CLANS_ERROR_INCORRECT_DATA"); break;
            case SClanSetSettingsSync.SettingsCode.ErrorConcurrentModification:
                ShowDefaultErrorDialog("LB_CLANS_ERROR_CONCURRENT_MODIFICATION");
                break;
        }
    }
}
