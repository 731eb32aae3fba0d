namespace Ostrelle.Game;

/// <summary>Free kicks without end, straight from the main menu. The scene waits until the players have come.</summary>
public sealed class PracticeGround : WaitList
{
    public PracticeHud hud;

    protected override void OnWake() => ResourceManager.Load(Footballer.Bundle, OnPlayersLoaded);

    private void OnPlayersLoaded(ResourceEvent inEvent, string inURL, object inObject, object inUserData)
    {
        if (inEvent == ResourceEvent.PROGRESS) return;
        if (inEvent == ResourceEvent.COMPLETE) Open((Bundle)inObject);
        _IsReady = true;
    }

    private void Open(Bundle players)
    {
        var round = Object.Add<PracticeRound>(r => r.shot = PracticePitch.Build(20, 0, players));
        Object.Add<PracticeKeys>(k => (k.round, k.hud) = (round, hud));
        hud.Follow(round);
    }
}
