/*
 * Turns activated powerups into sounds for the selection, the kick and the goal. Effects call
 * AddPower from their Initialize, which plays a cue and sets a flag; PlayKickSFX and PlayGoalSFX
 * read these flags without clearing them. Init therefore has to run between shots, or old powerups
 * would sound again.
 */
namespace Ostrelle.Game;

/// <summary>The sounds of the powerups. It remembers what was activated, so that kick and goal sound accordingly.</summary>
public sealed class PowerupAudioController : Component
{
    private const string MagnetLoop = "MagnetballHumLoop";

    private bool fireballUsed;
    private bool iceballUsed;
    private bool magnetballUsed;
    private bool multiballUsed;
    private bool goldenballUsed;

    /// <summary>Forgets what was activated.</summary>
    public void Init() => fireballUsed = iceballUsed = magnetballUsed = multiballUsed = goldenballUsed = false;

    public void DeInit()
    {
        // Init only clears the flags, so running loops have to be stopped separately.
        StopAllPowerupSFX();
        Init();
    }

    public void StopAllPowerupSFX()
    {
        AudioController.StopMusic(Sounds.FireBallBurningLoop);
        AudioController.StopMusic(MagnetLoop);
    }

    public void AddPower(string name)
    {
        // The names must match those the effects pass, letter for letter; an unknown one is
        // silently ignored.
        switch (name)
        {
            case "Fireball": Ignite(Sounds.SelectingFireBooster, ref fireballUsed, Sounds.FireBallBurningLoop); break;
            case "Iceball": Ignite(Sounds.SelectingIceBooster, ref iceballUsed); break;
            case "Magnetball": Ignite("MagnetballCharge", ref magnetballUsed, MagnetLoop); break;
            case "Multiball": Ignite(Sounds.SelectingMultiBooster, ref multiballUsed); break;
            case "Goldenball": Ignite("GoldenballIgnite", ref goldenballUsed); break;
        }
    }

    public void PlayKickSFX()
    {
        // The loops end with the kick, but the flags stay set for the goal.
        StopAllPowerupSFX();
        if (fireballUsed) AudioController.PlaySFX(Sounds.FireBallFlying);
        if (iceballUsed) AudioController.PlaySFX(Sounds.IceBallFlying);
        if (multiballUsed) AudioController.PlaySFX(Sounds.MultiBallFlying);
    }

    public void PlayGoalSFX()
    {
        // All five together get one sound in place of the single ones.
        if (fireballUsed && iceballUsed && magnetballUsed && multiballUsed && goldenballUsed)
        {
            AudioController.PlaySFX("NukeItFromOrbit");
            return;
        }
        if (fireballUsed) AudioController.PlaySFX(Sounds.FireBallUsed);
        if (iceballUsed) AudioController.PlaySFX(Sounds.IceBallUsed);
        if (multiballUsed) AudioController.PlaySFX(Sounds.MultiBallUsed);
        if (goldenballUsed) AudioController.PlaySFX("GoldenballAsplode");
        if (!magnetballUsed) return;
        // The magnet explodes only when alone: with fire, the goal plays FireBallUsed and then
        // just MagnetballDissipate.
        if (!(fireballUsed || iceballUsed || multiballUsed || goldenballUsed)) AudioController.PlaySFX("MagnetballExplode");
        AudioController.PlaySFX("MagnetballDissipate");
    }

    private static void Ignite(string cue, ref bool wasUsed, string loop = null)
    {
        AudioController.PlaySFX(cue);
        // A repeated activation plays its cue again but doesn't restart the loop.
        if (loop is not null && !wasUsed) AudioController.PlayMusic(loop);
        wasUsed = true;
    }
}
