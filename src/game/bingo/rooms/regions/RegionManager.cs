using Orb.Bingo.Room;
using Orb.Common.Client;
using Orb.Common.Room;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Localization.Core;
using Orb.Framework.UserConfig.PropertyBased;
using Orb.Framework.UserConfig.PropertyBased.Config;
using Orb.Framework.WindowSystem;
using R3;

namespace Orb.Common.Region;

public enum LogType { Regions = 0 }

public class RegionConfig : Config
{
    [Config(Name = "ENABLE_REGIONS")] public bool Enabled { get; set; } = true;

    /// <summary>Languages with the countries whose players begin there.</summary>
    [Config(Name = "REGIONS")]
    public string Regions { get; set; } =
        "en:ca,au,gb,ie,us;nl:nl,be;es:ar,cl,co,es,ve,bo,ec,pe,uy,ad;fr:fr;it:it;pt:br,pt;de:at,ch,de";
}

public class RegionUserConfig : PropertyUserConfig
{
    [UserConfigProperty("USER_CFG_SELECTED_REGION_LANGUAGE", false, false)]
    public ReactiveProperty<string> SelectedRegionLanguage { get; } = new("");
}

public class RegionManager : IRegionManager
{
    public const string LANG_INTERNATIONAL = "international";

    [Inject] readonly IRoomsManager<IBingoRoom> _roomsManager = null!;

    readonly RegionConfig _config;
    readonly RegionUserConfig _userConfig;
    readonly ILocalizationManager _localizationManager;
    readonly IWindowManager _windowManager;
    readonly Dictionary<int, IBingoRoom> _rooms = [];
    string? _regionLanguage;

    public RegionManager(RegionConfig config, RegionUserConfig userConfig, ILocalizationManager localizationManager,
        IWindowManager windowManager)
    {
        _config = config;
        _userConfig = userConfig;
        _localizationManager = localizationManager;
        _windowManager = windowManager;
        userConfig.SelectedRegionLanguage.Skip(1).Subscribe(Follow);
    }

    public event Action<string>? OnRegionChanged;
    public event Action? OnRegionRoomsUpdated;

    public IReadOnlyDictionary<int, IBingoRoom> DataByRegionLanguage => _rooms;
    public void ShowRegionSelectorWindow() => _windowManager.Open<WindowRegionSelectorController>();

    public string RegionLanguage
    {
        get => string.IsNullOrEmpty(_regionLanguage) ? _regionLanguage = WorkOut() : _regionLanguage;
        set
        {
            if (value == _regionLanguage) return;
            _regionLanguage = value;
            if (_config.Enabled) _userConfig.SelectedRegionLanguage.Value = value;
            OnRegionChanged?.Invoke(value);
        }
    }

    /// <summary>The player's choice arrives after the first rooms, and goes when he signs out.</summary>
    void Follow(string chosen)
    {
        if (!_config.Enabled || _regionLanguage == null) return;
        if (chosen == "") _regionLanguage = null;
        else RegionLanguage = chosen;
    }

    string WorkOut()
    {
        if (!_config.Enabled)
            return Env.IsWebOrWindows
                ? Env.GetString("GAME_LANGUAGE")
                : _localizationManager.CurrentCulture?.TwoLetterISOLanguageName ?? "en";
        if (_userConfig.SelectedRegionLanguage.Value is { Length: > 0 } chosen) return chosen;
        var country = Env.GetString("USER_GEOIP_LOCATION").ToLowerInvariant();
        foreach (var region in _config.Regions.ToLowerInvariant().Split(';'))
            if (region.Split(':') is [var language, var countries, ..] && countries.Contains(country, StringComparison.Ordinal))
                return language;
        return LANG_INTERNATIONAL;
    }

    public void SetRegionRooms(SUpdateRoomListSync list)
    {
        if (list.Full) _rooms.Clear();
        foreach (var port in list.GetPorts())
            if (_roomsManager.GetRoom(port) is { } room && Belongs(room))
                _rooms[port] = room;
        foreach (var port in list.Deleted ?? []) _rooms.Remove(port);
    }

    bool Belongs(IBingoRoom room)
        => room.Lang == RegionLanguage || room.VisibleLanguages?.Contains(RegionLanguage, StringComparison.Ordinal) == true;

    public void UpdateRegionRooms(IReadOnlyList<IBingoRoom> regionRooms)
    {
        _rooms.Clear();
        foreach (var room in regionRooms) _rooms[room.Port] = room;
        OnRegionRoomsUpdated?.Invoke();
    }
}

public class RegionInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.BindWindow<WindowRegionSelectorController>("Room/RegionSelectorDialog");
        Container.Bind<RegionManager>();
    }
}
