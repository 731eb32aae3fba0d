/*
 * Checks that flat canvases and a lit mesh in the same layer are stacked by their draw order.
 * Build sets up an orthographic camera for the UI layer, then two cards with orders 1 and 3 and a
 * ball with order 2. Each card draws its canvas when it wakes, from the fields that AddCard has
 * set.
 */
using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>Flat pictures and a 3D object between them, in one view.</summary>
internal static class CanvasScene
{
    public static SceneObject Build()
    {
        var scene = Showcase.Blank();
        var ui = Layers.Number("UI");

        var camera = new SceneObject("UI camera", scene);
        camera.Transform.LocalPosition = new Vector3(0, 0, -1000);
        // The size is half the view's height, so 1536 units are seen from top to bottom. From z =
        // -1000 a far plane of 2000 reaches to z = 1000, which leaves room for the ball's depth
        // round z = 0.
        camera.Add<Camera>(c => (c.Depth, c.Clear, c.Layers, c.IsOrthographic, c.OrthographicSize, c.Far) = (10, ClearMode.DepthOnly, 1 << ui, true, 768, 2000));

        AddCard(scene, ui, 1, new Rect(-380, 300, 500, 300), Color.Parse("#2C5BD8"));
        AddCard(scene, ui, 3, new Rect(-100, 200, 400, 220), Color.Parse("#F2A51ACC"));
        // With a radius of 110 the ball covers x from -170 to 50 and y from 270 to 490, and so
        // overlaps both cards. A wrong order shows at once.
        var ball = new SceneObject("Ball between the cards", scene) { Layer = ui };
        ball.Transform.LocalPosition = new Vector3(-60, 380, 0);
        ball.Transform.LocalScale = new Vector3(220);
        ball.Add<MeshRenderer>(r => (r.Mesh, r.SharedMaterial, r.DrawOrder) = (Primitives.Sphere(), new Material("Lit").Set("_Color", Color.Parse("#39C16C")), 2));
        return scene;
    }

    private static void AddCard(SceneObject scene, int layer, int order, Rect area, Color color)
    {
        var card = new SceneObject("Card", scene) { Layer = layer };
        card.Add<Card>(c => (c.Order, c.Area, c.Color) = (order, area, color));
    }

    private sealed class Card : Component
    {
        public int Order;
        public Rect Area;
        public Color Color;

        protected override void OnWake()
        {
            var canvas = Object.Add<Canvas>();
            canvas.DrawOrder = Order;
            canvas.ClipTo(Area, new Border(20, 20, 20, 20));
            canvas.AddPicture(new Texture(1, 1, [255, 255, 255, 255]), Area, new Rect(0, 0, 1, 1), Color);
            // Clipping is meant for the coloured area alone and ends before the disc is added.
            canvas.StopClipping();
            var disc = Area.Center;
            canvas.AddPicture(DistanceDisc(), new Rect(disc.X - 60, disc.Y - 60, 120, 120), new Rect(0, 0, 1, 1), Color.White,
                new CanvasStyle(CanvasKind.Distance, 110, 0, 0, Color.Black.ToRgba()));
        }

        /// <summary>What a glyph looks like in an atlas of distances: 128 at the outline.</summary>
        private static Texture DistanceDisc()
        {
            const int size = 32;
            var pixels = new byte[size * size];
            // The outline lies 9 pixels from the centre, and each pixel inwards adds 18: 7 pixels
            // out gives 128 + 2 * 18 = 164. The middle would come to about 277 and the corners
            // below 0, so the value is clamped before the cast to a byte.
            for (var i = 0; i < pixels.Length; i++)
                pixels[i] = (byte)Math.Clamp(128 + (9 - new Vector2(i % size - 15.5f, i / size - 15.5f).Length()) * 18, 0, 255);
            return new Texture(size, size, pixels) { Wrap = TextureWrap.Clamp, HasMips = false };
        }
    }
}
