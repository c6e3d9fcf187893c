/*
 * Supplies sample clans and working clan objects that need no server. Manager builds a real
 * ClansManager, with Inert.Of filling in most of the other services, and gives it a clan by
 * sending an SClanInfoSync over the bus it was built with. Look then wraps such a manager in a
 * ClanMemberLook.
 */
using Orb.Bingo.CurrentUser.ActiveItems;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Shop;
using Orb.Common.Clan.ActiveItems;
using Orb.Common.Clan.Membership;
using Orb.Common.Clan.Online;
using Orb.Common.Client;
using Orb.Common.CurrentUser;
using Orb.Common.Missions;
using Orb.Framework.Core.Signals;
using Orb.Framework.WindowSystem;
using Privacies = com.orbalt.common.nio.cmd.data.Clan.Type;

namespace Orb.Common.Clan;

/// <summary>A clan to look at, and others that one could join.</summary>
static class ClanSamples
{
    /// <summary>
    /// Only the reference is read-only. Callers share the list and its entries, so a change made by
    /// one is seen by the next.
    /// </summary>
    public static readonly List<ClanApiDto> Clans =
    [
        new() { Id = 1, Name = "The Tide Pool", AvatarId = 2, ClansmenAmount = 87, Privacy = Privacies.open },
        new() { Id = 2, Name = "Old Anchors", AvatarId = 0, ClansmenAmount = 64, Privacy = Privacies.closed },
        new() { Id = 4, Name = "Night Ferry", AvatarId = 4, ClansmenAmount = 99, Privacy = Privacies.closed },
        new() { Id = 5, Name = "Salty Aces", AvatarId = 3, ClansmenAmount = 23, Privacy = Privacies.open },
    ];

    /// <summary>
    /// Serves the managers that Look creates. Manager hides it behind a local variable of the same
    /// name.
    /// </summary>
    static readonly MessageManager bus = new(Inert.Of<Framework.Network.Messages.LogFormatter.ILogFormatterResolver>());

    public static ClansManager Manager()
    {
        // A new bus for each call, so that the sample clan is sent over the one that this manager
        // holds.
        var bus = new MessageManager(Inert.Of<Framework.Network.Messages.LogFormatter.ILogFormatterResolver>());
        // The region and privacy switches are off by default and have to be turned on here.
        var config = new ClansConfig { EnableClansRegion = true, EnableClanPrivacySetting = true, UrlClanRegionFlag = "" };
        var clans = new ClansManager(Inert.Of<IMissionsManager>(), Inert.Of<ICurrentUserManager>(), Inert.Of<IShopManagerBase>(), config,
            Inert.Of<ISignalSender>(), new(config), Inert.Of<ICurrentUserExperienceManager>(), Inert.Of<ICurrentUserMembershipManager>(),
            Inert.Of<IWindowManager>(), Inert.Of<ISignalSubscriber>(), null!, bus);
        IMessageSyncSender sender = bus;
        // The index in this list becomes the user id, and 700 plus the index the clansman id.
        // Felix therefore gets 0 and 700, which makes the onlooker an applicant; Marlene, the
        // leader, gets 1 and 701.
        var info = sender.GetMessage<SClanInfoSync>();
        (string Name, sbyte Rank)[] people =
            [("Felix", ClanMember.APPLICANT), ("Marlene", ClanMember.LEADER), ("Captain_Bo", 8), ("Emma", 8), ("Tessa", 8), ("Lars", 8)];
        // The one who looks at it has the number 0.
        info.Clan = new()
        {
            id = 7, name = "Harbour Lights", description = "Early birds, night owls and one puffin", avatarId = 0, locationId = 6,
            type = Privacies.closed,
            clansmen = [.. people.Select((p, i) => new Clansman { id = 700 + i, userId = i, name = p.Name, rank = p.Rank })],
        };
        // Has to follow the construction of the manager, which could not hear the message before
        // it had the bus.
        sender.Send(info);
        return clans;
    }

    public static ClanMemberLook Look(IClansManager clans) => new(Inert.Of<ICurrentUserManager>(), new ClansOnlineManager(clans, bus),
        Inert.Of<ICurrentUserActiveItemsManager>(), Inert.Of<ICurrentUserMembershipManager>(), Inert.Of<IClanMemberActiveItemsManager>(),
        new ClanMemberMembershipManager(bus, clans));
}
