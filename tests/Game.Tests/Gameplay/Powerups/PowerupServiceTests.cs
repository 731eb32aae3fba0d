/*
 * Checks the rules by which a press on a powerup button is paid for, refused or carried out, in
 * the career and online. No panel is needed: Press raises the panel's click event and the service
 * answers it. Results are read from three places: Activated lists what was put into play,
 * PowerupManager tells what is active now, and gold and charges show the cost. Tests without a
 * gold amount of their own count on the player starting with 10.
 */
namespace Ostrelle.Game.Tests;

public sealed class PowerupServiceTests : PowerupTest
{
    /// <summary>What the player owns goes first, then what the match gave him, then his money.</summary>
    [Theory]
    [InlineData(2, 0, 10, true, 1, 0, 10)]
    [InlineData(2, 3, 10, true, 2, 3, 10)]
    [InlineData(0, 3, 10, true, 0, 2, 10)]
    [InlineData(0, 0, 10, true, 0, 0, 7)]
    [InlineData(0, 0, 2, false, 0, 0, 2)]
    public void A_press_in_the_career_costs_what_is_cheapest_for_the_player(
        int owned, int free, int gold, bool works, int ownedAfter, int freeAfter, int goldAfter)
    {
        PitchWithPowerups();
        Player.HardCurrency = gold;
        if (owned > 0) BoosterManager.AddQuantityToInventory(owned, PowerupType.FireBall, inSave: false);
        if (free > 0) PowerupManager.FreePowerUps([new() { powerupType = PowerupType.FireBall, count = free }], clear: false);
        // At a price of 3, ten gold become 7 when there is neither charge nor gift, and 2 gold are
        // too few, so nothing changes. With three gifts and no charge, one gift goes and the gold
        // stays.
        Press(PowerupType.FireBall, price: 3);
        Assert.Equal(works, PowerupManager.PowerupIsActive(PowerupType.FireBall));
        Assert.Equal(
            (ownedAfter, freeAfter, goldAfter),
            (BoosterManager.GetQuantityForItem(PowerupType.FireBall), Service.freePowerUps.GetValueOrDefault(PowerupType.FireBall), Player.HardCurrency));
    }

    /// <summary>
    /// The refusal is told late and twice, first with false and then with true, both between 0.4
    /// and 0.6 s after the press.
    /// </summary>
    [Fact]
    public void Who_cant_pay_is_sent_to_the_store()
    {
        PitchWithPowerups();
        var told = new List<bool>();
        PowerupManager.OnOutOfCurrency.Add(told.Add);
        Player.HardCurrency = 0;
        Press(PowerupType.MultiBall, price: 4);
        StepSeconds(0.4f);
        Assert.Empty(told);
        StepSeconds(0.2f);
        Assert.Equal([false, true], told);
        Assert.Empty(Activated);
    }

    /// <summary>
    /// Two presses cost 3 once, so 10 gold become 7. After purchasing is disabled even a free
    /// charge is refused, and it stays in the store of gifts.
    /// </summary>
    [Fact]
    public void A_press_counts_once_and_only_before_the_kick()
    {
        var shot = PitchWithPowerups();
        Press(PowerupType.FireBall, 3);
        Press(PowerupType.FireBall, 3);
        PowerupManager.DisablePurchasing();
        PowerupManager.FreePowerUps([new() { powerupType = PowerupType.FreezeBall, count = 1 }], clear: false);
        Press(PowerupType.FreezeBall, 3);
        Assert.Equal([PowerupType.FireBall], Activated);
        Assert.Equal((7, 1), (Player.HardCurrency, Service.freePowerUps[PowerupType.FreezeBall]));
        Assert.Contains((LogKind.Warning, "FireBallpowerup already active"), Logged);
        Assert.Contains((LogKind.Warning, "Purchasing not enabled"), Logged);

        // A direct activation does not go through the press, so the purchasing lock does not hold
        // it back.
        PowerupManager.ActivatePowerup(PowerupType.GoldenBall, forceFree: true, shot.ball.Transform, null, Vector3.Zero);
        Assert.True(PowerupManager.PowerupIsActive(PowerupType.GoldenBall));
    }

    /// <summary>Online, boosters were paid for before the match; in other matches there are none.</summary>
    [Theory]
    [InlineData(MatchData.Type.RealTimeMultiplayer, false, PowerupType.FireBall, false)]
    [InlineData(MatchData.Type.RealTimeMultiplayer, true, PowerupType.FireBall, true)]
    [InlineData(MatchData.Type.RealTimeMultiplayer, false, PowerupType.ComboBooster, true)]
    [InlineData(MatchData.Type.Blitz, true, PowerupType.FireBall, false)]
    public void A_press_online_works_for_free_once_the_kicker_stands(MatchData.Type match, bool hasRunUp, PowerupType type, bool works)
    {
        // Only the real-time match accepts a press, and a fire ball there also waits for the
        // run-up, while the combo booster does not. Blitz refuses even after the run-up. The price
        // of 5 is never taken.
        PitchWithPowerups();
        OnlyPowerupsOf(match);
        Service.HasCompletedApproachAnimation = hasRunUp;
        Press(type, price: 5);
        Assert.Equal(works ? [type] : [], Activated);
        Assert.Equal(10, Player.HardCurrency);
        // The combo booster is reported as activated but does not count as an active powerup.
        Assert.False(PowerupManager.PowerupIsActive(PowerupType.ComboBooster));
    }

    /// <summary>
    /// A price of 0 means not for sale, not free: the press is refused although the player has
    /// gold.
    /// </summary>
    [Fact]
    public void What_has_no_price_is_not_sold()
    {
        PitchWithPowerups();
        Press(PowerupType.GoldenBall, price: 0);
        Assert.Empty(Activated);
        Assert.Contains((LogKind.Warning, "GoldenBall has no price"), Logged);
    }

    /// <summary>It used to be lost when the next shot began. Older profiles have counted it without ever giving it out.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_was_collected_is_there_at_each_shot_until_it_is_used(bool isOldProfile)
    {
        var shot = PitchWithPowerups();
        // Two ways to own one freeze ball: a count already in the profile, or an item collected
        // through the quests.
        if (isOldProfile) Player.CustomData["FreezeBall"] = 1;
        else new SceneObject("Quests").Add<QuestManager>().ItemCollected(null, CollectibleType.BOOSTER_ICE, Vector3.Zero, null);
        // Fetching twice stands for two matches. The item must be handed out once in all, or the
        // second press below would be free too.
        for (var match = 0; match < 2; match++) PowerupManager.FetchBoosters();
        // The first press uses the collected item and leaves 10 gold; the second finds none and
        // pays 4, which leaves 6.
        foreach (var gold in new[] { 10, 6 })
        {
            for (var i = 0; i < 2; i++)
            {
                // Shots that begin without the powerup being used must not lose it, so the service
                // is taken down and bound again twice before each press.
                PowerupManager.Deinitialize();
                Bind(shot);
            }
            Press(PowerupType.FreezeBall, price: 4);
            Assert.Equal((true, gold), (PowerupManager.PowerupIsActive(PowerupType.FreezeBall), Player.HardCurrency));
            PowerupManager.HandleOnKick();
        }
    }

    /// <summary>
    /// A bonus shot becomes active, but it is neither reported as activated nor written to the
    /// match's record of used powerups. The magnet ball beside it shows that both would have noted
    /// a normal one.
    /// </summary>
    [Fact]
    public void The_bonus_shot_is_no_powerup_of_the_player()
    {
        var shot = PitchWithPowerups();
        // The record of used powerups belongs to the match state, so this has to exist before
        // anything is activated.
        StageManager.matchStateData = new MatchStateData(MatchData.Type.Career);
        PowerupManager.ActivatePowerup(PowerupType.BonusShot, forceFree: true, shot.ball.Transform, null, Vector3.Zero);
        PowerupManager.ActivatePowerup(PowerupType.MagnetBall, 0, forceFree: true);
        Assert.True(PowerupManager.PowerupIsActive(PowerupType.BonusShot));
        Assert.Equal([PowerupType.MagnetBall], Activated);
        Assert.Equal([PowerupType.MagnetBall], StageManager.matchStateData.matchScoreRecord.powerupsUsed);
    }

    /// <summary>Its number is no place in the list: some powerups have no template.</summary>
    [Fact]
    public void A_new_powerup_finds_its_template_by_name()
    {
        PitchWithPowerups();
        const PowerupType added = PowerupType.ComboBooster + 1;
        // Without a template the attempt just logs that it is missing. Activated stays empty,
        // which is why the last check finds a single entry.
        PowerupManager.ActivatePowerup(added, 0, forceFree: true);
        Assert.Contains(Logged, static l => l.Text.Contains("is missing"));

        var template = SceneObject.Template(added.ToString());
        template.Add<PowerupEffect>();
        Service.powerupTemplates.Add(template);
        PowerupManager.ActivatePowerup(added, 0, forceFree: true);
        Assert.Equal([added], Activated);
    }

    /// <summary>
    /// The two lessons differ only in the name of their object, so that name decides whether a
    /// powerup starts. Undefined stands for a lesson that starts none.
    /// </summary>
    [Theory]
    [InlineData("TutorialFreezeBall", PowerupType.FreezeBall)]
    [InlineData("TutorialSwipe", PowerupType.Undefined)]
    public void A_lesson_ends_with_the_powerup_in_play(string lesson, PowerupType type)
    {
        PitchWithPowerups();
        PowerupManager.FreePowerUps([new() { powerupType = PowerupType.FreezeBall, count = 1 }], clear: false);
        Step();
        TutorialManager.OnTutorialFinsihed.Raise(new SceneObject(lesson).Add<Tutorial>());
        Assert.Equal(type != PowerupType.Undefined, PowerupManager.PowerupIsActive(PowerupType.FreezeBall));
    }

    /// <summary>The old scene's service used to answer the buttons too: players paid twice.</summary>
    [Fact]
    public void After_a_reload_a_press_costs_once()
    {
        PitchWithPowerups();
        // An empty scene takes the place of the first pitch, whose service must stop listening
        // before the second pitch is built.
        Scenes.Define("match", static () => SceneObject.Template());
        Scenes.Load("match");
        Step();
        var shot = PitchWithPowerups();
        PowerupManager.FreePowerUps([new() { powerupType = PowerupType.FireBall, count = 2 }], clear: true);
        Press(PowerupType.FireBall, 3);
        Press(PowerupType.MultiBall, 4);
        // One answer to each press leaves one of two fire balls and 10 - 4 = 6 gold. A second
        // listener would take more of either.
        Assert.Equal((1, 6), (Service.freePowerUps[PowerupType.FireBall], Player.HardCurrency));
        Assert.Equal([PowerupType.FireBall, PowerupType.MultiBall], Activated);
        Assert.True(shot.ball);
    }

    /// <summary>
    /// Does what a tap on a button does, with a price chosen by the test.
    /// </summary>
    private static void Press(PowerupType type, int price) => PowerUpPanel.OnPowerUpClicked.Raise(type, price);
}
