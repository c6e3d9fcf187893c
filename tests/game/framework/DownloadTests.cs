using System.Net;
using System.Text.Json;
using Orb.Framework.Core.AssetDownloading;
using Orb.Framework.Core.AssetDownloading.Cache;

namespace Orb.Game.Tests.Framework;

public sealed class DownloadTests : IDisposable
{
    sealed class Cache(string folder) : CacheSystem
    {
        protected override string FolderNameForAssets => folder;
    }

    sealed class Texts(ICacheSystem cache) : AssetDownloader<string>(cache)
    {
        public override bool UseCache => true;
        protected override DownloadDataResult<string> Download(byte[] data, string url)
            => new(System.Text.Encoding.UTF8.GetString(data), data.Length > 0);
    }

    readonly string folder = "Downloads-" + Guid.NewGuid();
    readonly HttpListener listener;
    readonly List<string?> asked = [];
    readonly string address;
    (int Status, string? Tag, string Body) answer;

    public DownloadTests()
    {
        listener = FreePort.Listen(out address);
        _ = Task.Run(async () =>
        {
            while (listener.IsListening)
            {
                var context = await listener.GetContextAsync();
                asked.Add(context.Request.Headers["If-None-Match"]);
                // Without a tag there is nothing to confirm.
                context.Response.StatusCode = asked[^1] == null && answer.Status == 304 ? 200 : answer.Status;
                if (answer.Tag != null) context.Response.Headers["etag"] = answer.Tag;
                if (context.Response.StatusCode != 304)
                    context.Response.OutputStream.Write(System.Text.Encoding.UTF8.GetBytes(answer.Body));
                context.Response.Close();
            }
        });
    }

    [Fact]
    public async Task Answers_are_kept_and_confirmed_by_their_tag()
    {
        var url = address + "a.png";
        async Task<string?> Get(int status, string? tag, string body)
        {
            answer = (status, tag, body);
            return (await new Texts(new Cache(folder)).Download(url)).Data;
        }

        Assert.Equal("one", await Get(200, "\"v1\"", "one"));
        Assert.Equal("one", await Get(304, null, ""));
        Assert.Equal("two", await Get(200, "\"v2\"", "two"));
        Assert.Equal("two", await Get(304, null, ""));
        Assert.Equal("three", await Get(200, null, "three"));
        Assert.Equal("two", await Get(304, null, ""));
        Assert.Equal([null, "\"v1\"", "\"v1\"", "\"v2\"", "\"v2\"", "\"v2\""], asked);
        var kept = JsonSerializer.Deserialize<LinkModel>(File.ReadAllLines(DataFolder.Of(folder, "link.txt")).Single())!;

        // A damaged copy is fetched again.
        File.WriteAllText(DataFolder.Of(folder, kept.Guid), "");
        Assert.Equal("two", await Get(304, "\"v2\"", "two"));
        Assert.Equal("two", await Get(304, null, ""));
    }

    [Fact]
    public async Task Failures_are_told_apart()
    {
        answer = (404, "x", "");
        var missing = await new Texts(new Cache(folder)).Download(address);
        listener.Stop();
        var silent = await new Texts(new Cache(folder)).Download(address);
        Assert.Equal((false, true, false), (missing.Success, missing.IsHttpError, missing.IsNetworkError));
        Assert.Equal((false, false, true), (silent.Success, silent.IsHttpError, silent.IsNetworkError));
    }

    [Fact]
    public void Old_files_go_and_a_damaged_index_harms_nothing()
    {
        var cache = new Cache(folder);
        foreach (var name in new[] { "old", "new" }) cache.Save(new CacheEntry(name, "t", [1, 2, 3]));
        var index = DataFolder.Of(folder, "link.txt");
        var old = File.ReadAllLines(index)[0].Split('"')[7];
        File.SetLastAccessTimeUtc(DataFolder.Of(folder, old), DateTime.UtcNow.AddDays(-31.5));
        File.AppendAllText(index, "{damaged\n{\"Url\":\"out\",\"Guid\":\"../../secret\",\"ETag\":\"t\"}\n");

        var later = new Cache(folder);
        Assert.Equal([1, 2, 3], later.Load("new")!.Data);
        Assert.Null(later.Load("old"));
        Assert.Null(later.Load("out"));
        Assert.False(File.Exists(DataFolder.Of(folder, old)));
    }

    public void Dispose()
    {
        listener.Close();
        if (Directory.Exists(DataFolder.Of(folder))) Directory.Delete(DataFolder.Of(folder), true);
    }
}
