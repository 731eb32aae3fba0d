namespace Ostrelle.Game;

/// <summary>Thanks for watching a video and names the reward.</summary>
public sealed class VideoAdRewardPopup : PopupPanel;
