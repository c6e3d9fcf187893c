using System.Numerics;
using SkiaSharp;

namespace Orb.Engine;

// The table itself: states, layers, transitions and the values they move.
public sealed partial class Animator
{
    readonly List<Layer> layers = [new("Base") { Weight = 1 }];
    readonly List<Property> properties = [];
    readonly List<Link> links = [];
    string? intro;

    /// <summary>A new state. Its clip has the same name if no other is given.</summary>
    public Pose State(string name, double length = 0, string? clip = null) => Add(layers[0], name, length, clip);

    Pose Add(Layer layer, string name, double length, string? clip)
    {
        var state = new Pose(this, name, length, clip ?? name);
        layer.States.Add(state);
        return state;
    }

    /// <summary>Leads from any state to another one when a flag, trigger or number takes a value.</summary>
    public Animator When(string name, string to, double value = 1)
    {
        links.Add(new(name, to, value));
        return this;
    }

    /// <summary>Two states that a flag switches between.</summary>
    public Animator Flag(string name, string on, string off) => When(name, on).When(name, off, 0);

    /// <summary>Plays this state each time the view appears.</summary>
    public Animator Intro(string state)
    {
        intro = state;
        return this;
    }

    /// <summary>A further layer, whose states lie over those of the layers before it as far as its weight goes.</summary>
    public Layer AddLayer(string name, float weight = 0)
    {
        var l = new Layer(name) { Weight = weight, Owner = this };
        layers.Add(l);
        return l;
    }

    /// <summary>Any value that states can move. What can't be mixed, like a picture, changes at once.</summary>
    public Property<T> Animate<T>(Func<T> get, Action<T> set) => Keep(new Property<T>(null, "", get, set));

    Property<T> Keep<T>(Property<T> p)
    {
        properties.Add(p);
        if (ready) p.Remember();
        return p;
    }

    Property<T> Of<T>(object owner, string what, Func<T> get, Action<T> set)
    {
        foreach (var p in properties)
            if (p.Owner == owner && p.What == what)
                return (Property<T>)p;
        return Keep(new Property<T>(owner, what, get, set));
    }

    public bool HasState(string name) => Find(name) != null;

    /// <summary>Name and seconds of every state's clip.</summary>
    public IEnumerable<(string Name, double Length)> Clips => layers.SelectMany(l => l.States).Select(s => (s.Clip, s.Length));

    /// <summary>Seconds of a clip by its name; 0 when there is none.</summary>
    public double ClipLength(string name) => Clips.FirstOrDefault(c => c.Name == name).Length;

    /// <summary>Seconds of the first clip whose name ends so, without regard to case; 0 when there is none.</summary>
    public double ClipLengthEnding(string ending)
        => Clips.FirstOrDefault(c => c.Name.EndsWith(ending, StringComparison.OrdinalIgnoreCase)).Length;

    public int LayerCount => layers.Count;
    public string LayerName(int layer) => layers[layer].Name;
    public void SetWeight(int layer, float weight)
    {
        Prepare();
        if (layers[layer].Weight == weight) return;
        layers[layer].Weight = weight;
        Show();
    }

    public sealed class Layer(string name)
    {
        internal readonly string Name = name;
        internal readonly List<Pose> States = [];
        internal Animator? Owner;
        internal float Weight;
        internal Pose? Current;
        internal double Time, Seen;
        internal bool Moving, Fresh;

        public Pose State(string name, double length = 0, string? clip = null) => Owner!.Add(this, name, length, clip);
    }

    internal sealed class Link(string name, string to, double value)
    {
        public readonly string Name = name, To = to;
        public bool Holds(Animator a) => a.GetNumber(Name) == value;
    }

    /// <summary>One state: what moves in it, and what it leads to. Times are seconds from its start.</summary>
    public sealed class Pose
    {
        readonly Animator animator;
        internal readonly string Name, Clip;
        internal readonly double Length;
        internal readonly List<Track> Tracks = [];
        internal readonly List<(double At, Action Action)> Calls = [];
        internal readonly List<Link> Links = [];
        internal Action<Animator>? Entered, Left;
        internal string? Next, Pace;
        internal bool Endless, Mirrored;

        internal Pose(Animator animator, string name, double length, string clip)
        {
            this.animator = animator;
            Name = name;
            Length = length;
            Clip = clip;
        }

        /// <summary>Moves a value from where it is to another one, during the whole state or a part of it.</summary>
        public Pose To<T>(Property<T> what, T to, Ease ease = Ease.Default, double at = 0, double? time = null) =>
            Add(new Track<T>(what, ease, at, [(Blend<T>.Mixes ? at + (time ?? Length - at) : at, to)]));

        /// <summary>Moves a value through several ones.</summary>
        public Pose To<T>(Property<T> what, Ease ease, params (double At, T Value)[] keys) => Add(new Track<T>(what, ease, 0, keys));

        Pose Add(Track track)
        {
            Tracks.Add(track);
            return this;
        }

        public Pose Move(Node node, Vector2 to, Ease ease = Ease.Default, double at = 0, double? time = null)
            => To(Place(node), to, ease, at, time);
        public Pose Move(Node node, Ease ease, params (double At, Vector2 Place)[] keys) => To(Place(node), ease, keys);
        public Pose Scale(Node node, float to, Ease ease = Ease.Default, double at = 0, double? time = null)
            => To(Size(node), new Vector2(to), ease, at, time);
        public Pose Scale(Node node, Vector2 to, Ease ease = Ease.Default, double at = 0, double? time = null)
            => To(Size(node), to, ease, at, time);
        public Pose Scale(Node node, Ease ease, params (double At, float Scale)[] keys)
            => To(Size(node), ease, [.. keys.Select(k => (k.At, new Vector2(k.Scale)))]);
        public Pose Turn(Node node, float to, Ease ease = Ease.Default, double at = 0, double? time = null)
            => To(Angle(node), to, ease, at, time);
        public Pose Turn(Node node, Ease ease, params (double At, float Degrees)[] keys) => To(Angle(node), ease, keys);

        /// <summary>Fades the whole tree below the node.</summary>
        public Pose Fade(Node node, float to, Ease ease = Ease.Default, double at = 0, double? time = null)
            => To(Alpha(node), to, ease, at, time);
        public Pose Fade(Node node, Ease ease, params (double At, float Alpha)[] keys) => To(Alpha(node), ease, keys);
        public Pose Tint(Graphic graphic, SKColor to, Ease ease = Ease.Default, double at = 0, double? time = null)
            => To(Colour(graphic), to, ease, at, time);
        public Pose Tint(Graphic graphic, Ease ease, params (double At, SKColor Tint)[] keys) => To(Colour(graphic), ease, keys);
        public Pose Active(Node node, bool active = true, double at = 0)
            => To(animator.Of(node, "active", () => node.Active, v => node.Active = v), active, at: at);

        Property<Vector2> Place(Node n) => animator.Of(n, "place", () => n.AnchoredPosition, v => n.AnchoredPosition = v);
        Property<Vector2> Size(Node n) => animator.Of(n, "scale", () => n.Scale, v => n.Scale = v);
        Property<float> Angle(Node n) => animator.Of(n, "angle", () => n.Rotation, v => n.Rotation = v);
        Property<SKColor> Colour(Graphic g) => animator.Of(g, "tint", () => g.Tint, v => g.Tint = v);
        Property<float> Alpha(Node n)
        {
            var group = n.GetOrAdd<CanvasGroup>();
            return animator.Of(group, "alpha", () => group.Alpha, v => group.Alpha = v);
        }

        /// <summary>Runs forever, either from the start each time or to and fro.</summary>
        public Pose Loop(bool mirrored = false)
        {
            Endless = Length > 0;
            Mirrored = mirrored;
            return this;
        }

        /// <summary>What follows at its end.</summary>
        public Pose Then(string next)
        {
            Next = next;
            return this;
        }

        /// <summary>Leads from this state to another one as long as a flag, trigger or number has a value.</summary>
        public Pose When(string name, string to, double value = 1)
        {
            Links.Add(new(name, to, value));
            return this;
        }

        /// <summary>Runs as fast as a number says; below 0 backwards.</summary>
        public Pose PacedBy(string name)
        {
            Pace = name;
            return this;
        }

        public Pose Call(double at, Action action)
        {
            Calls.Add((at, action));
            return this;
        }
        public Pose OnEnter(Action<Animator> action)
        {
            Entered += action;
            return this;
        }
        public Pose OnLeave(Action<Animator> action)
        {
            Left += action;
            return this;
        }

        internal double Place(double time)
        {
            if (!Endless) return time;
            var within = time - Math.Floor(time / Length) * Length;
            return Mirrored && (long)Math.Floor(time / Length) % 2 != 0 ? Length - within : within;
        }

        internal bool Crosses(double at, double from, double to)
        {
            if (!Endless) return from < at && at <= to || to <= at && at < from;
            double a = Math.Floor((from - at) / Length), b = Math.Floor((to - at) / Length);
            return a != b;
        }
    }

    public abstract class Property
    {
        internal object? Owner;
        internal string What = "";
        internal abstract void Remember();
        internal abstract void Leave();
        internal abstract void Rest(double part);
        internal abstract void Write();
    }

    /// <summary>A value that the states share. It knows what it was built with.</summary>
    public sealed class Property<T> : Property
    {
        readonly Func<T> get;
        readonly Action<T> set;
        T built = default!, left = default!;
        internal T Next = default!;

        internal Property(object? owner, string what, Func<T> get, Action<T> set)
        {
            Owner = owner;
            What = what;
            this.get = get;
            this.set = set;
        }
        internal T Present => get();
        internal override void Remember() => built = left = get();
        internal override void Leave() => left = get();
        internal override void Rest(double part) => Next = Blend<T>.Between(left, built, Ease.Default.At(part));
        internal override void Write() => set(Next);
    }

    internal abstract class Track
    {
        internal abstract void Begin();
        internal abstract void Mix(double time, float weight);
    }

    sealed class Track<T>(Property<T> what, Ease ease, double start, (double At, T Value)[] keys) : Track
    {
        T first = default!;

        internal override void Begin() => first = what.Present;

        internal override void Mix(double time, float weight)
        {
            var (from, value) = (start, first);
            foreach (var (at, next) in keys)
            {
                if (time < at)
                {
                    if (Blend<T>.Mixes && time > from) value = Blend<T>.Between(value, next, ease.At((time - from) / (at - from)));
                    break;
                }
                (from, value) = (at, next);
            }
            if (Blend<T>.Mixes) what.Next = Blend<T>.Between(what.Next, value, weight);
            else if (weight >= .5f) what.Next = value;
        }
    }
}
