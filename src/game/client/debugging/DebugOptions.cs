using System.ComponentModel;
using System.Globalization;
using System.Reflection;
using Orb.Bingo.CurrentUser;
using Orb.Bingo.Game.CardPanel;
using Orb.Bingo.IntroVideo;
using Orb.Bingo.Javascript.Response;
using Orb.Bingo.Shop;
using Orb.Common.Chat;
using Orb.Common.Guest;
using Orb.Framework.Configs.Configs;
using Orb.Framework.Core.Signals;
using Orb.Framework.DeepLinks;
using Orb.Framework.LogFileUploader;
using Orb.Framework.WindowSystem;
using Container = Orb.Engine.Container;

namespace Orb.Bingo.Debugging;

/// <summary>
/// What testers can set and try while the game runs. The panel shows each public property as a field or switch and each
/// method as a button, by category.
/// </summary>
public class DebugOptions : INotifyPropertyChanged
{
    const string DuziViZovuverCategory = "Viri du Dezadov Ivezi", ZuvoDudeCategory = "Zido Zazo Rudoz", SlotsCategory = "Slots";
    const string Commands = "Commands", Content = "ABVersion Command", Rename = "RenameUser", Page = "Web page", Links = "Links";
    const string ForcedServer = "FORCED_SERVER";
    const string Version = "FORCED_ASSETBUNDLES_VERSION", VersionForever = Version + "_FOREVER", Test = "FORCED_ASSETBUNDLES_TEST",
        TestForever = Test + "_FOREVER";

    static readonly int[] StopsFreeSpinDvz =
            [32, 27, 32, 27, 32], StopsBonusDvz = [5, 33, 5, 39, 5], StopsFreeSpinZd = [51, 27, 20, 27, 32],
        StopsBonusZd = [28, 47, 43, 44, 16];

    public event PropertyChangedEventHandler? PropertyChanged;

    static T Service<T>() => Common.DI.BingoInstaller.Instance.Resolve<T>();

    // ---- slot machines

    [Category(DuziViZovuverCategory)] public void SetFreeSpinsWinDuziViZovuver() => SetStops(StopsFreeSpinDvz);
    [Category(DuziViZovuverCategory)] public void SetBonusWinDuziViZovuver() => SetStops(StopsBonusDvz);
    [Category(ZuvoDudeCategory)] public void SetFreeSpinsWinZuvoDude() => SetStops(StopsFreeSpinZd);
    [Category(ZuvoDudeCategory)] public void SetBonusWinZuvoDude() => SetStops(StopsBonusZd);
    [Category(SlotsCategory)] public string CustomStopsValue { get; set; } = "";
    [Category(SlotsCategory)]
    public void SetCustomStops()
    {
        if (Service<ChatCommandSetStops>() is { IsAvailable: true } c) c.Action(CustomStopsValue == "" ? [] : CustomStopsValue.Split(','));
    }

    static void SetStops(int[] stops)
    {
        if (Service<ChatCommandSetStops>() is { IsAvailable: true } c) c.Action(stops);
    }

    // ---- single features

    [Category("Debug")] public void ShareAllLog() => Service<IUploader>().UploadAllLogFile();
    [Category("Debug")]
    public bool RaycastCommandEnabled
    {
        get => Service<ICardsPanelManager>().DoChatCommandRaycast;
        set => Service<ICardsPanelManager>().DoChatCommandRaycast = value;
    }
    [Category("Debug")] public void ShowWindowTree() => Service<IWindowSystemDiagnostics>().ShowWindowTreeVisualization();
    [Category("Debug")] public void HideWindowTree() => Service<IWindowSystemDiagnostics>().HideWindowTreeVisualization();
    [Category("Shop")]
    public bool IsFullScreenShopEnabled
    {
        get => Service<ShopConfig>().EnableFullScreenShop;
        set => Service<ShopConfig>().EnableFullScreenShop = value;
    }

    [Category("Missions")]
    public void SendRewardClaimedSignal()
        => Orb.Bingo.Missions.Daily.ChatCommand.ChatCommandRewardClaimedSignal.Send(Service<ISignalSender>());

    [Category("Intro Video")] public void ShowIntroVideo() => Service<IIntroVideoManager>().TryShowIntroVideoScreen();

    // ---- the player's name

    [Category(Rename)] public void RenameUsernameWindow() => Service<IWindowManager>().Open<WindowConfirmInfoController>();
    [Category(Rename)] public void TryToRename() => Service<CurrentUserProxy>().TryToChangeName(Service<ICurrentUserManager>().Name ?? "");

    // ---- the server and its settings

    [Category(Commands)] public string Server_Ip_Address { get; set; } = "";
    [Category(Commands)] public string Server_Port { get; set; } = "";
    [Category(Commands)] public bool Is_Server_Save_Forever { get; set; }

    /// <summary>The next start connects there.</summary>
    [Category(Commands)]
    public void SetServerCommand()
    {
        if (Server_Ip_Address != "" && Server_Port != "")
            Preferences.Set(ForcedServer, $"{Server_Ip_Address}:{Server_Port}{(Is_Server_Save_Forever ? ":f" : "")}");
    }

    [Category(Commands)]
    public void ResetSetServerCommand()
    {
        Preferences.Delete(ForcedServer);
        Orb.Common.Client.Client.ForgetLogin();
        Preferences.Save();
    }

    [Category(Commands)] public string Config_Param_Input { get; set; } = "";
    [Category(Commands)] public string Config_Value { get; set; } = "";

    [Category(Commands)]
    public void CheckConfigParam()
    {
        if (Config_Param_Input == "") return;
        var found = from config in Container.Root.All<IConfig>()
                    from property in config.GetType().GetProperties()
                    where property.GetCustomAttribute<ConfigAttribute>()?.Name == Config_Param_Input
                    select Convert.ToString(property.GetValue(config), CultureInfo.InvariantCulture) ?? "";
        Config_Value = found.FirstOrDefault("Not exist");
        PropertyChanged?.Invoke(this, new(nameof(Config_Value)));
    }

    // ---- the web page that may host the game

    [Category(Page)] public string Page_Message { get; set; } = "dispatchEvent";
    [Category(Page)] public string Page_Argument { get; set; } = """{"name":"openNews","data":null}""";
    [Category(Page)]
    public void SendPageMessage()
        => World.Current.Root.GetInChildren<JavaScriptResponseHandler>()?.Receive(Page_Message, Page_Argument);

    // ---- links

    [Category(Links)] public string Link { get; set; } = "";

    /// <summary>Goes where an address leads that the player has opened elsewhere.</summary>
    [Category(Links)] public void FollowLink() => Service<IDeepLinkManager>().OnDeepLink(DeepLinkParameters.Read(Link));

    // ---- the content's version

    [Category(Content)] public string abVersion { get; set; } = "";
    [Category(Content)] public bool Is_ab_test_folder { get; set; }
    [Category(Content)] public bool Is_ab_save_foreve { get; set; }

    [Category(Content)]
    public void SetAbVersion()
    {
        if (abVersion == "") return;
        Preferences.Set(Is_ab_save_foreve ? VersionForever : Version, abVersion);
        if (Is_ab_test_folder) Preferences.Set(Is_ab_save_foreve ? TestForever : Test, "True");
    }

    [Category(Content)]
    public void ResetAbVersion()
    {
        foreach (var key in new[] { Version, VersionForever, Test, TestForever }) Preferences.Delete(key);
    }
}
