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
        if (_data.IsGranted) return;
        _data.IsGranted = true;
        Grant();
    }

    protected override void OnSwitchedOn()
    {
        if (_data?.itemType == ItemListType.EQUIPMENT) EventListener.Of(Object).Clicked.AddOnce(OnClick);
    }

    private static void OnClick(SceneObject row) => OnRewardClicked.Raise();

    private void Grant()
    {
        if (_data.itemType == ItemListType.EQUIPMENT)
            foreach (var id in _data.idString.Split(RewardTable.Separator)) GrantArticle(id);
        if (!_data.isNew) return;
        var player = PlayerIOManager.UserData;
        if (_data.itemType == ItemListType.CASH) player.AddCurrency(CurrencyType.HardCurrency, _data.quantity);
        if (_data.itemType != ItemListType.CROWNS) return;
        player.AddCurrency(CurrencyType.SoftCurrency, _data.quantity);
        player.TotalSCWinningsMisc += _data.quantity;
    }

    private void GrantArticle(string id)
    {
        if (CatalogueManager.GetArticleByID(id) is not { } article)
        {
            ZVDebug.LogError("couldn't find the Equipment reward named : " + _data.idString);
            return;
        }
        PlayerIOManager.UserData.AddToOwnedItems(id, 1, inSave: true);
        Data.Persistent._Articles.Add(new() { _ArticleType = article.type.ToString(), _ArticleID = id });
    }
}
