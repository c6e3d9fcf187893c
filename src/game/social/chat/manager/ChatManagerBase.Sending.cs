using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using Orb.Common.Chat.Parser;
using Orb.Common.Smiles;
using static Orb.Common.Client.Features;

namespace Orb.Common.Chat;

// What the player writes: while he types, and when he sends it.
public abstract partial class ChatManagerBase
{
    [GeneratedRegex("(<sprite name=\"[a-zA-Z0-9-]*\">)")]
    public static partial Regex EmojiRegex { get; }

    /// <summary>Tags of emoji or smiles that were cut at one end.</summary>
    [GeneratedRegex("(<sprite name=\"[a-zA-Z0-9-]*(?![a-zA-Z0-9-]|\">))|((?<!<)sprite name=\"[a-zA-Z0-9-]*\">)")]
    private static partial Regex EmojiPartRegex { get; }

    [GeneratedRegex(@"(<\d+>)")]
    private static partial Regex SmileRegex { get; }

    [GeneratedRegex("</?[A-Za-z]+>")]
    private static partial Regex RichTextTagRegex { get; }

    /// <summary>The moving smiles over the input, each with the character that it covers.</summary>
    List<(char Character, AnimatedSmileView View)> AnimatedSmiles = [];

    // ---- sending

    public virtual string? SendText(string text)
    {
        ActiveChatManager = this;
        if (Prepare(text) is not { } line || ActiveChannel is not { } channel) return null;
        var other = channel is ChannelPrivate talk ? (Players.GetByName(talk.Name) ?? _friendsManager.GetFriend(talk.Name))?.Id ?? -1 : -1;
        // Without a connection the line waits in the input.
        if (Irc?.ProcessUserInput(channel.IrcChannel, line, channel.Language, other) != true && !line.StartsWith('/'))
        {
            HistoryManager.AddInfoMessage(Text("LB_CHAT_NOT_CONNECTED"));
            return null;
        }
        if (channel.Type == ChatType.LIVEBINGO) LiveUserInput?.SendInputFieldText();
        else ChatPresenter?.SendInputFieldText();
        return line;
    }

    /// <summary>The line as it travels; null when nothing may be sent.</summary>
    string? Prepare(string text)
    {
        if (SilenceMessage(text) || string.IsNullOrWhiteSpace(text)) return null;
        var results = new List<string>();
        var line = _chatMessageValidationManager.Validate(text, results);
        foreach (var result in results) HistoryManager.AddInfoMessage(result);
        if (string.IsNullOrEmpty(line)) return null;
        line = ReplaceSmileysAndEmojis(line);
        _myHistoryManager.AddMessage(line);
        return line == "" ? null : line;
    }

    /// <summary>Smiles are whole here: what looks like a part of one, as in "I &lt;3 bingo", is the player's own.</summary>
    public string ReplaceSmileysAndEmojis(string text)
        => _smilesManager.ReplaceMnemonicWithSmile(TrimDuplicateChars(EmojiPartRegex.Replace(text, "")));

    /// <summary>Nobody needs twenty exclamation marks. Numbers stay as they are.</summary>
    public string TrimDuplicateChars(string text)
    {
        var most = _chatConfig.MaxSameCharactersAllowed;
        if (most <= 0) return text;
        var (kept, run) = (new StringBuilder(text.Length), 0);
        for (var i = 0; i < text.Length; i++)
        {
            run = i > 0 && text[i] == text[i - 1] ? run + 1 : 1;
            if (run <= most || char.IsDigit(text[i])) kept.Append(text[i]);
        }
        return kept.ToString();
    }

    // ---- typing

    int MostIcons => (_membershipManager.CurrentUserMembership & (Flags.Vip | Flags.SVip)) != 0 ? _chatConfig.MaxIconsAllowedForVipSVip
        : _membershipManager.CurrentUserMembership.HasFlag(Flags.Guest) ? _chatConfig.MaxIconsAllowedForGuest
        : _chatConfig.MaxIconsAllowedForNormalUser;

    static bool IsEmoji(int codePoint) => codePoint is >= 0x2600 and <= 0x27BF or >= 0xFE00 and <= 0xFE0F or >= 0x1F1E6 and <= 0x1F1FF
        or >= 0x1F300 and <= 0x1F64F or >= 0x1F680 and <= 0x1F6FF or >= 0x1F900 and <= 0x1F9FF;

    static bool IsIcon(ReadOnlySpan<char> element) => SmilesTextMeshProUtility.IsCharacterWithinUnicodeRange(element[0])
        || Rune.DecodeFromUtf16(element, out var rune, out _) == 0 && IsEmoji(rune.Value);

    /// <summary>Leaves out smiles and emoji beyond what the player may use in one line.</summary>
    public List<ParsedText> TrimIconsAfterLimit(ReadOnlySpan<ParsedText> parts)
    {
        var (kept, left) = (new List<ParsedText>(), MostIcons);
        foreach (var part in parts)
        {
            if (part.Type == TextType.Smile)
            {
                if (left-- > 0) kept.Add(part);
                continue;
            }
            var text = new StringBuilder();
            for (var at = 0; at < part.RawText.Length;)
            {
                var length = StringInfo.GetNextTextElementLength(part.RawText, at);
                if (!IsIcon(part.RawText.AsSpan(at, length)) || left-- > 0) text.Append(part.RawText, at, length);
                at += length;
            }
            kept.Add(new(TextType.Text, text.ToString()));
        }
        return kept;
    }

    public string ParseValue(string text, InputField input)
    {
        text = RichTextTagRegex.Replace(text, "");
        var caret = OutOf(SmileRegex, text, OutOf(EmojiRegex, text, Math.Min(input.Caret, text.Length)));
        var before = Typed(text[..caret]);
        var result = Typed(text);
        while (result.Length > _chatConfig.ChatMaxLineLength)
        {
            // Never half of a character.
            var last = result.Length > 1 && char.IsSurrogatePair(result[^2], result[^1]) ? 2 : 1;
            result = EmojiPartRegex.Replace(result[..^last], "");
        }
        if (result.EndsWith('\n')) result = result.Trim();
        if (result != input.Text)
        {
            input.SetWithoutEvent(result);
            input.Caret = Math.Min(before.Length, result.Length);
        }
        return result;
    }

    /// <summary>Smiles become single characters.</summary>
    string Typed(string text)
    {
        if (!text.AsSpan().ContainsAnyExceptInRange('\0', '\u00FF') && !text.Contains('<')) return text;
        var result = new StringBuilder();
        foreach (var part in TrimIconsAfterLimit(_chatParserManager.Parse(text, _chatParserManager.GetFilter<ChatFilterSmile>())))
            if (part is ParsedSmile smile) result.Append(SmilesTextMeshProUtility.IconIdToChar(smile.AnimatedSmile.Id));
            else result.Append(part.RawText);
        return result.ToString();
    }

    static int OutOf(Regex tags, string text, int caret)
    {
        foreach (var tag in tags.EnumerateMatches(text))
            if (tag.Index < caret && caret < tag.Index + tag.Length)
                caret = caret == tag.Index + tag.Length - 1 ? tag.Index : tag.Index + tag.Length;
        return caret;
    }

    public string CheckSmileys(string text, InputField input)
    {
        var now = new List<(char Character, AnimatedSmileView View)>();
        for (var i = 0; i < text.Length; i++)
        {
            if (!SmilesTextMeshProUtility.IsCharacterWithinUnicodeRange(text[i])
                || SmilesTextMeshProUtility.CharToSmileData(text[i]) is not AnimatedSmile { Prefab: { } prefab }) continue;
            var at = AnimatedSmiles.FindIndex(s => s.Character == text[i] && s.View.Exists() && s.View.Node.Parent == input.Label.Node);
            var view = at < 0 ? prefab.Node.Clone(input.Label.Node).Get<AnimatedSmileView>()! : AnimatedSmiles[at].View;
            if (at >= 0) AnimatedSmiles.RemoveAt(at);
            now.Add((text[i], view));
            view.ConfigureRectTransform();
            view.StartPositionOverCharacter(input.Label, i);
        }
        foreach (var (_, view) in AnimatedSmiles)
            if (view.Exists())
                view.Node.Destroy();
        AnimatedSmiles = now;
        return text;
    }

    public char OnValidateInput(char c) => _chatConfig.EnableEmoji
        || char.GetUnicodeCategory(c) is not (UnicodeCategory.NonSpacingMark or UnicodeCategory.Surrogate or UnicodeCategory.ModifierSymbol
            or UnicodeCategory.OtherSymbol)
            ? c
            : '\0';
}
