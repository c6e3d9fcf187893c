using System.Text.Json;

namespace Orb.Server;

/// <param name="Hours">It ends at the next multiple of them, and starts over.</param>
/// <param name="Newcomers">It is for everybody.</param>
/// <param name="Sales">Percent more for the same money, by what is sold.</param>
public sealed record CampaignData(
    int Id,
    int Hours,
    bool Newcomers = false,
    Dictionary<string, int>? Sales = null,
    PosterData? Overlay = null,
    PosterData[]? Banners = null,
    PosterData? ShopBanner = null);

/// <param name="Action">What its button does, as the client words it.</param>
/// <param name="Button">The text's key.</param>
public sealed record PosterData(string Picture, JsonElement Action, string? Button = null, string? Frequency = null);

/// <summary>What is celebrated at present: sales, and the pictures that tell of it.</summary>
public sealed class Campaigns(Game game) : Feature(game)
{
    const int Hour = 3600, Peace = 10, Urgent = 300;

    /// <summary>Campaigns that a trial has ended, or will.</summary>
    readonly Dictionary<int, long> ends = [];
    List<CampaignData> campaigns = [];

    public override void Register(Answers on)
    {
        campaigns = Content.Read<List<CampaignData>>("campaigns");
        Game.Feature<Users>().Own(on.Get, "/users/{id:int}/campaigns", (account, r) => Reply.Json(new
        {
            defaultGameCurrency = "coin", campaigns = Of(account).Select(c => Describe(WithRoom(c, account), Content.Known(r.Query("lang")))),
        }));
        Game.Feature<Users>().Own(on.Post, "/users/{id:int}/campaignstrackinglog", (_, _) => Reply.Json(new { result = "ok" }));
        on.PlainGet("/campaigns/{name}.webp",
            r => Content.File("pictures/campaigns", r.Route("name") + ".webp") is { } file
                ? Reply.Png(file) with { ContentType = "image/webp" }
                : Reply.NotFound);
        on.Console("campaign", "campaign ID SECONDS: ends it after that time, for good", words =>
        {
            ends[int.Parse(words[0])] = Clock.Seconds + int.Parse(words[1]);
            return "The clients hear of it when they ask again.";
        });
    }

    public override void Start() => Game.Feature<Catalogue>().SaleOf = (account, type) =>
        account == null ? 0 : Of(account).Sum(c => c.Sales?.GetValueOrDefault(type == ProductData.Money ? "coin" : type) ?? 0);

    /// <summary>Players who are still finding their way are offered nothing.</summary>
    public bool LeavesInPeace(Account account) => Ledger.Statistic(account, Protocol.STAT_PLAYED_ROUNDS) < (Content.Quiet ? 10 : Peace);

    IEnumerable<CampaignData> Of(Account account)
        => campaigns.Where(c => EndOf(c) > Clock.Seconds && (c.Newcomers || !LeavesInPeace(account)));

    /// <summary>The way to the regatta stands where the first banner would.</summary>
    CampaignData WithRoom(CampaignData c, Account account)
        => c.Banners is { Length: > 1 } banners && Game.Feature<Regatta>().Sails(account) ? c with { Banners = banners[1..] } : c;

    long EndOf(CampaignData c) => ends.TryGetValue(c.Id, out long end) ? end : (Clock.Seconds / (c.Hours * Hour) + 1) * c.Hours * Hour;

    /// <summary>The address of a picture with words in a language.</summary>
    public string Picture(string name, string language) => new Uri(Game.Addresses.Https, $"campaigns/{name}.{language}.webp").ToString();

    object Describe(CampaignData c, string language)
    {
        long end = EndOf(c);
        return new
        {
            id = c.Id, timeLeft = end - Clock.Seconds, endDate = end,
            features = new
            {
                sales = (c.Sales ?? []).ToDictionary(s => s.Key, s => new { bonusAmount = $"{s.Value}", isSaleActive = true }),
                ingamebanner = c.Banners?.Select((b, i) => new { position = $"{i + 1}", image = b.Picture, callToAction = ButtonOf(b) }),
                ingameoverlay = c.Overlay is not { } o
                    ? null
                    : (object[])
                    [
                        new
                        {
                            overlayName = o.Picture, overlayImage = Picture(o.Picture, language), showFrequency = o.Frequency,
                            callToAction = ButtonOf(o)
                        }
                    ],
                shop = c.ShopBanner is not { } s
                    ? null
                    : new
                    {
                        banner = (object[])
                        [
                            new
                            {
                                imageURL = Picture(s.Picture, language), name = s.Picture, showTimer = true, urgentTime = Urgent,
                                callToAction = ButtonOf(s)
                            }
                        ],
                    },
            },
        };

        object ButtonOf(PosterData poster) => new
        {
            buttonType = "action", buttonText = poster.Button == null ? "" : Text(language, poster.Button), buttonAction = poster.Action
        };
    }
}
