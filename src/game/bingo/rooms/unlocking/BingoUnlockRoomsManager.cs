using System.Globalization;
using Orb.Bingo.Coins;
using Orb.Bingo.CurrentUser.Experience;
using Orb.Bingo.CurrentUser.Experience.LevelUp;
using Orb.Bingo.Game;
using Orb.Bingo.Room;
using Orb.Common.Client;
using Orb.Common.Room;
using Orb.Common.UnlockRooms;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;
using Orb.Framework.WindowSystem;
using ICurrentUserManager = Orb.Common.CurrentUser.ICurrentUserManager;
using LogType = Orb.Bingo.Client.Logger.OrbLogType;

namespace Orb.Common.UnlockRooms
{
    public class UnlockRoomsConfig : Config
    {
        /// <summary>From this level on, the player may enter rooms where the game daubs by itself.</summary>
        [Config(Name = "AUTOMATIC_ROOMS_UNLOCK_LEVEL")] public virtual int AutomaticRoomsUnlockLevel { get; set; } = 1;

        /// <summary>Card prices with the levels that open their rooms: price:level;price:level. "1" locks nothing.</summary>
        [Config(Name = "ROOM_VALUE_X_UNLOCK_LEVEL")] public virtual string RoomValueXUnlockLevel { get; set; } = "1";

        /// <summary>Card prices that are never locked.</summary>
        [Config(Name = "ROOM_VALUE_X_EXCEPTION_UNLOCK")] public virtual string ExcludedToLockCoinRooms { get; set; } = "";

        public bool AutomaticRoomsLockEnabled => AutomaticRoomsUnlockLevel > 1;
    }
}

namespace Orb.Bingo.UnlockRooms
{
    /// <summary>Keeps expensive rooms, and those where the game daubs by itself, closed for beginners.</summary>
    public class BingoUnlockRoomsManager : IBingoUnlockRoomsManager
    {
        readonly UnlockRoomsConfig config;
        readonly ICurrentUserExperienceManager experience;
        readonly ICurrentUserManager currentUser;
        readonly ILocalizationManager texts;
        readonly Lazy<IBingoRoomManager> rooms;
        readonly IWindowManager windows;
        Dictionary<int, int>? lockedRoomsByPrice;

        public BingoUnlockRoomsManager(UnlockRoomsConfig config, ICurrentUserExperienceManager experience, ICurrentUserManager currentUser,
            ILocalizationManager texts,
            Lazy<IBingoRoomManager> rooms, IWindowManager windows, ISignalSubscriber signals)
        {
            this.config = config;
            this.experience = experience;
            this.currentUser = currentUser;
            this.texts = texts;
            this.rooms = rooms;
            this.windows = windows;
            signals.Subscribe<ShowUnlockDialogSignal>(_ => TryShowUnlockCoinRoomDialog());
            signals.Subscribe<ShowUnlockDialogSignal>(_ => TryShowUnlockAutomaticRoomsDialog());
        }

        public event Action<int>? OnCoinRoomUnlockConfirmed;
        public event Action? OnCoinRoomsUnlocked, OnCoinRoomsLocked, OnAutomaticRoomsUnlockConfirmed, OnAutomaticRoomsUnlocked,
            OnAutomaticRoomsLocked;

        int Level => experience.GetLevelExperienceData().Level;

        public void OnGameLoaded()
        {
            if (LockedRoomsByPrice.Values.Any(level => level > Level)) OnCoinRoomsLocked?.Invoke();
            if (config.AutomaticRoomsLockEnabled && IsAutomaticRoomsLocked) OnAutomaticRoomsLocked?.Invoke();
        }

        // ---- by card price

        Dictionary<int, int> LockedRoomsByPrice => lockedRoomsByPrice ??= ReadLocks();

        Dictionary<int, int> ReadLocks()
        {
            var (locks, never) = (new Dictionary<int, int>(), config.ExcludedToLockCoinRooms.Split(','));
            foreach (var entry in config.RoomValueXUnlockLevel.Split(';'))
                if (entry.Split(':') is [var price, var level, ..] && Number(price) is not 0 and var p && Number(level) is > 1 and var l
                    && !never.Contains($"{p}"))
                    locks.TryAdd(p, l);
            return locks;
        }

        static int Number(string text)
            => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;

        public bool CanJoinByPrice(int cardPrice) => !LockedRoomsByPrice.TryGetValue(cardPrice, out var level) || Level >= level;

        public void ShowCoinRoomLockedDialog(int cardPrice, bool roomSwitched) => Explain(
            Text("LB_ROOM_VALUE_X_COINS").Replace("<joinPrice>", CoinsExtensions.MoneyToString(cardPrice)),
            Text("LB_ROOM_VALUE_X_UNLOCKED_AT").Replace("<level>",
                Strong($"{Text("LB_LEVEL_TEXT")} {LockedRoomsByPrice.GetValueOrDefault(cardPrice)}")),
            roomSwitched ? "LB_ROOMS_SWITCHED_TO_AVAILABLE" : null);

        public void TryShowUnlockCoinRoomDialog()
        {
            // Further levels may still wait to be celebrated; the last one tells of it.
            if (experience.GetLastClaimedLevel() < Level) return;
            var opened = LockedRoomsByPrice.Where(p => p.Value == Level).Select(p => p.Key).DefaultIfEmpty().Max();
            if (opened == 0) return;
            Announce(Text("LB_ROOM_VALUE_X_UNLOCKED_INFO").Replace("<joinPrice>", Strong(CoinsExtensions.MoneyToString(opened))),
                "OnConfirmCoinRoomUnlock", () => OnCoinRoomUnlockConfirmed?.Invoke(opened));
            OnCoinRoomsUnlocked?.Invoke();
        }

        // ---- where the game daubs

        public bool IsAutomaticRoomsLocked => Level < config.AutomaticRoomsUnlockLevel;

        public void ShowAutomaticRoomsLockedDialog(bool roomSwitched) => Explain(
            Text("LB_AUTOMATIC_ROOMS"),
            Text("LB_FEATURE_UNLOCKED_AT").Replace("<level>", Strong($"{config.AutomaticRoomsUnlockLevel}"))
                .Replace("<feature>", Strong(Text("LB_AUTOMATIC_ROOMS"))),
            roomSwitched ? "LB_AUTOMATIC_ROOMS_SWITCHED_TO_MANUAL" : null);

        public void TryShowUnlockAutomaticRoomsDialog()
        {
            if (!config.AutomaticRoomsLockEnabled || experience.GetLastClaimedLevel() != config.AutomaticRoomsUnlockLevel) return;
            Announce(Text("LB_AUTOMATIC_ROOMS_UNLOCKED_INFO"), "OnConfirmAutomaticRoomsUnlock",
                () => OnAutomaticRoomsUnlockConfirmed?.Invoke());
            OnAutomaticRoomsUnlocked?.Invoke();
        }

        public bool TryShowLockedDialog(IBingoRoom room)
        {
            var price = rooms.Value.GetCardPrice(room);
            if (!CanJoinByPrice(price)) ShowCoinRoomLockedDialog(price, roomSwitched: false);
            else if (IsAutomaticRoomsLocked && rooms.Value.GetDaubingMode(room) == DaubingMode.AutoScratch)
                ShowAutomaticRoomsLockedDialog(roomSwitched: false);
            else return false;
            return true;
        }

        // ---- windows

        string Text(string key) => texts.GetTextValue(key);
        static string Strong(string text) => $"<b>{text}</b>";

        void Explain(string title, string info, string? switched) => windows.Open<WindowFeatureUnlockDialogController>(
            new WindowFeatureUnlockParameters
            {
                Title = title, Info = switched == null ? info : $"{info} {Text(switched)}",
                ButtonConfirmText = Text("LB_ROOMS_LOCKED_DIALOG_BUTTON_OK"), IsUnlock = false, ShowClose = switched == null,
            });

        void Announce(string info, string confirmed, Action confirm) => windows.DeferredOpen<WindowFeatureUnlockPopupController>(
            parameters: new WindowFeatureUnlockParameters
            {
                Title = Text("LB_FEATURE_UNLOCKED"), Info = info, ButtonConfirmText = Text("LB_FEATURE_SHOW"),
                OnConfirm = () =>
                {
                    OrbLog.Log(LogType.Locked, LogLevel.Debug, confirmed);
                    confirm();
                },
            });

        // ---- new rooms

        string VisitedKey => $"USER_CFG_NOT_VISITED_ROOMS_{currentUser.Id}";

        public List<int> NotVisitedRoomsByPrice
        {
            get => [.. Env.GetString(VisitedKey, "")!.Split(',').Select(Number).Where(price => price != 0)];
            set => Env.SetUserValue(VisitedKey, string.Join(',', value));
        }

        public bool IsRoomVisited(int cardPrice) => !NotVisitedRoomsByPrice.Contains(cardPrice);

        public void SetRoomVisited(int cardPrice)
        {
            var prices = NotVisitedRoomsByPrice;
            if (prices.Remove(cardPrice)) NotVisitedRoomsByPrice = prices;
        }

        public void SetRoomNotVisited(int cardPrice)
        {
            if (IsRoomVisited(cardPrice)) NotVisitedRoomsByPrice = [.. NotVisitedRoomsByPrice, cardPrice];
        }
    }

    public class BingoUnlockRoomsInstaller : Installer
    {
        public override void InstallBindings() => Container.Bind<BingoUnlockRoomsManager>();
    }
}
