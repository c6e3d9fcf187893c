using Orb.Framework.Emoji;

namespace Orb.Game.Tests.Social;

public class EmojiTests
{
    [Theory]
    [InlineData("Hi 👨‍👩!", "Hi <sprite name=\"1f468-200d-1f469\">!")]
    [InlineData("👨👩", "<sprite name=\"1f468-200d-1f469\">")] // some keyboards leave the joiner out
    [InlineData("👨‍👩‍👧", "<sprite name=\"1f468-200d-1f469-200d-1f467\">")]
    [InlineData("👨 👩 🎉", null)]
    public void Emoji_of_several_characters_become_their_pictures(string text, string? converted)
    {
        var sprites = new TextSprites();
        foreach (var name in new[] { "1f468-200d-1f469", "1f468-200d-1f469-200d-1f467", "1f389", "prize-row" })
            sprites.Add(new TextSprite(new Sprite(name, 1, 1, _ => { })));
        var result = text;
        Assert.Equal(converted != null, new EmojiConverter().ParseEmojiCharSequence(sprites, ref result));
        Assert.Equal(converted ?? text, result);
    }
}
