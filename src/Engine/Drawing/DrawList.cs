using SkiaSharp;

namespace Pelmora.Engine;

/// <summary>All that is drawn, in one order: painted from back to front, searched from the front for what lies under the pointer.</summary>
internal static class DrawList
{
    static readonly List<Entry> entries = [];
    static readonly Record record = new();
    static readonly Painter painter = new() { Record = record }, beside = new() { IsBeside = true };
    static readonly Action<Painter, SKCanvas> paint = static (painter, canvas) => Paint(painter, canvas, Screen.Size);
    static int version = -1;

    static DrawList() => App.OnReset(() =>
    {
        entries.Clear();
        version = -1;
        record.Clear();
    });

    /// <summary>How many renderers there are, seen or not.</summary>
    public static int Count => Sorted().Count;

    /// <summary>The renderer at a place between the back (0) and the front.</summary>
    public static Renderer At(int place) => Sorted()[place].Renderer;

    /// <summary>Whether the picture would look other than the one that was painted last, in the same size.</summary>
    internal static bool HasChanged(Vector2 picture)
    {
        if (!record.Moves) Paint(null, picture);
        return record.Differs;
    }

    /// <summary>Paints the picture, and what goes on beside it in a wide window.</summary>
    internal static void PaintScreen(SKCanvas canvas) => Screen.Paint(canvas, painter, beside, paint);

    /// <summary>
    /// Paints the world and what lies above it. The canvas begins at the upper left corner of the picture; without one the picture is
    /// only compared with the last.
    /// </summary>
    internal static void Paint(SKCanvas? canvas, Vector2 picture) => Paint(painter, canvas, picture);

    /// <summary>Makes a smaller copy of what lies below a graphic.</summary>
    internal static Texture PaintBelow(Graphic graphic, float scale)
    {
        var size = Vector2.Max(Vector2.Round(Screen.Size * scale), Vector2.One);
        return Texture.Paint((int)size.X, (int)size.Y, canvas =>
        {
            canvas.Scale(size.X / Screen.Size.X, size.Y / Screen.Size.Y);
            Paint(new() { Last = graphic }, canvas, Screen.Size);
            canvas.RestoreToCount(1);
        }, "below");
    }

    static void Paint(Painter painter, SKCanvas? canvas, Vector2 picture)
    {
        var flat = Painter.UpwardsFrom(picture.Y);
        var camera = Camera.Main;
        var world = camera is null ? flat : camera.View(picture) * flat;
        var whole = painter.IsBeside ? Screen.Window : new(0, 0, picture.X, picture.Y);
        painter.Begin(canvas, flat);
        if (camera is not null) painter.Clear(camera.Background);
        var all = Sorted();
        var lowest = all.FindLastIndex(static entry => entry.Renderer is Canvas { HidesAllBelow: true, IsRunning: true, Object.AlphaInScene: >= 1 });
        for (var i = Math.Max(lowest, 0); i < all.Count; i++)
        {
            var entry = all[i];
            var renderer = entry.Renderer;
            if (!renderer.IsRunning || !entry.IsOverlay && camera?.Sees(entry.Depth) != true) continue;
            ref readonly var view = ref entry.IsOverlay ? ref flat : ref world;
            var alpha = renderer.Object.AlphaInScene;
            if (alpha <= 0 || !renderer.Bounds.Transform(view).Overlaps(whole)) continue;
            painter.OnlyGrounds = painter.IsBeside && entry.IsOverlay && renderer is not Canvas { FillsWindow: true };
            if (painter.OnlyGrounds && renderer is not Canvas) continue;
            painter.Enter(view, renderer.Object.World, alpha);
            renderer.PaintOn(painter);
            if (painter.HasEnded) break;
        }
        painter.End();
    }

    static List<Entry> Sorted()
    {
        if (version == Ordering.Version) return entries;
        version = Ordering.Version;
        entries.Clear();
        foreach (var scene in Scenes.All) Collect(scene.Roots, overlay: false, onCanvas: false);
        Collect(Scenes.Kept.Roots, overlay: false, onCanvas: false);
        entries.Sort();
        return entries;
    }

    // What lies on a canvas is painted by the canvas, unless it has an order of its own.
    static void Collect(IReadOnlyList<SceneObject> things, bool overlay, bool onCanvas)
    {
        for (var i = 0; i < things.Count; i++)
        {
            var thing = things[i];
            var components = thing.Components;
            var (inside, part) = (overlay, onCanvas);
            for (var j = 0; j < components.Count; j++)
            {
                inside |= components[j] is Renderer { IsOverlay: true };
                part |= components[j] is Canvas;
            }
            for (var j = 0; j < components.Count; j++)
            {
                if (components[j] is Renderer renderer && (renderer.HasOwnOrder || !(renderer is Canvas ? onCanvas : part)))
                    entries.Add(new(renderer, inside, thing.Layer, renderer.Order, thing.Depth, entries.Count));
            }
            Collect(thing.Children, inside, part);
        }
    }

    /// <summary>A renderer with all that decides its place; Found is its place in the tree.</summary>
    readonly record struct Entry(Renderer Renderer, bool IsOverlay, int Layer, int Order, float Depth, int Found) : IComparable<Entry>
    {
        public int CompareTo(Entry other)
        {
            if (IsOverlay != other.IsOverlay) return IsOverlay ? 1 : -1;
            if (Layer != other.Layer) return Layer.CompareTo(other.Layer);
            if (Order != other.Order) return Order.CompareTo(other.Order);
            return Depth != other.Depth ? other.Depth.CompareTo(Depth) : Found.CompareTo(other.Found);
        }
    }
}
