/*
 * Turns a prize into a sprite and an amount. SetData has to run before the row is switched on,
 * because OnSwitchedOn lets only EQUIPMENT be tapped; a tap raises the static OnRewardClicked,
 * which doesn't tell which row it was.
 */
using System.Globalization;

namespace Ostrelle.Game;

/// <summary>A reward in a list: its picture and how much of it there is.</summary>
public sealed class ItemListSlot : BaseBehaviour
{
    /// <summary>Articles have been tapped: the player wants to see them on.</summary>
    public static readonly Signal OnRewardClicked = new();

    public Label quantityLabel;
    public SpriteWidget typeSprite;

    public string _EquipmentSprite = "lockerRoomIconOutfits";
    public string _HardCurrencyIcon = "CoinIcon 1";
    public string _SoftCurrencyIcon = "CashIcon";

    [Runtime] public Prize _data;

    public void SetData(Prize data)
    {
        _data = data;
        quantityLabel.Text = data.Kind == ItemListType.VIDEO ? "" : data.Amount.ToString(CultureInfo.InvariantCulture);
        // The money names cross: CROWNS show "CashIcon" by default and CASH shows "CoinIcon 1". A
        // kind that isn't listed keeps the sprite it has.
        typeSprite.SpriteName = data.Kind switch
        {
            ItemListType.CROWNS => _SoftCurrencyIcon,
            ItemListType.CASH => _HardCurrencyIcon,
            ItemListType.EQUIPMENT => _EquipmentSprite,
            ItemListType.TICKETS => "ticket",
            ItemListType.VIDEO => "video-reward",
            ItemListType.ENERGY => "EnergyIcon",
            _ => typeSprite.SpriteName,
        };
    }

    protected override void OnSwitchedOn()
    {
        if (_data.Kind == ItemListType.EQUIPMENT) EventListener.Of(Object).Clicked.AddOnce(OnClick);
    }

    private static void OnClick(SceneObject row) => OnRewardClicked.Raise();
}
