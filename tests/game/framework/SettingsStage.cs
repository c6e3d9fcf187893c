using System.IO.Compression;
using System.Text;
using Orb.Bingo;
using Orb.Bingo.Localization;
using Orb.Framework.Clearable;
using Orb.Framework.Clearable.Signals;
using Orb.Framework.Core.ConfigParser;
using Orb.Framework.Core.Signals;
using Orb.Framework.Localization.Core;
using Orb.Framework.Network.Handlers;
using Orb.Framework.UserConfig.PropertyBased.Installers;
using Orb.Game.Tests.Net;

namespace Orb.Game.Tests.Framework;

/// <summary>All settings and texts of the game, with a server that sends them.</summary>
sealed class SettingsStage : IDisposable
{
    public SettingsStage(Action<Container>? more = null)
    {
        _ = new World();
        var c = Server.Container;
        c.Install<LocalizationInstaller>();
        c.Install<TypeHandlerInstaller>();
        c.Install<BingoConfigInstaller>();
        c.Install<UserConfigInstaller>();
        c.Bind<ClearableManager>();
        foreach (var handler in typeof(IMessageHandler).Assembly.GetTypes()
            .Where(t => !t.IsAbstract && typeof(IMessageHandler).IsAssignableFrom(t)))
            if (handler.Namespace!.Split('.') is ["Orb", "Framework", "Configs" or "UserConfig" or "Localization", ..])
                c.Bind(handler).As<IInitializable>().As<IDisposable>();
        more?.Invoke(c);
        c.Start();
        Resolve<Orb.Framework.Localization.Core.ILocalizationManager>().Initialize(Resolve<IDataProvider>(), "en");
    }

    public FakeServer Server { get; } = new();
    public T Resolve<T>() => Server.Container.Resolve<T>();
    public string Text(string key) => Resolve<Orb.Framework.Localization.Core.ILocalizationManager>().GetTextValue(key);

    /// <summary>Settings as "name=value;name=value".</summary>
    public void Send(string settings)
    {
        foreach (var s in settings.Split(';'))
            if (s.Split('=') is [var key, var value])
                Server.Say(new SParam { key = key, value = value });
    }

    public void SignOut() => Resolve<ISignalSender>().SendEmpty<ClearSignal>();
    public void Dispose() => Server.Dispose();

    /// <summary>A packed set of settings in this many pieces; "|" and "~" part its tokens.</summary>
    public static sbyte[][] Pack(string tokens, int pieces)
    {
        using var packed = new MemoryStream();
        using (var gzip = new GZipStream(packed, CompressionLevel.Fastest))
            gzip.Write(Encoding.UTF8.GetBytes(tokens.Replace('|', '\u0001').Replace('~', '\u0002')));
        var bytes = (sbyte[])(Array)packed.ToArray();
        return [.. bytes.Chunk((bytes.Length + pieces - 1) / pieces)];
    }
}
