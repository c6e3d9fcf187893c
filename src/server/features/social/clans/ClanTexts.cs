using System.Security.Cryptography;
using System.Text;
using Orb.Common.Chat;

namespace Orb.Server;

/// <summary>
/// The web services about clans: which there are, and which names and descriptions they may have. A text that may be used is signed; whoever
/// founds or changes a clan shows the signature.
/// </summary>
public sealed class ClanTexts(Game game) : Feature(game)
{
    public const string Name = "name", Description = "description";

    /// <summary>Seconds for which a signature holds.</summary>
    const int Patience = 600;
    const int MostFound = 50, FewestLetters = 3;

    readonly byte[] key = RandomNumberGenerator.GetBytes(32);

    Crews Crews => Game.Feature<Crews>();

    public override void Register(Answers on)
    {
        on.Get("/games/20/club", r => Game.Feature<Users>().Owner(r) == null ? Users.NoAccess : List(r));
        on.Get("/teams/{name}/validate", r => Check(r, Name, 1, WhatIsWrongWithName));
        on.Get("/teams/{id}/description/{text}/validate", r => Check(r, Description, 3, WhatIsWrongWithDescription));
    }

    Reply List(WebRequest request)
    {
        IEnumerable<Crew> found = Crews.All.OrderByDescending(c => c.People.Count);
        if (request.Query("q") is { } text) found = found.Where(c => c.Name.Contains(text, StringComparison.OrdinalIgnoreCase)).Take(MostFound);
        else
        {
            _ = int.TryParse(request.Query("minmembers"), out int fewest);
            if (!int.TryParse(request.Query("limit"), out int most)) most = MostFound;
            found = found.Where(c => c.People.Count >= fewest).Take(Math.Clamp(most, 0, MostFound));
        }
        return Reply.Json(new
        {
            clubs = found.Select(c => new
            {
                clanId = c.Id, name = c.Name, description = c.Description, avatarId = c.Badge, locationId = c.Region,
                clansmen = c.People.Count, type = c.Type.ToString(),
            }),
        });
    }

    /// <param name="part">Where the text is in the address.</param>
    Reply Check(WebRequest request, string kind, int part, Func<string, string?> whatIsWrong)
    {
        if (Game.Feature<Users>().Owner(request) is not { } account) return Users.NoAccess;
        string text = request.PathPart(part);
        int time = (int)Clock.Seconds;
        string? error = whatIsWrong(text);
        return Reply.Json(new
        {
            result = error == null, signedHash = error == null ? Sign(kind, text, time) : "", time = error == null ? time : 0,
            error = error == null ? "" : Text(Game.Feature<Users>().Language(account), error),
        });
    }

    int Longest(string setting) => int.Parse(Content.Parameters[setting]);

    string? WhatIsWrongWithName(string text) =>
        text.Trim() != text || text.Count(char.IsLetterOrDigit) < FewestLetters || text.Length > Longest("CLAN_NAME_MAX_LENGTH") || !IsClean(text)
            ? "LB_SERVER_CLAN_NAME" : Crews.Find(text) != null ? "LB_SERVER_CLAN_NAME_TAKEN" : null;

    string? WhatIsWrongWithDescription(string text)
        => text.Length > Longest("CLAN_DESCRIPTION_MAX_LENGTH") || !IsClean(text) ? "LB_SERVER_CLAN_DESCRIPTION" : null;

    static bool IsClean(string text) => ChatText.Clean(text, text.Length) == text;

    string Sign(string kind, string text, int time)
        => Convert.ToHexString(HMACSHA256.HashData(key, Encoding.UTF8.GetBytes($"{kind}\n{time}\n{text}")));

    public bool IsSigned(string kind, string? text, string? hash, int time) => text != null && hash != null
        && Clock.Seconds - time is >= 0 and < Patience
        && CryptographicOperations.FixedTimeEquals(Encoding.ASCII.GetBytes(hash), Encoding.ASCII.GetBytes(Sign(kind, text, time)));
}
