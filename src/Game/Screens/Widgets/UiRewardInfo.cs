namespace Ostrelle.Game;

/// <summary>A reward: its picture and how much of it there is.</summary>
public sealed class UiRewardInfo : ZVWidget
{
    [Optional] public SpriteWidget _ItemSprite;
    [Optional] public Label _ItemAmount;
}
