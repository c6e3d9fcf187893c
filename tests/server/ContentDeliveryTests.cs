using System.Net;
using System.Security.Cryptography;
using Orb.Content;

namespace Orb.Server.Tests;

public class ContentDeliveryTests
{
    const string Version = "bundles/Bingo/1.260.3/Android/";

    static string OwnContent()
    {
        var folder = Directory.CreateTempSubdirectory("orb-content-").FullName;
        foreach (var file in Directory.EnumerateFiles(new ServerOptions().ContentFolder, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(folder, Path.GetRelativePath(new ServerOptions().ContentFolder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        return folder;
    }

    static void Put(string folder, string name, string text = "{}")
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(folder, name))!);
        File.WriteAllText(Path.Combine(folder, name), text);
    }

    [Fact]
    public async Task Bundles_are_those_of_the_list_and_follow_their_folders()
    {
        var content = OwnContent();
        await using var server = await TestServer.Start(o => o with { ContentFolder = content });
        var root = server.Addresses.Https;
        async Task<ContentList> List() => ContentList.Read(await server.Http.GetByteArrayAsync(new Uri(root, Version + "Android")));

        var first = await List();
        foreach (var (name, bundle) in first.Bundles)
            Assert.Equal(bundle.Hash,
                Convert.ToHexStringLower(SHA256.HashData(await server.Http.GetByteArrayAsync(new Uri(root, Version + name)))));
        Assert.Equal(first.Bundles.Select(b => b.Value.Hash), (await List()).Bundles.Select(b => b.Value.Hash));

        var en = Path.Combine(content, "bundles/1.260.3/en/common");
        Put(en, "hats/felt.json");
        Put(en, "hats/needs.txt", "ribbons\nnobody");
        Put(en, "ribbons/needs.txt", "hats\ncolours");
        Put(en, "ribbons/red.json");
        Put(en, "colours/red.json");
        Put(content, "bundles/1.260.3/common/mobile/board/3/pier.json");
        Put(content, "bundles/1.260.3/common/mobile/board/3/needs.txt", "board/all");
        Put(content, "bundles/1.260.3/common/mobile/board/all/pier.json");
        var next = await List();
        Assert.Equal(["Bingo/en/common/colours", "Bingo/en/common/hats", "Bingo/en/common/ribbons", "common/mobile/board/3",
             "common/mobile/board/all"],
            next.Bundles.Keys.Except(first.Bundles.Keys).Order());
        Assert.Equal(["Bingo/en/common/ribbons", "Bingo/en/common/colours"], next.Bundles["Bingo/en/common/hats"].Needs!);
        Assert.Equal(["common/mobile/board/all"], next.Bundles["common/mobile/board/3"].Needs!);

        // Whoever has a content host of his own serves the same.
        var published = Directory.CreateTempSubdirectory("orb-published-").FullName;
        Packer.Publish(content, published);
        foreach (var (name, bundle) in next.Bundles)
            Assert.Equal(bundle.Hash, Convert.ToHexStringLower(SHA256.HashData(File.ReadAllBytes(Path.Combine(published, Version, name)))));
        Assert.Equal(next.Bundles.Count, ContentList.Read(File.ReadAllBytes(Path.Combine(published, Version, "Android"))).Bundles.Count);
    }

    [Theory]
    [InlineData("bundles/Bingo/1.260.3/Android/Bingo/en/common/nothing"), InlineData("bundles/Bingo/9.9/Android/Android"),
     InlineData("bundles/Other/1.260.3/Android/Android")]
    [InlineData("bundles/Bingo/..%2F..%2F/Android/parameters.json"),
     InlineData("bundles/Bingo/1.260.3/Android/..%2F..%2F..%2Fparameters.json"), InlineData("addressables/1.260.3/..%2F..%2Frooms.json")]
    public async Task What_is_not_there_is_refused(string path)
    {
        await using var server = await TestServer.Start();
        using var answer = await server.Http.GetAsync($"{server.Addresses.Https}{path}");
        Assert.Equal(HttpStatusCode.NotFound, answer.StatusCode);
    }
}
