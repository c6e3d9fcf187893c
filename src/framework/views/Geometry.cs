using System.Numerics;

namespace Orb.Common.Util.geom;

/// <summary>A point in whole units.</summary>
public struct Point(int x, int y) : IEquatable<Point>
{
    public int x = x, y = y;

    public Point(Point p) : this(p.x, p.y) { }
    public static implicit operator Point(Vector2 v) => new((int)v.X, (int)v.Y);
    public static implicit operator Point(Vector3 v) => new((int)v.X, (int)v.Y);

    public void setLocation(int x, int y) => (this.x, this.y) = (x, y);
    public void move(int x, int y) => setLocation(x, y);
    public void translate(int dx, int dy) => setLocation(x + dx, y + dy);

    public readonly bool Equals(Point other) => x == other.x && y == other.y;
    public override readonly bool Equals(object? obj) => obj is Point p && Equals(p);
    public override readonly int GetHashCode() => x * 397 ^ y;
    public override readonly string ToString() => $"Point[x={x},y={y}]";
}

/// <summary>A size in whole units.</summary>
public struct Dimension(int width, int height) : IEquatable<Dimension>
{
    public int height = height, width = width;

    public Dimension(float width, float height) : this((int)width, (int)height) { }
    public Dimension(Dimension dim) : this(dim.width, dim.height) { }
    public static implicit operator Dimension(Vector2 v) => new(v.X, v.Y);
    public static readonly Dimension zero;

    public readonly int getWidth() => width;
    public readonly int getHeight() => height;
    public readonly bool IsEmpty() => width <= 0 || height <= 0;

    public readonly bool equals(Dimension other) => width == other.width && height == other.height;
    public readonly bool Equals(Dimension other) => equals(other);
    public override readonly bool Equals(object? obj) => obj is Dimension d && equals(d);
    public static bool operator ==(Dimension a, Dimension b) => a.equals(b);
    public static bool operator !=(Dimension a, Dimension b) => !a.equals(b);
    public static bool operator ==(Dimension a, Vector2 b) => a.width == b.X && a.height == b.Y;
    public static bool operator !=(Dimension a, Vector2 b) => !(a == b);
    public override readonly int GetHashCode() => height * 397 ^ width;
    public override readonly string ToString() => $"Dimension[width={width},height={height}]";
}

/// <summary>A rectangle in whole units.</summary>
public struct Rectangle(int x, int y, int width, int height) : IEquatable<Rectangle>
{
    public int x = x, y = y, width = width, height = height;

    public Rectangle(Point p, Dimension d) : this(p.x, p.y, d.width, d.height) { }

    public readonly Point GetLocation() => new(x, y);
    public readonly float GetX() => x;
    public readonly float GetY() => y;
    public readonly float GetWidth() => width;
    public readonly float GetHeight() => height;
    public readonly float GetCenterX() => x + width * .5f;
    public readonly float GetCenterY() => y + height * .5f;

    public readonly bool Equals(Rectangle other) => (x, y, width, height) == (other.x, other.y, other.width, other.height);
    public override readonly bool Equals(object? obj) => obj is Rectangle r && Equals(r);
    public override readonly int GetHashCode() => ((x * 397 ^ y) * 397 ^ width) * 397 ^ height;
    public override readonly string ToString() => $"Rectangle[x={x},y={y},width={width},height={height}]";
}

/// <summary>Distances from the four edges, in whole units.</summary>
public struct Insets(int top, int left, int bottom, int right) : IEquatable<Insets>
{
    public int bottom = bottom, left = left, right = right, top = top;

    public void set(int top, int left, int bottom, int right)
    {
        this.top = top;
        this.left = left;
        this.bottom = bottom;
        this.right = right;
    }

    public static implicit operator Insets(Box r) => new((int)r.Y, (int)r.X, (int)r.Height, (int)r.Width);
    public static implicit operator Box(Insets i) => new(i.left, i.top, i.right, i.bottom);

    public readonly bool Equals(Insets other) => (top, left, bottom, right) == (other.top, other.left, other.bottom, other.right);
    public override readonly bool Equals(object? obj) => obj is Insets i && Equals(i);
    public override readonly int GetHashCode() => ((bottom * 397 ^ left) * 397 ^ right) * 397 ^ top;
    public override readonly string ToString() => $"Insets[top={top},left={left},bottom={bottom},right={right}]";
}
