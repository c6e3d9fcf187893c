using System.Globalization;

namespace Orb.Server;

/// <summary>The film that new players see: pictures with words in their language, and music.</summary>
public sealed class Film(Game game) : Feature(game)
{
    const string Music = "mus_world_map_lp";
    static readonly double[] scenes = [4.5, 4, 4, 3.5];

    public override void Register(Answers on) => on.Get("/film/{language}/Playlist.m3u8", request =>
    {
        var lines = scenes.SelectMany((seconds, i) => new[]
        {
            string.Create(CultureInfo.InvariantCulture, $"#EXTINF:{seconds},{Text(request.Route("language"), $"LB_SERVER_FILM_{i + 1}")}"),
            $"/img/film-{i + 1}.png",
        });
        return Reply.Text(string.Join('\n', ["#EXTM3U", "#MUSIC:" + Music, .. lines]));
    });

    public override void Parameters(Player? player, IDictionary<string, string> values)
    {
        values["INTRO_VIDEO_URL"] = $"{Game.Addresses.Https}film/{player?.Connection.Language ?? "en"}/Playlist.m3u8";
        if (Content.Quiet) values["ENABLE_INTRO_VIDEO"] = "false";
    }
}
