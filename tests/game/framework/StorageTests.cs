using Orb.Framework.Core.Logger;
using Orb.Framework.Core.PersistenceData;
using Orb.Framework.Core.PersistenceData.Serializers;

namespace Orb.Game.Tests.Framework;

public sealed class StorageTests : IDisposable
{
    public enum Place { Home, Away }

    public class Credentials
    {
        public long UserId;
        public string? Username { get; set; }
        public string? Password { get; set; }
        public Place Place;
        public List<Credentials> Others = [];
    }

    public class Settings
    {
        public bool On;
    }

    readonly string before = DataFolder.Location, folder = Directory.CreateTempSubdirectory("orb-storage").FullName;
    readonly LogCapture log = new();
    readonly IPersistenceDataService service;

    public StorageTests()
    {
        DataFolder.Location = folder;
        var container = new Container();
        container.Install<DefaultPersistenceDataInstaller>();
        service = container.Resolve<IPersistenceDataService>();
    }

    public void Dispose()
    {
        log.Dispose();
        DataFolder.Location = before;
        Directory.Delete(folder, true);
    }

    string FileOf<T>() => Path.Combine(folder, typeof(T).FullName!);

    [Fact]
    public void Records_come_back_whole_and_no_file_shows_a_secret()
    {
        service.Clear<Credentials>();
        Assert.False(service.TryLoad<Credentials>(out _));
        service.Save(new Credentials
        { UserId = long.MaxValue, Username = "", Password = "hunter2", Place = Place.Away, Others = [new() { Username = "Zoë" }] });
        Assert.True(service.TryLoad<Credentials>(out var back));
        Assert.Equal((long.MaxValue, "", "hunter2", Place.Away, "Zoë"),
            (back.UserId, back.Username, back.Password, back.Place, back.Others.Single().Username));
        Assert.All(Directory.GetFiles(folder), f => Assert.Equal(-1, File.ReadAllBytes(f).AsSpan().IndexOf("hunter2"u8)));
        service.Clear<Credentials>();
        Assert.False(service.TryLoad<Credentials>(out _));
        Assert.Empty(log.Lines);
    }

    [Fact]
    public void Unreadable_files_count_as_absent_and_are_logged()
    {
        service.Save(new Settings { On = true });
        var good = File.ReadAllBytes(FileOf<Settings>());
        byte[][] bad =
            [[], good[..^1], [.. good[..^1], (byte)~good[^1]], "nonsense"u8.ToArray(), new BinarySerializer().Serialize(new Credentials())];
        foreach (var content in bad)
        {
            File.WriteAllBytes(FileOf<Settings>(), content);
            Assert.False(service.TryLoad<Settings>(out _));
        }
        Assert.Equal(bad.Length, log.Of(CommonLogType.Exception).Count());

        // An older file without protection is still read.
        File.WriteAllBytes(FileOf<Settings>(), new BinarySerializer().Serialize(new Settings { On = true }));
        Assert.True(service.TryLoad<Settings>(out var old) && old.On);
    }

    [Fact]
    public void A_failed_save_keeps_the_old_record_and_is_logged()
    {
        service.Save(new Settings { On = true });
        service.Save(new Loop());
        Assert.Contains("Save file", log.Of(CommonLogType.Error).Single());
        Directory.CreateDirectory(FileOf<Credentials>());
        service.Save(new Credentials());
        Assert.Equal(2, log.Of(CommonLogType.Error).Count());
        Assert.True(service.TryLoad<Settings>(out _));
        Assert.DoesNotContain(Directory.GetFiles(folder), f => f.EndsWith(".new"));
    }

    public class Loop
    {
        public Loop Next => this;
    }
}
