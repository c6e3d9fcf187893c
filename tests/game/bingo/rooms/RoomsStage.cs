using System.Reflection;
using Orb.Bingo.CurrentUser.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Experience.Room;
using Orb.Bingo.CurrentUser.Membership;
using Orb.Bingo.Experience;
using Orb.Bingo.Filter;
using Orb.Bingo.Game.LeaveRoom;
using Orb.Bingo.Interstitials;
using Orb.Bingo.Resource;
using Orb.Bingo.Room;
using Orb.Bingo.Room.RoomsGroup;
using Orb.Bingo.Room.RuleSet;
using Orb.Bingo.RoomList;
using Orb.Bingo.RoomList.Mobile;
using Orb.Bingo.Savings;
using Orb.Bingo.UnlockRooms;
using Orb.Common.Client;
using Orb.Common.FavoriteRooms;
using Orb.Common.Region;
using Orb.Common.Room;
using Orb.Common.UnlockRooms;
using Orb.Framework.Core.Signals;
using Orb.Framework.Core.Timers;
using Orb.Game.Tests.Client;

namespace Orb.Game.Tests.Bingo.Rooms;

/// <summary>The rooms with all their services, a player to be described, and a clock that stands still.</summary>
sealed class RoomsStage : IDisposable
{
    public const int Start = 1_800_000_000;

    readonly ClientStage client = new();
    readonly Clock clock = new();

    public RoomsStage()
    {
        Epoch.Device = clock;
        Epoch.SetOffset(0);
        var container = Service<Container>();
        Answer<ICurrentUserMembershipManager>(("get_CurrentUserMembership", () => Membership));
        Answer<ICurrentUserCoinsManager>(("GetCoins", () => Coins));
        Answer<ISavingsManager>(("get_SavingBalance", () => Savings));
        Answer<ICurrentUserExperienceManager>(("GetLevelExperienceData", () => new LevelExperienceData(Level, 0, 0)),
            ("GetLastClaimedLevel", () => Level));
        container.BindInstance(Fake.Of<ILeaveRoomManager>(("TryLeaveRoom", a =>
        {
            if (AsksBeforeLeaving) Calls.Add("asks");
            else ((Action)a[0]!)();
            return null;
        }
        )));
        container.Bind<PlainLevels>();
        container.BindInstance(Inert.Of<IExperienceCalculator>());
        foreach (var config in new[]
            {
                typeof(RoomConfig), typeof(BingoRoomConfig), typeof(RoomListConfig), typeof(RegionConfig), typeof(UnlockRoomsConfig),
                typeof(RegionUserConfig), typeof(FavoriteRoomsUserConfig), typeof(RoomListCarouselConfig), typeof(InterstitialsConfig),
                typeof(FavoriteRoomsConfig)
            })
            container.Bind(config);
        container.Install<BingoUnlockRoomsInstaller>();
        container.Install<BingoFiltersInstaller>();
        container.Install<FavoriteRoomsInstaller>();
        container.Install<RoomsInstaller>();
        container.Bind<RegionManager>();
        container.Install<BingoRoomsGroupInstaller>();
        container.Install<ResourceInstaller>();
        container.Install<RoomListInstaller>();
        container.Install<Orb.Bingo.Lobby.LobbyInstaller>();
        Rooms = Service<IBingoRoomManager>();
        Filters = Service<IBingoRoomsFilterManager>();
        Env.Put("USER_GEOIP_LOCATION", "us");
    }

    public Flags Membership { get; set; } = Flags.Normal;
    public long Coins { get; set; }
    public long Savings { get; set; }
    public int Level { get; set; } = 5;
    public bool AsksBeforeLeaving { get; set; }

    public IBingoRoomManager Rooms { get; }
    public IBingoRoomsFilterManager Filters { get; }
    public ClientStage.WindowNotes Windows => client.Windows;
    public List<string> Calls => client.Calls;
    public short[] Told => client.Told;

    public T Service<T>() => client.Service<T>();
    public void Send<T>(T message) where T : IMessageSync => Service<IMessageSyncSender>().Send(message);
    public void Signal<T>(T signal) where T : Orb.Framework.Core.Signals.Domain.Signal => Service<ISignalSender>().Send(signal);

    /// <summary>Time passes second by second.</summary>
    public void Pass(double seconds)
    {
        for (; seconds > 0; seconds--)
        {
            clock.Now += TimeSpan.FromSeconds(Math.Min(1, seconds));
            Service<TimerPool>().Tick();
        }
    }

    /// <summary>A room that everybody may enter and that sells cards for 30 more seconds.</summary>
    public IBingoRoom Room(int port, int price = 100, Action<IBingoRoom>? but = null)
    {
        var room = Rooms.AddRoom(port);
        (room.Address, room.Name, room.Lang, room.Type, room.Visible) = ("server", $"Room {port}", "en", 0, true);
        (room.JoinPrice, room.Players, room.MaxPlayers, room.StartTime, room.Settings) = (price, 10, 100, Start, "30,3000,False,0,0");
        (room.MinLevel, room.MaxLevel, room.UnlockLevel, room.MinBalance, room.MaxBalance, room.JackpotLimit) = (1, 0, 0, -1, 0, 0);
        but?.Invoke(room);
        return room;
    }

    /// <summary>Rule sets with their groups, each for cards of 100.</summary>
    public void Rules(params (int Id, int Group)[] rules) => Send(new SRuleSetsSync
    {
        ClassicBingoRuleSets =
            [.. rules.Select(r => new SRuleSets.ClassicBingoRuleSet { ruleSetId = (short)r.Id, groupId = r.Group, cardPrice = 100 })],
        groups = [.. rules.Select(r => new SRuleSets.Group { groupId = r.Group, sortWeight = r.Group * 10 })]
    });

    void Answer<T>(params (string Method, Func<object> Value)[] answers) where T : class => client.Bind(Answers.Of<T>(answers));

    public void Dispose()
    {
        client.Dispose();
        Epoch.Device = TimeProvider.System;
    }

    sealed class Clock : TimeProvider
    {
        public DateTimeOffset Now = DateTimeOffset.FromUnixTimeSeconds(Start);
        public override DateTimeOffset GetUtcNow() => Now;
    }

    /// <summary>Takes the rooms' own limits.</summary>
    sealed class PlainLevels : ICurrentUserExperienceRoomManager
    {
        public int GetRoomMinLevel(int joinPrice, int minLevel) => minLevel;
        public int GetRoomMaxLevel(int joinPrice, int maxLevel) => maxLevel;
        public int GetRoomUnlockLevel(int joinPrice, int unlockLevel, Orb.Bingo.Game.DaubingMode daubingMode) => unlockLevel;
        public int GetFirstUnlockRoomLevel(int cardPrice) => 0;
    }

    public class Answers : Inert
    {
        (string Method, Func<object> Value)[] answers = [];

        public static T Of<T>((string, Func<object>)[] answers) where T : class
        {
            var made = Create<T, Answers>();
            ((Answers)(object)made).answers = answers;
            return made;
        }

        protected override object? Invoke(MethodInfo? method, object?[]? args) =>
            Array.Find(answers, a => a.Method == method!.Name).Value?.Invoke() ?? base.Invoke(method, args);
    }
}
