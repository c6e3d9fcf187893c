using System.Collections;
using Orb.Bingo.Avatar;
using Orb.Bingo.Common.DI;
using Orb.Bingo.Friends;
using Orb.Bingo.PlayerList;
using Orb.Bingo.Room;
using Orb.Common.AvatarSquare;
using Orb.Common.Client.data.list;
using Orb.Common.Room;
using Orb.Common.SoundEngine;
using Orb.Game.Kit;

namespace Orb.Common.CurrentUser;

/// <summary>
/// One player as the game servers report him. Its listeners hear of each change, or once of a batch between lock and unlock.
/// </summary>
public class BasicPlayer : ChangingItem
{
    /// <summary>What has changed. Listeners only hear that something has.</summary>
    public const uint GAME_ID = 2, NAME = 4, ICON = 8, RATING = 16, BALANCE = 32, EXPERIENCE = 64, STATUS = 128, VIP = 256, SVIP = 512,
        ADMIN = 1024, EMPLOYEE = 2048,
        GUEST = 4096, IGNORING = 8192, ONLINE = 16384, ROOM = 32768, SERVER_ID = 65536, BUDDY_ATTRIBUTES = 131072, GAME_ITEMS = 524288;

    const string BirthdayIcon = "pie";
    const int AcceptedFriend = 1;

    /// <summary>Pictures of the special icons by the server's names for them.</summary>
    static readonly Dictionary<string, string> icons = new()
    {
        ["vip"] = "vip", ["svip"] = "crown", ["supervip"] = "crown", ["avip"] = "star-off", ["asvip"] = "star", [BirthdayIcon] = "cake",
        ["admin"] = "helm", ["medewerker"] = "anchor",
    };

    static ICurrentUserManager? _currentUserManager;

    int id, gameId = -1, _avatarVersion, buddyAttributes = -1;
    string name, room = "";
    string? iconName = "";
    bool vip, svip, admin, employee, guest, buddy;
    IBingoRoom? currentRoom;

    public BasicPlayer(int id = -1, string name = "", ICurrentUserManager? currentUserManager = null)
    {
        (this.id, this.name) = (id, name);
        _currentUserManager = currentUserManager ?? _currentUserManager;
    }

    public BasicPlayer(int id, ICurrentUserManager currentUserManager) : this(id, "", currentUserManager) { }

    /// <summary>The player has signed out, or another has taken his place.</summary>
    public Action? OnReset { get; set; }
    public void Reset() => OnReset?.Invoke();

    /// <summary>Changes in silence.</summary>
    public int Id { get => id; set => id = value; }
    public override long getId() => id;

    public string Name { get => name; set => Set(ref name, value); }

    /// <summary>The table where the player sits; -1 is none.</summary>
    public int GameId { get => gameId; set => Set(ref gameId, value); }

    public bool IsVip { get => vip; set => Set(ref vip, value); }
    public bool IsSVip { get => svip; set => Set(ref svip, value); }
    public bool IsAdmin { get => admin; set => Set(ref admin, value); }
    public bool IsEmployee { get => employee; set => Set(ref employee, value); }
    public bool IsGuest { get => guest; set => Set(ref guest, value); }

    /// <summary>What the flags above say.</summary>
    public Flags Membership => (guest ? Flags.Guest : Flags.Normal) | (vip ? Flags.Vip : 0) | (svip ? Flags.SVip : 0)
        | (admin ? Flags.Admin : 0) | (employee ? Flags.Employee : 0);

    /// <summary>Someone who is going to be a member.</summary>
    public bool IsAspirant => iconName is "avip" or "asvip";

    /// <summary>The server's name for the mark beside the player's name.</summary>
    public string? IconName
    {
        get => iconName;
        set
        {
            if (value == iconName) return;
            if (_currentUserManager?.IsCurrentPlayer(this) == true && HasBirthdayIcon) PlayBirthdaySound();
            Set(ref iconName, value);
        }
    }

    internal bool HasBirthdayIcon => BirthdayIcon.Equals(iconName, StringComparison.OrdinalIgnoreCase);
    internal static void PlayBirthdaySound()
        => BingoInstaller.Instance.Resolve<ISoundManager>().PlayGroupSound(AudioGroup.SfxMain, "birthday");

    /// <summary>The record belongs to the list of friends.</summary>
    public bool IsBuddy => buddy;
    public void SetAsBuddy(bool value) => buddy = value;

    /// <summary>How the friendship stands.</summary>
    public int BuddyAttributes { get => buddyAttributes; set => Set(ref buddyAttributes, value); }

    /// <summary>Only rises. The player's picture is fetched again.</summary>
    public int AvatarVersion
    {
        get => _avatarVersion;
        set
        {
            if (value <= _avatarVersion) return;
            _avatarVersion = value;
            // Who is also in the room has a record there, which sees to the picture.
            if (!buddy || Find<IPlayerListManager>()?.GetById(id) == null) Find<IAvatarSquareManager>()?.ReplaceAvatar(this);
            FireOnChange();
        }
    }

    /// <summary>The name of the room where a friend is.</summary>
    public string Room
    {
        get => room;
        set
        {
            if (value == room) return;
            if ((buddyAttributes & 0xFFFF) == AcceptedFriend && FullestRoom(value) is { } found) currentRoom = found;
            Set(ref room, value);
        }
    }

    /// <summary>The last known room of that name.</summary>
    public IBingoRoom? CurrentRoom => currentRoom;

    static IBingoRoom? FullestRoom(string name)
        => Find<IRoomsManager<IBingoRoom>>()?.DataValues?.Where(r => r.Name == name).MaxBy(r => r.Players);

    public void FireOnChange(uint id) => FireOnChange();

    /// <summary>Takes over what the room's player list says.</summary>
    public void NormalSet(SPlayerList.Entry data)
    {
        (name, gameId, iconName) = (data.name ?? "", data.game, data.icon);
        vip = data.vip;
        svip = data.svip;
        admin = data.admin;
        employee = data.employee;
        guest = data.guest;
        FireOnChange();
        Routines.Run(SetAvatarLater(data.avatarVersion));
    }

    /// <summary>A room full of players would ask for all their pictures at once.</summary>
    IEnumerator SetAvatarLater(int version)
    {
        yield return Wait.Seconds(1);
        AvatarVersion = version;
    }

    /// <summary>Takes over what is new about a friend.</summary>
    public void BuddySet(SUpdateBuddySync m)
    {
        LockUpdates();
        Name = m.Name ?? "";
        Room = m.Room ?? "";
        (IsAdmin, IsEmployee, IconName) = (m.Admin, m.Employee, m.SpecIcon);
        IsSVip = m.SpecIcon is "svip" or "supervip";
        IsVip = m.Vip || IsSVip || m.SpecIcon == "vip";
        AvatarVersion = m.AvatarVersion;
        UnlockUpdates();
    }

    /// <summary>Shows the mark beside the player's name, or hides the image.</summary>
    public void ApplyIcon(Picture image)
    {
        var picture = icons.GetValueOrDefault(iconName ?? "") ?? (admin ? "helm" : null);
        image.Sprite = picture == null ? null : Pictures.Get("icons/" + picture);
        image.Node.Active = image.Sprite != null;
    }

    public void ApplyAvatar(IAvatarImage image) => Find<IAvatarManager>()?.ApplyAvatar(image, name, _avatarVersion);

    static T? Find<T>() where T : class => Container.Root?.TryResolve<T>();
}
