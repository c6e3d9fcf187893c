namespace Orb.Server;

/// <summary>
/// Founding, joining, leading and leaving clans. Whoever belongs to one hears of each change at once; a refusal goes to him
/// alone who asked.
/// </summary>
public sealed class Clans(Game game) : Feature(game)
{
    const sbyte Ok = 0;

    // Reasons of several answers
    const sbyte AccessDenied = 1, UnknownMate = 2, NotAllowedTarget = 3;

    bool tooPoor;

    /// <summary>Clients read the list of friends after their clan: it tells where the members are.</summary>
    public override int Order => -55;

    Crews Crews => Game.Feature<Crews>();
    ClanTexts Texts => Game.Feature<ClanTexts>();
    Presence Presence => Game.Feature<Presence>();
    int Setting(string name) => int.Parse(Content.Parameters[name]);
    bool HasLevel(int userId, string setting)
        => Accounts.Find(userId) is not { } account || Game.Feature<Levels>().Of(account) >= Setting(setting);

    public override void Register(Answers on)
    {
        on.Player<CClanCreate>(Protocol.C_CLAN_CREATE, Create);
        on.Player<CClanJoin>(Protocol.C_CLAN_JOIN, (player, m) =>
        {
            sbyte result = Join(player.Id, Crews.Find(m.clanId));
            if (result != Ok) player.Send(new SClanJoin { statusCode = result, uid = player.Id, clanId = m.clanId });
        });
        on.Player<CClanJoinApproval>(Protocol.C_CLAN_JOIN_APPROVAL, Answer);
        on.Player<CClanLeave>(Protocol.C_CLAN_LEAVE, Leave);
        on.Player<CClanKick>(Protocol.C_CLAN_KICK, Kick);
        on.Player<CClanDisband>(Protocol.C_CLAN_DISBAND, Disband);
        on.Player<CClanRename>(Protocol.C_CLAN_RENAME, Rename);
        on.Player<CClanSetRank>(Protocol.C_CLAN_SET_RANK, SetRank);
        on.Player<CClanSetSettings>(Protocol.C_CLAN_SET_SETTINGS, Change);
        on.Console("poor", "poor: the next player who founds or renames a clan hasn't got enough money", _ =>
        {
            tooPoor = true;
            return "Poor thing.";
        });
    }

    // ---- who hears what

    /// <summary>Without a clan it says so, for the client may wait for an answer that was lost.</summary>
    public override void Loaded(Player player)
        => player.Send(new SClanInfo { clan = Crews.Of(player.Id) is { } crew ? Describe(crew) : null });

    Clan Describe(Crew crew) => new()
    {
        id = crew.Id, gameId = Protocol.GAME_ID_BINGO, name = crew.Name, description = crew.Description, avatarId = crew.Badge,
        locationId = crew.Region, type = crew.Type,
        clansmen = [.. crew.People.Select(m => new Clansman { id = m.Id, userId = m.UserId, name = NameOf(m.UserId), rank = m.Rank })],
    };

    string NameOf(int userId) => Game.Feature<Bots>().Find(userId)?.Name ?? Accounts.Find(userId)?.Name ?? "";

    void Tell(Crew crew, Msg msg, int also = 0)
    {
        byte[] frame = Frames.Write(msg);
        foreach (int userId in crew.People.Select(m => m.UserId).Append(also).Distinct())
            if (Game.Players.GetValueOrDefault(userId) is { Loaded: true } player)
                player.Connection.Send(frame);
    }

    /// <summary>He has another clan, or his clan has another name: his room and his friends see it.</summary>
    void TellOthers(int userId)
    {
        var occupant = (Occupant?)Game.Players.GetValueOrDefault(userId) ?? Game.Feature<Bots>().Find(userId);
        var (sign, room) = (occupant?.Clan, occupant?.Room);
        room?.Send(new SUpdatePlayerClan { uid = userId, clanId = sign?.Id ?? -1, clanName = sign?.Name, clanAvatarId = sign?.Badge ?? -1 });
        Presence.Changed(userId);
    }

    /// <summary>He belongs to them now, and they to him.</summary>
    void Welcome(Crew crew, Mate mate)
    {
        TellOthers(mate.UserId);
        if (Game.Players.GetValueOrDefault(mate.UserId) is not { Loaded: true } player) return;
        foreach (var other in crew.People)
            if (other != mate)
                Presence.Tell(player.Id, other.UserId);
        Game.Feature<ClanRace>().Tell(player);
    }

    /// <summary>He has been told that he is out.</summary>
    void Forget(Crew crew, Mate mate)
    {
        Game.Feature<ChatServer>().PutOut(mate.UserId, ChatServer.ChannelOf(crew));
        Game.Feature<ClanRace>().Settle(mate.UserId);
        TellOthers(mate.UserId);
    }

    // ---- founding and joining

    void Create(Player player, CClanCreate m)
    {
        const sbyte alreadyMember = 1, levelTooLow = 2, notEnoughMoney = 3, noType = 5, nameNotChecked = 6, descriptionNotChecked = 7;
        sbyte result = Crews.Of(player.Id) != null ? alreadyMember
            : !HasLevel(player.Id, "CLAN_CREATE_MIN_LEVEL") ? levelTooLow
            : m.type == null ? noType
            : !Texts.IsSigned(ClanTexts.Name, m.name, m.nameHash, m.nameTimestamp) || Crews.Find(m.name!) != null ? nameNotChecked
            : !Texts.IsSigned(ClanTexts.Description, m.description, m.descriptionHash, m.descriptionTimestamp)
                || !IsKnown(m.avatarId, m.locationId) ? descriptionNotChecked
            : IsTooPoor() ? notEnoughMoney : Ok;
        if (result != Ok)
        {
            player.Send(new SClanCreate { statusCode = result });
            return;
        }
        var crew = Crews.Found(m.name!, m.description!.Trim(), m.avatarId, m.locationId, m.type!.Value, player.Id);
        player.Send(new SClanCreate { statusCode = Ok, clan = Describe(crew) });
        Welcome(crew, crew.Leader!);
    }

    bool IsTooPoor() => tooPoor && !(tooPoor = false);

    bool IsKnown(sbyte badge, int region) => Content.Parameters["CLANS_CREATE_SETTING_BADGE_IDS"].Split(',').Contains($"{badge}")
        && Content.Parameters["CLANS_REGIONS"].Split(';').Any(r => r.StartsWith($"{region}:", StringComparison.Ordinal));

    /// <summary>For the server's own players as well. Returns the reason why he can't.</summary>
    public sbyte Join(int userId, Crew? crew)
    {
        const sbyte levelTooLow = 1, alreadyMember = 2, full = 3, inviteOnly = 4, unknown = 5;
        if (crew == null) return unknown;
        if (Crews.Of(userId) != null) return alreadyMember;
        if (!HasLevel(userId, "CLAN_JOIN_MIN_LEVEL")) return levelTooLow;
        if (crew.People.Count >= Setting("CLAN_MAX_MEMBERS")) return full;
        if (crew.Type == Clan.Type.inviteOnly) return inviteOnly;
        var mate = Crews.Enter(crew, userId, crew.Type == Clan.Type.closed ? Mate.Applicant : Mate.Member);
        var news = new SClanJoin
        {
            statusCode = Ok, uid = userId, clanId = crew.Id, clansmanId = mate.Id, clansmanUserId = userId, name = NameOf(userId),
            rank = mate.Rank,
        };
        foreach (var other in crew.People)
            if (other != mate)
                Game.Players.GetValueOrDefault(other.UserId)?.SendLoaded(news);
        news.clan = Describe(crew);
        Game.Players.GetValueOrDefault(userId)?.SendLoaded(news);
        if (mate.Belongs) Welcome(crew, mate);
        else
        {
            Presence.Changed(userId);
            Game.Feature<ClanBots>().Asked(crew, mate);
        }
        return Ok;
    }

    void Answer(Player player, CClanJoinApproval m)
    {
        var (crew, target) = Led(player, m.clanId, m.targetId);
        sbyte result = crew == null ? AccessDenied : target == null ? UnknownMate : target.Belongs ? NotAllowedTarget : Ok;
        player.Send(new SClanJoinApproval
        { statusCode = result, uid = player.Id, clanId = m.clanId, clansmanId = m.targetId, approved = m.approved });
        if (result == Ok) Answer(crew!, target!, m.approved);
    }

    /// <summary>The leader has decided about an applicant.</summary>
    public void Answer(Crew crew, Mate applicant, bool yes)
    {
        if (!yes)
        {
            Part(crew, applicant);
            return;
        }
        Crews.SetRank(crew, applicant, Mate.Member);
        TellRank(crew, applicant);
        Welcome(crew, applicant);
    }

    void TellRank(Crew crew, Mate mate)
        => Tell(crew, new SClanSetRank { statusCode = Ok, uid = mate.UserId, clanId = crew.Id, clansmanId = mate.Id, rank = mate.Rank });

    // ---- leaving

    void Leave(Player player, CClanLeave m)
    {
        const sbyte refused = 1;
        var crew = Crews.Of(player.Id);
        var mate = crew?.Id == m.clanId ? crew.Find(player.Id) : null;
        var answer = new SClanLeave { uid = player.Id, clanId = m.clanId, clansmanId = mate?.Id ?? 0 };
        if (mate == null) // an answer was lost
        {
            player.Send(answer);
            return;
        }
        var successor = mate.Rank == Mate.Leader ? crew!.Find(m.successorId) : null;
        bool mustHandOver = mate.Rank == Mate.Leader && crew!.People.Any(o => o != mate && o.Belongs);
        if (m.applicantOnly && mate.Belongs || mustHandOver && successor is not { Rank: Mate.Member })
        {
            answer.statusCode = refused;
            player.Send(answer);
        }
        else if (mate.Rank == Mate.Leader && !mustHandOver) End(crew!);
        else
        {
            if (successor != null) HandOver(crew!, successor);
            Part(crew!, mate);
        }
    }

    void HandOver(Crew crew, Mate to)
    {
        Crews.HandOver(crew, to);
        TellRank(crew, to);
    }

    /// <summary>He leaves, or his application is over.</summary>
    public void Part(Crew crew, Mate mate)
    {
        Crews.Leave(crew, mate);
        Tell(crew, new SClanLeave { uid = mate.UserId, clanId = crew.Id, clansmanId = mate.Id, statusCode = Ok }, mate.UserId);
        Forget(crew, mate);
    }

    void End(Crew crew)
    {
        var people = crew.People.ToList();
        Crews.End(crew);
        Tell(crew, new SClanDisband { statusCode = Ok, uid = crew.Leader?.UserId ?? 0, clanId = crew.Id });
        foreach (var mate in people) Forget(crew, mate);
    }

    /// <summary>The account is closed. Whoever has been in the clan for longest leads it then.</summary>
    public void Forget(int account)
    {
        if (Crews.Of(account) is not { } crew) return;
        var mate = crew.Find(account)!;
        var next = mate.Rank == Mate.Leader ? crew.People.Find(m => m.Rank == Mate.Member) : null;
        if (mate.Rank == Mate.Leader && next == null)
        {
            End(crew);
            return;
        }
        if (next != null) HandOver(crew, next);
        Part(crew, mate);
    }

    // ---- what leaders do

    /// <summary>The clan, if the player leads it, and one of its people.</summary>
    (Crew? Crew, Mate? Target) Led(Player player, long clanId, long membership = 0)
        => Crews.Of(player.Id) is { } crew && crew.Id == clanId && crew.IsLedBy(player.Id) ? (crew, crew.Find(membership)) : default;

    void Kick(Player player, CClanKick m)
    {
        var (crew, target) = Led(player, m.clanId, m.targetId);
        sbyte result = crew == null ? AccessDenied : target == null ? UnknownMate : target.Rank == Mate.Leader ? NotAllowedTarget : Ok;
        if (result == Ok) Kick(crew!, target!);
        else player.Send(new SClanKick { statusCode = result, uid = player.Id, clanId = m.clanId, clansmanId = m.targetId });
    }

    /// <summary>The leader wants him out.</summary>
    public void Kick(Crew crew, Mate mate)
    {
        Crews.Leave(crew, mate);
        Tell(crew, new SClanKick
        {
            statusCode = Ok, uid = crew.Leader?.UserId ?? 0, clanId = crew.Id, clansmanId = mate.Id, clansmanUserId = mate.UserId,
        }, mate.UserId);
        Forget(crew, mate);
    }

    void Disband(Player player, CClanDisband m)
    {
        const sbyte tooMany = 2;
        var (crew, _) = Led(player, m.clanId);
        sbyte result = crew == null ? AccessDenied : crew.People.Count(m => m.Belongs) > Setting("CLAN_DISBAND_MAX_MEMBERS_20") ? tooMany : Ok;
        if (result == Ok) End(crew!);
        else player.Send(new SClanDisband { statusCode = result, uid = player.Id, clanId = m.clanId });
    }

    void Rename(Player player, CClanRename m)
    {
        const sbyte notEnoughMoney = 3, nameNotChecked = 5;
        var (crew, _) = Led(player, m.clanId);
        sbyte result = crew == null ? AccessDenied
            : !Texts.IsSigned(ClanTexts.Name, m.name, m.nameHash, m.nameTimestamp) || Crews.Find(m.name!) != null ? nameNotChecked
            : IsTooPoor() ? notEnoughMoney : Ok;
        var answer = new SClanRename { statusCode = result, uid = player.Id, clanId = m.clanId, name = m.name };
        if (result != Ok)
        {
            player.Send(answer);
            return;
        }
        Crews.Change(crew!, m.name!, crew!.Description, crew.Badge, crew.Region, crew.Type);
        Tell(crew, answer);
        foreach (var mate in crew.People.Where(o => o.Belongs)) TellOthers(mate.UserId);
    }

    void SetRank(Player player, CClanSetRank m)
    {
        const sbyte notAllowedRank = 4;
        var (crew, target) = Led(player, m.clanId, m.clansmanId);
        sbyte result = crew == null ? AccessDenied : target == null ? UnknownMate : target.Rank != Mate.Member ? NotAllowedTarget
            : m.rank != Mate.Leader ? notAllowedRank : Ok;
        if (result != Ok)
        {
            player.Send(new SClanSetRank
            { statusCode = result, uid = target?.UserId ?? 0, clanId = m.clanId, clansmanId = m.clansmanId, rank = m.rank });
            return;
        }
        HandOver(crew!, target!);
        TellRank(crew!, crew!.Find(player.Id)!);
    }

    /// <summary>Where everybody may come in, nobody waits any more.</summary>
    void Change(Player player, CClanSetSettings m)
    {
        const sbyte incorrect = 2, descriptionNotChecked = 5;
        var (crew, _) = Led(player, m.clanId);
        sbyte result = crew == null ? AccessDenied
            : m.type == null || !IsKnown(m.avatarId, m.locationId) ? incorrect
            : !Texts.IsSigned(ClanTexts.Description, m.description, m.descriptionHash, m.descriptionTimestamp) ? descriptionNotChecked : Ok;
        var answer = new SClanSetSettings
        {
            statusCode = result, uid = player.Id, clanId = m.clanId, description = m.description?.Trim(), avatarId = m.avatarId,
            locationId = m.locationId, type = m.type,
        };
        if (result != Ok)
        {
            player.Send(answer);
            return;
        }
        bool isNewBadge = crew!.Badge != m.avatarId;
        Crews.Change(crew, crew.Name, answer.description!, m.avatarId, m.locationId, m.type!.Value);
        Tell(crew, answer);
        if (isNewBadge)
            foreach (var mate in crew.People.Where(o => o.Belongs))
                TellOthers(mate.UserId);
        if (crew.Type != Clan.Type.open) return;
        foreach (var applicant in crew.People.Where(o => !o.Belongs).ToList()) Answer(crew, applicant, true);
    }
}
