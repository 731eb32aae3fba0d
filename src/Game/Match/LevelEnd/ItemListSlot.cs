using System.Globalization;

namespace Ostrelle.Game;

/// <summary>A reward in a list: its picture and how much of it there is.</summary>
public sealed class ItemListSlot : BaseBehaviour
{
    /// <summary>Articles have been tapped: the player wants to see them on.</summary>
    public static readonly Signal OnRewardClicked = new();

    public Label quantityLabel;
    public SpriteWidget typeSprite;

    /// <summary>Holds the badges, each under its name.</summary>
    [Optional] public Transform extraWins;

    public string _EquipmentSprite = "lockerRoomIconOutfits";
    public string _HardCurrencyIcon = "CoinIcon 1";
    public string _SoftCurrencyIcon = "CashIcon";

    [Runtime] public ItemListData _data;

    public void SetData(ItemListData data)
    {
        _data = data;
        UpdateUI();
    }

    /// <summary>Shows the reward, and gives it to the player if he hasn't got it yet.</summary>
    public void UpdateUI()
    {
        quantityLabel.Text = _data.itemType == ItemListType.VIDEO ? "" : _data.quantity.ToString(CultureInfo.InvariantCulture);
        typeSprite.SpriteName = _data.itemType switch
        {
            ItemListType.CROWNS => _SoftCurrencyIcon,
            ItemListType.CASH => _HardCurrencyIcon,
            ItemListType.EQUIPMENT => _EquipmentSprite,
            ItemListType.TICKETS => "ticket",
            ItemListType.VIDEO => "video-reward",
            ItemListType.ENERGY => "EnergyIcon",
            _ => typeSprite.SpriteName,
        };
        if (extraWins && extraWins.Object.Find(_data.extraName) is { } badge) badge.SetActive(true);
        _data.Grant();
    }

    protected override void OnSwitchedOn()
    {
        if (_data?.itemType == ItemListType.EQUIPMENT) EventListener.Of(Object).Clicked.AddOnce(OnClick);
    }

    private static void OnClick(SceneObject row) => OnRewardClicked.Raise();
}
