namespace Orb.Desktop;

/// <summary>What can be said at the start; the README lists it.</summary>
sealed class Options
{
    public string? Show { get; private set; }
    public string Language { get; private set; } = "en";
    public string? Rooms { get; set; }
    public string? Trust { get; private set; }
    public string? Data { get; private set; }
    public string? Picture { get; private set; }
    public double Seconds { get; private set; } = double.PositiveInfinity;
    public bool DesktopPresentation { get; private set; }
    public bool Debug { get; private set; }
    public bool FullScreen { get; private set; }

    public static Options Read(string[] args)
    {
        var o = new Options();
        for (var i = 0; i < args.Length; i++)
        {
            string Next() => ++i < args.Length ? args[i] : throw new ArgumentException($"{args[i - 1]} needs a value.");
            switch (args[i])
            {
                case "--show": o.Show = Next(); break;
                case "--language": o.Language = Next(); break;
                case "--rooms": o.Rooms = Next(); break;
                case "--trust": o.Trust = Next(); break;
                case "--data": o.Data = Next(); break;
                case "--picture": o.Picture = Next(); break;
                case "--seconds": o.Seconds = double.Parse(Next(), System.Globalization.CultureInfo.InvariantCulture); break;
                case "--presentation": o.DesktopPresentation = Next() == "desktop"; break;
                case "--debug": o.Debug = true; break;
                case "--fullscreen": o.FullScreen = true; break;
                default: throw new ArgumentException($"Unknown option \"{args[i]}\".");
            }
        }
        return o;
    }
}
