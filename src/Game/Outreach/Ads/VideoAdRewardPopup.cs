namespace Ostrelle.Game;

/// <summary>Hands over a reward: that for watching a video, with thanks, and what waits in the main menu.</summary>
public sealed class VideoAdRewardPopup : PopupPanel
{
    public List<RewardIcon> _RewardIcons = [];
    [Optional] public Label _RewardAmount;

    /// <summary>Stands on the button in place of its usual text when the reward is to play on.</summary>
    [Optional] public Label _FreeRound;

    /// <param name="amount">0 for a free round.</param>
    /// <param name="onOk">Grants the reward.</param>
    public void ShowRewardPopup(VideoRewardTypes type, int amount, string message, Action onOk) => ShowReward(
        type, amount, new PopupData { title = "thank_you", message = message, okayText = "Collect", onOkayClicked = onOk, showOk = true }, localize: true);

    /// <summary>Hands over a reward with words of its own.</summary>
    public void ShowReward(VideoRewardTypes type, int amount, PopupData words, bool localize)
    {
        ShowPanel(words, localize);
        _Icon.Sprite = _RewardIcons.Find(icon => icon._Type == type)?._Icon;
        SetActive(_Icon, amount != 0);
        SetActive(lblOkayText, amount != 0);
        SetActive(_RewardAmount, amount != 0);
        SetActive(_FreeRound, amount == 0);
        if (_RewardAmount) _RewardAmount.Text = amount.ToString();
    }

    private static void SetActive(Widget widget, bool active)
    {
        if (widget) widget.Object.SetActive(active);
    }

    public sealed class RewardIcon
    {
        public VideoRewardTypes _Type;
        public AtlasSprite _Icon;
    }
}
