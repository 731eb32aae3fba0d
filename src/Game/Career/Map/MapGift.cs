namespace Ostrelle.Game;

/// <summary>A gift box beside a tile. Opened, it shows what was in it and is gone.</summary>
public sealed class MapGift : MapClickableItem
{
    private const string OpenClip = "Open";
    private const string BeckonClip = "Beckon";

    /// <summary>It hops as soon as the player may open it.</summary>
    [Clips(OpenClip, BeckonClip)] public Anim3D _Box;

    /// <summary>Its clip ends with <see cref="Vanish"/>.</summary>
    [Clips(OpenClip)] public Anim3D _Content;
    public TextMesh _Amount;
    public SceneObject _Sparks;
    public Color _CashColor = Color.White;
    public Color _GoldColor = Color.White;

    public void Open(List<Prize> content)
    {
        _Amount.Text = string.Join('\n', content.Select(static prize => prize.Kind == ItemListType.EQUIPMENT ? Localization.Get("gift_kit") : $"+{prize.Amount}").Distinct());
        _Amount.Color = content.Exists(static prize => Money.Of(prize.Kind) == Money.Gold) ? _GoldColor : _CashColor;
        _Sparks.SetActive(true);
        _Content.Object.SetActive(true);
        // The box stands square to the road, which winds: only the text looks at the player.
        _Content.Transform.Rotation = CareerMap.pInstance._CameraAnim.Transform.Rotation;
        _Box.Play(OpenClip);
        _Content.Play(OpenClip);
        AudioController.PlaySFX("CollectItem");
    }

    public void Vanish() => Object.Destroy();

    protected override void OnBegin()
    {
        if (!Locked) _Box.Play(BeckonClip);
    }
}
