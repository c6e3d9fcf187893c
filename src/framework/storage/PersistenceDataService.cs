using System.Diagnostics.CodeAnalysis;
using Orb.Framework.Core.PersistenceData.Serializers;

namespace Orb.Framework.Core.PersistenceData;

/// <summary>Remembers one record of each type between runs, in an encrypted file named after the type.</summary>
public interface IPersistenceDataService
{
    /// <summary>False when nothing readable is stored.</summary>
    bool TryLoad<T>([MaybeNullWhen(false)] out T record);
    void Save<T>(T record);
    void Clear<T>();
}

public class PersistenceDataService(ISerializer _serializer) : IPersistenceDataService
{
    public bool TryLoad<T>([MaybeNullWhen(false)] out T record)
    {
        record = default;
        try
        {
            var path = PathOf<T>();
            if (!File.Exists(path)) return false;
            var content = File.ReadAllBytes(path);
            // Older files may be unprotected.
            if (ProtectedStorage.IsProtected(content)) content = ProtectedStorage.Unprotect(content);
            record = _serializer.Deserialize<T>(content);
            return record != null;
        }
        catch (Exception e)
        {
            OrbLog.LogException(e);
            return false;
        }
    }

    public void Save<T>(T record) => Guard<T>("Save",
        () => DataFolder.Write(PathOf<T>(), ProtectedStorage.Protect(_serializer.Serialize(record)), ownerOnly: true));

    public void Clear<T>() => Guard<T>("Clear", () => DataFolder.Delete(PathOf<T>()));

    static void Guard<T>(string what, Action action)
    {
        try { action(); }
        catch (DirectoryNotFoundException) when (what == "Clear") { }
        catch (Exception e)
        {
            OrbLog.LogError(LogType.PersistenceData, what + " file {0}error", typeof(T).FullName);
            OrbLog.LogException(e);
        }
    }

    static string PathOf<T>() => DataFolder.Of(typeof(T).FullName!);
}

public class DefaultPersistenceDataInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<BinarySerializer>().As<ISerializer>().OnlyFor<PersistenceDataService>();
        Container.Bind<PersistenceDataService>();
    }
}
