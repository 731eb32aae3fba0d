/*
 * Wraps the scene object and the widgets behind one control of the panel. The kind given to the
 * constructor decides which widgets exist, and the Show overloads and Follow suit only the kinds
 * that have the widgets they touch. Values go in through Show and Follow; the player's input comes
 * back through TakeClick and the result of Follow.
 */
namespace Ostrelle.Engine;

public sealed partial class DevPanel
{
    private enum ItemKind
    {
        Label, Button, Slider, Text, Picture,
    }

    /// <summary>One of the panel's controls, kept from frame to frame.</summary>
    private sealed class Item
    {
        private static readonly Color plain = Color.Parse("#2D3B57");
        private static readonly Color chosen = Color.Parse("#3F7DE0");

        private readonly TextureWidget? picture;
        private readonly Label? label;
        private readonly Button? button;
        private readonly Slider? slider;
        private bool wasClicked;

        public Item(ItemKind kind, SceneObject parent)
        {
            Kind = kind;
            Object = new SceneObject(kind.ToString(), parent, widget: true);
            Area.Anchor = Anchor.TopLeft;
            // The picture goes on before the button, because Button.OnWake takes the widget of its
            // own object as the one to tint.
            if (kind is ItemKind.Button or ItemKind.Slider or ItemKind.Picture) picture = AddPicture(Object, plain);
            if (kind == ItemKind.Button)
            {
                button = Object.Add<Button>();
                // The click is kept in a flag until TakeClick fetches it, so several clicks in
                // between count as one.
                button.Clicked.Add(_ => wasClicked = true);
            }
            else if (kind == ItemKind.Slider)
            {
                var thumb = AddPicture(new SceneObject("Thumb", Object, widget: true), chosen);
                thumb.Area.SizeRule = new WidgetSize(new Extent(0, 0.06f), Extent.Fill);
                slider = Object.Add<Slider>();
            }
            else if (kind == ItemKind.Text) Object.Add<ScrollView>();
            if (kind is ItemKind.Label or ItemKind.Button or ItemKind.Text) label = AddLabel(kind);
        }

        public ItemKind Kind { get; }

        public SceneObject Object { get; }

        public WidgetTransform Area => (WidgetTransform)Object.Transform;

        public void SetTextSize(float size)
        {
            // Sliders and pictures have no label and are passed over.
            if (label && label.FontSize != size) label.FontSize = size;
        }

        public void Show(string text)
        {
            if (label!.Text != text) label.Text = text;
        }

        public void Show(string text, bool isEnabled, bool isChosen)
        {
            Show(text);
            if (button!.Enabled != isEnabled) button.Enabled = isEnabled;
            // Only the text is dimmed here; the button tints its own picture from Enabled and
            // Normal.
            label!.Alpha = isEnabled ? 1 : 0.4f;
            var color = isChosen ? chosen : plain;
            if (button.Normal != color) button.Normal = color;
        }

        public void Show(Texture? texture)
        {
            (picture!.Texture, picture.Color) = (texture, Color.White);
        }

        public bool TakeClick()
        {
            var was = wasClicked;
            wasClicked = false;
            return was;
        }

        /// <summary>Shows a share from 0 to 1 unless the player has just set another.</summary>
        public float Follow(float share)
        {
            // While this slider is selected and the input is down, its own value wins: with a
            // share of 0.3 and a drag to 0.7 the result is 0.7. The caller has to keep that
            // result, or the first call after the release puts 0.3 back.
            if (WidgetCamera.Selected != Object || !Input.IsDown) slider!.Value = share;
            return slider!.Value;
        }

        private Label AddLabel(ItemKind kind)
        {
            var made = new SceneObject("Text", Object, widget: true).Add<Label>();
            (made.Align, made.HasColorCodes) = (kind == ItemKind.Button ? TextAlign.Center : TextAlign.Left, false);
            // A text fills the width and takes its height from its content, so it can outgrow the
            // scroll view; the others get one line within the control's area.
            if (kind == ItemKind.Text) (made.Area.Anchor, made.Area.SizeRule) = (Anchor.Top, new WidgetSize(Extent.Fill, Extent.Content));
            else (made.Area.SizeRule, made.MostLines) = (WidgetSize.Fill, 1);
            return made;
        }

        private static TextureWidget AddPicture(SceneObject o, Color color)
        {
            var made = o.Add<TextureWidget>();
            (made.Texture, made.Color) = (Texture.Default("white"), color);
            return made;
        }
    }
}
