namespace Ostrelle.Game;

/// <summary>
/// Lets players at a desk press buttons with keys: Enter for the green one, and those that buttons name themselves. A key does
/// what a click on its button would, so it reaches nothing behind a popup; and where two buttons could be meant it does nothing.
/// Enter is hit without a look, so it pays only where a button names it: to start a match, and never for money.
/// While the mouse is over a button, its key is shown beside it, and its <see cref="ButtonTip"/>.
/// </summary>
public sealed class ButtonKeys : Component
{
    private const string Green = "button-lime";

    /// <summary>Units between a button and the name of its key.</summary>
    private const float Gap = 40;

    /// <summary>Units by which the name of a key keeps above a long button's edge, to leave alone the button below.</summary>
    private const float Lift = 14;

    /// <summary>So much of the lower half of a button lies clear below its text.</summary>
    private const float TextEdge = 0.65f;

    /// <summary>Units by which the plate of the name rises above it.</summary>
    private const float Rim = 9;

    private static readonly Key[] keys = Enum.GetValues<Key>();

    /// <summary>Shows the name of a key.</summary>
    public Label _Cap;
    public float _KeySize = 40;
    public float _TipSize = 32;

    private SceneObject hovered;
    private string key = "";
    private ButtonTip tip;
    private string shownTip = "";

    protected override void OnFrame()
    {
        FollowPointer();
        if (Input.IsWriting || Input.IsDown) return;
        foreach (var key in keys)
            if (Input.WasPressed(key) && Find(key) is { } button) WidgetCamera.Click(button.Object);
    }

    private static bool IsGreen(Button button) => !button.Costs && button.Get<SpriteWidget>() is { } look && look && look.SpriteName == Green;

    /// <summary>Whoever names the key has it before the green ones, of which a list may have many.</summary>
    private static Button Find(Key key)
    {
        var all = Scenes.FindAll<Button>().FindAll(button => (button.Key == key || (key == Key.Enter && IsGreen(button))) && button.IsOn && WidgetCamera.IsWithinReach(button.Object));
        var named = all.FindAll(button => button.Key == key);
        return (named.Count > 0 ? named : all) is [var only] ? only : null;
    }

    private void FollowPointer()
    {
        if (hovered != WidgetCamera.Hovered) Hover(WidgetCamera.Hovered);
        // The pointer may rest on a button that has yet to learn what it does.
        else if (tip && tip.Text != shownTip) Write();
        if (!_Cap.Object.ActiveSelf) return;
        if (hovered) StandBeside(((WidgetTransform)hovered.Transform).WorldBounds);
        else _Cap.Object.SetActive(false);
    }

    private void Hover(SceneObject o)
    {
        (hovered, key, tip) = (o, o ? NameKeyOf(o.Get<Button>()) : "", o ? o.Get<ButtonTip>() : null);
        Write();
    }

    private void Write()
    {
        shownTip = tip ? tip.Text : "";
        _Cap.Object.SetActive(key.Length + shownTip.Length > 0);
        (_Cap.Text, _Cap.FontSize) = ($"{key}  {shownTip}".Trim(), shownTip.Length > 0 ? _TipSize : _KeySize);
    }

    private static string NameKeyOf(Button button)
    {
        if (!button || (IsGreen(button) ? Key.Enter : button.Key) is not { } key || button.Target is { Alpha: 0 } || Find(key) != button) return "";
        return key is >= Key.D0 and <= Key.D9 ? key.ToString()[1..] : key.ToString();
    }

    /// <summary>
    /// On the lower edge of what is long, right of the middle, where buttons below have no badge, and below its text; otherwise on the
    /// side where the screen has more room.
    /// </summary>
    private void StandBeside(Bounds button)
    {
        var (middle, half, cap) = (button.Center, button.Size / 2, ((WidgetTransform)_Cap.Transform).WorldBounds.Size / 2);
        var side = half.X + cap.X + Gap * Transform.Scale.X;
        var lift = Math.Min(Lift * Transform.Scale.Y, TextEdge * half.Y - cap.Y - Rim * Transform.Scale.Y);
        _Cap.Transform.Position = half.X > 1.75f * half.Y
            ? middle + new Vector3(half.X / 2, lift - half.Y, 0)
            : middle with { X = middle.X + (middle.X > Transform.Position.X ? -side : side) };
    }
}
