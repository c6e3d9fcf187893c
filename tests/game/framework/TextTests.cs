using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.Json;
using System.Text.RegularExpressions;
using Orb.Framework.Localization.Params.Storage;

namespace Orb.Game.Tests.Framework;

public class TextTests
{
    static readonly Dictionary<string, string> english = LocalizationStorage.ReadLanguage("EN")!;

    [Fact]
    public void English_has_every_text_that_the_code_asks_for()
    {
        List<string> missing = [];
        foreach (var part in GameApp.Assemblies)
        {
            using var assembly = new PEReader(File.OpenRead(part.Location));
            var reader = assembly.GetMetadataReader();
            for (var text = MetadataTokens.UserStringHandle(1); !text.IsNil; text = reader.GetNextHandle(text))
                // A key that ends in a dash is the beginning of several.
                if (reader.GetUserString(text) is var key && Regex.IsMatch(key, "^LB_[A-Z0-9_]*[A-Z0-9]$") && !english.ContainsKey(key))
                    missing.Add(key);
        }
        Assert.Empty(missing);
    }

    [Fact]
    public void Each_text_stands_in_one_place()
    {
        var once = new JsonSerializerOptions { ReadCommentHandling = JsonCommentHandling.Skip, AllowDuplicateProperties = false };
        foreach (var language in LocalizationStorage.Languages)
        {
            var files = Directory.GetFiles(Assets.Find("localization", language)).Select(f
                => JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(f), once)!);
            Assert.Empty(files.SelectMany(f => f.Keys).GroupBy(k => k).Where(g => g.Count() > 1).Select(g => $"{language} {g.Key}"));
        }
    }

    /// <summary>A narrow no-break space belongs there, or a line could begin with the sign.</summary>
    [Fact]
    public void No_French_line_begins_with_a_question_mark() =>
        Assert.Empty(LocalizationStorage.ReadLanguage("FR")!
            .Where(text => Regex.IsMatch(text.Value, "(?<!\\u202F)([?!;»]|:(?!\\w))|«(?!\\u202F)")).Select(text => text.Key));

    [Fact]
    public void Translations_have_the_placeholders_of_the_English()
    {
        static string Places(string text)
            => string.Join(' ', Regex.Matches(text, @"<[\w-]+>|%\w+%|\{\d+\}|%").Select(m => m.Value).Order());
        var wrong = from language in LocalizationStorage.Languages
                    from text in LocalizationStorage.ReadLanguage(language)!
                    where !english.TryGetValue(text.Key, out var original) || Places(original) != Places(text.Value)
                    select $"{language} {text.Key}";
        Assert.Empty(wrong);
    }
}
