using System.Collections;
using System.Net;
using System.Net.Sockets;
using System.Numerics;
using Orb.Common.Client.content.dialogs.energy.inventory.data;
using Orb.Common.Client.data.game;
using Orb.Common.Client.data.list;
using Orb.Common.Util;
using SkiaSharp;

namespace Orb.Common.Client;

/// <summary>
/// The session's settings and values by key, and what else older code reaches from everywhere. Before the client starts there
/// is an environment without one; each new client brings its own.
/// </summary>
public sealed class Env
{
    readonly Client? client;
    readonly Defaults defaults = new();
    readonly ItemsList<BasicGame> gamesList = new();
    BasicGame? myGame;
    GameCollections? collections;
    Node? parentless;

    public static Env INSTANCE { get; private set; } = new();

    public Env(Client? client = null)
    {
        this.client = client;
        INSTANCE = this;
    }

    // ---- kind of build

    /// <summary>The presentation for large screens; set before the services are made.</summary>
    public static bool IsWindows { get; set; }
    public static bool IsWeb => false;
    public static bool IsWebOrWindows => IsWeb || IsWindows;

    // ---- values; Defaults says how they turn from kind to kind

    public static Defaults GetDefaults() => INSTANCE.defaults;

    /// <summary>Stores a value, or removes it with null. Returns what the key had before.</summary>
    public static object? Put(string key, object? value) => GetDefaults().put(key, value);
    public static bool Exists(string key) => GetDefaults().exists(key);

    /// <summary>A key without a value reads as its own name; give a second argument where that won't do.</summary>
    public static string GetString(string key) => INSTANCE.getStringLegacy(key);
    public static string? GetString(string key, string? aDefault) => GetDefaults().getString(key, aDefault);
    public static int GetInt(string key, int aDefault) => GetDefaults().getInt(key, aDefault);
    public static long GetLong(string key, long aDefault) => GetDefaults().getLong(key, aDefault);
    public static double GetDouble(string key, double aDefault)
        => GetDefaults().getDouble(key, aDefault) is var value && double.IsNaN(value) ? aDefault : value;
    public static bool GetBoolean(string key, bool suppressWarning = false) => INSTANCE.getBooleanLegacy(key, false, suppressWarning);

    /// <summary>White when there is none.</summary>
    public static SKColor GetColor(string key) => GetDefaults().getColor(key) ?? Util.support.Color.white;

    /// <summary>An address; one without a server is on the game server.</summary>
    public static string GetURL(string key) => GetString(key) is ['/', ..] path ? GetString("GAME_SERVER") + path : GetString(key);

    /// <summary>Of this environment, which may be an earlier one.</summary>
    public string getStringLegacy(string key) => defaults.getString(key);
    internal object? getValue(string key) => defaults.get(key);
    internal void putValue(string key, object value) => defaults.put(key, value);
    public bool getBooleanLegacy(string key, bool aDefault, bool suppressWarning) => defaults.getBoolean(key, aDefault, suppressWarning);

    /// <summary>
    /// Stores one of the player's own settings and has the server keep it. An unchanged one is left alone unless forced.
    /// Returns what the key had before.
    /// </summary>
    public static object? SetUserValue(string key, object? value, bool force = false, bool common = false)
    {
        if (key?.StartsWith("USER_CFG_", StringComparison.Ordinal) != true) throw new ArgumentException($"{key} & {value}");
        if (!force && Exists(key) && Equals(GetDefaults().get(key), value)) return value;
        var previous = Put(key, value);
        if (Exists(key)) GetClient()?.AddMsg(new CSetUserValue { key = key, value = GetString(key), common = common });
        return previous;
    }

    // ---- client and records

    /// <summary>Null only until the game has started.</summary>
    public static Client GetClient() => INSTANCE.client!;
    public static ItemsList<BasicGame> GetGamesList() => INSTANCE.gamesList;
    public static BasicGame? GetGame(long id) => INSTANCE.gamesList.get(id);
    public static GameCollections GetCollections() => INSTANCE.collections ??= Features.Service<GameCollections>();
    public static BasicGame? GetMyGame() => INSTANCE.myGame;
    public static void SetMyGame(BasicGame? myGame) => INSTANCE.myGame = myGame;

    /// <summary>The game server is being reached again, or another one.</summary>
    public static bool IsReconnecting() => GetClient().IsReconnecting;

    /// <summary>Leaves the server's messages waiting for some whole seconds.</summary>
    public static void Sleep(int milliseconds) => GetClient().Sleep(milliseconds);

    // ---- views

    /// <summary>Far outside the screen: the place of views that have no other.</summary>
    public static Node ParentlessRoot
    {
        get
        {
            var root = INSTANCE.parentless;
            if (root.Exists()) return root;
            root = new Node("_Parentless", GetMainCanvasRectTransform()) { AnchoredPosition = new(-32000, 0), SizeDelta = Vector2.Zero };
            root.Index = 0;
            return INSTANCE.parentless = root;
        }
    }

    public static Node GetMainCanvasRectTransform() => GetClient().parentBehaviour.Node;

    /// <summary>
    /// A component of the first view that one of the usual folders has under this name. With <paramref name="onlyLoad"/> it stays outside
    /// the scene.
    /// </summary>
    public static T? GetPrefab<T>(string name, Node? parent = null, bool onlyLoad = false) where T : class
    {
        foreach (var path in GetPrefabPaths(name, "Prefabs/Bingo", "Prefabs/Common", "Prefabs/"))
            if (CreatePrefab(path, onlyLoad, parent) is { } view)
                return view.Get<T>();
        return null;
    }

    /// <summary>Where views are looked for: those made for the device first.</summary>
    public static List<string> GetPrefabPaths(string name, string game, string common, string basis)
    {
        var device = $"/mobile/{(Orb.Bingo.Layout.LayoutManager.IsTablet ? "tablet" : "phone")}/";
        string[] first = IsWebOrWindows
            ?
            [
                $"{game}/web/{name}_web", $"{game}/web/{name}", $"{common}/web/{name}_web", $"{common}/web/{name}",
                $"{basis}Minigames/web/{name}_web", $"{basis}Minigames/web/{name}"
            ]
            :
            [
                game + device + name, common + device + name, $"{game}/mobile/common/{name}", $"{common}/mobile/common/{name}",
                $"{basis}Minigames/mobile/common/{name}"
            ];
        return
        [
            .. first, $"{game}/common/{name}", $"{game}/{name}", $"{common}/common/{name}", $"{common}/{name}",
            $"{basis}Minigames/common/{name}", name
        ];
    }

    public static Node? CreatePrefab(string path, bool onlyLoad = false, Node? parent = null)
    {
        var view = Templates.Build(path);
        if (!onlyLoad) view?.SetParent(parent ?? ParentlessRoot);
        return view;
    }

    public static Node? CreatePrefab(Node? template, Node? parent = null) => template == null ? null : SetupPrefab(template, parent, true);

    /// <summary>Hangs a view, or a copy of it, on a parent.</summary>
    public static Node SetupPrefab(Node template, Node? parent, bool instantiate)
    {
        if (instantiate) return template.Clone(parent ?? ParentlessRoot);
        if (parent == null) template.SetParent(ParentlessRoot);
        return template;
    }

    // ---- routines and addresses

    /// <summary>Runs until it ends or the game does.</summary>
    public static Routine StartCoroutine(IEnumerator routine) => GetClient().parentBehaviour.StartRoutine(routine);
    public static void StopCoroutine(Routine? routine) => routine?.Stop();

    /// <summary>The host's first IPv4 address, else its first IPv6 address.</summary>
    public static async Task<IPAddress?> GetIPAddress(string host)
    {
        var all = await Dns.GetHostAddressesAsync(host).ConfigureAwait(false);
        return all.FirstOrDefault(a => a.AddressFamily == AddressFamily.InterNetwork)
            ?? all.FirstOrDefault(a => a.AddressFamily == AddressFamily.InterNetworkV6);
    }
}
