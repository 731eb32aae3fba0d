namespace Ostrelle.Game;

/// <summary>Free kicks without end, straight from the main menu. The scene waits until the players have come.</summary>
public sealed class PracticeGround : WaitList
{
    public void Leave() => ResourceManager.LoadLevel("Main");

    protected override void OnWake() => ResourceManager.Load(Footballer.Bundle, OnPlayersLoaded);

    private void OnPlayersLoaded(ResourceEvent inEvent, string inURL, object inObject, object inUserData)
    {
        if (inEvent == ResourceEvent.PROGRESS) return;
        if (inEvent == ResourceEvent.COMPLETE) Object.Add<PracticeRound>(round => round.shot = PracticePitch.Build(20, 0, (Bundle)inObject));
        _IsReady = true;
    }
}
