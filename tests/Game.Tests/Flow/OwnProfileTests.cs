namespace Ostrelle.Game.Tests;

public sealed class OwnProfileTests : FlowTest
{
    /// <summary>A player without a network was a stranger to himself: he could challenge himself and saw a shadow for his face.</summary>
    [Fact]
    public void Who_has_never_been_online_finds_himself_in_his_profile()
    {
        Launch("");
        PlayUntil(static () => IsAtMenu && !GuiManager.pProcessing, 5);
        UiProfile.ShowUi(UserData.pInstance.UUID);
        PlayUntil(static () => Scenes.FindFirst<UiProfile>() is { isShown: true }, 3);
        var profile = Scenes.FindFirst<UiProfile>();
        Assert.Equal((true, false), (profile._PlayerOnlyGroup.Active, profile._OpponetOnlyGroup.Active));
        Assert.True(Utilities.IsLocalPlayerID(profile._AvPicture.UserID));
    }
}
