/*
 * Clones the shipped powerup panel over a pitch and works its buttons with taps, checking what
 * they show, when they lock and what a tap costs or activates. Open prepares screen, gold and
 * charges, builds the panel and returns the fire ball's button; Touch then taps a button at the
 * pixel that PlaceOf works out. The panel is kept in a field, so tests can reach the other slots
 * after Open has run.
 */
namespace Ostrelle.Game.Tests;

/// <summary>The shipped buttons under a finger.</summary>
public sealed class PowerupButtonTests : PowerupTest
{
    private PowerUpPanel panel;

    /// <summary>
    /// A fire ball costs 2 here. With 10 gold and no charge a tap leaves 8; with 1 gold the
    /// collider is off and the tap does nothing; with two charges it works even without gold, and
    /// the price is hidden.
    /// </summary>
    [Theory]
    [InlineData(0, 10, false, "2")]
    [InlineData(0, 1, true, "2")]
    [InlineData(2, 0, false, null)]
    public void A_button_shows_charges_or_else_a_price_and_locks_for_the_poor(int owned, int gold, bool isLocked, string price)
    {
        var fire = Open(owned, gold);
        Assert.Equal(isLocked, !fire.buttonCollider.Enabled);
        Assert.Equal(price, fire._Cost.Object.Active ? fire._Cost.Text : null);
        Assert.Equal(owned > 0 ? "2" : null, fire._Charges.Object.Active ? fire._Charges.Text : null);
        Touch(fire);
        Assert.Equal(!isLocked, PowerupManager.PowerupIsActive(PowerupType.FireBall));
        Assert.Equal(isLocked || owned > 0 ? gold : gold - 2, Player.HardCurrency);
    }

    [Fact]
    public void What_has_no_price_is_locked_without_one()
    {
        var slot = Open(0, 10);
        // Ten gold rules out poverty as the reason for the lock. The slot reads its type anew in
        // UpdateUI.
        slot.type = PowerupType.GoldenBall;
        slot.UpdateUI();
        Assert.False(slot.buttonCollider.Enabled || slot._Cost.Object.Active || slot._CurrencyIcon.Object.Active);
    }

    /// <summary>Otherwise a tap on a button would end the bend of the ball in flight.</summary>
    [Fact]
    public void The_buttons_stand_above_the_line_where_flicks_begin()
    {
        var fire = Open(0, 10);
        // In fractions of the screen's height. With the ball at 0.15, for example, the line is at
        // 0.25 and a button's centre must be above 0.30, which leaves 0.05 for its lower half.
        var line = OnScreen(new Vector3(0, PracticeBall.Radius, -20)).Y + 0.1f;
        foreach (var slot in panel.PowerUpSlots)
            Assert.True(PlaceOf(slot).Y / Screen.Height - 0.05f > line, $"{slot.type} stands at {PlaceOf(slot)}.");
        panel.DisablePowerUpSlot();
        Touch(fire);
        Assert.Empty(Activated);
    }

    /// <summary>
    /// The combo booster goes off by itself and gets no button, while the freeze ball waits for a
    /// tap. That tap also takes it out of the picked list, and its button shrinks to nothing within
    /// 0.4 s.
    /// </summary>
    [Fact]
    public void Online_the_buttons_show_what_was_picked_and_go_with_their_use()
    {
        Open(0, 10);
        OnlyPowerupsOf(MatchData.Type.RealTimeMultiplayer);
        Service.HasCompletedApproachAnimation = true;
        var picked = InGameSelectingBoosterPanel.mSelectedBoosters;
        picked.AddRange([BoosterManager.GetRuleSetFor(PowerupType.ComboBooster), BoosterManager.GetRuleSetFor(PowerupType.FreezeBall)]);
        panel.UpdateAllPowerupSlots(picked);
        Step(2);
        Assert.Equal([PowerupType.ComboBooster], Activated);
        Assert.Equal([false, true, false, false], panel.PowerUpSlots.Select(slot => slot.Object.Active));
        Touch(panel.PowerUpSlots[1]);
        Assert.Equal([PowerupType.ComboBooster, PowerupType.FreezeBall], Activated);
        Assert.Equal([PowerupType.ComboBooster], picked.Select(rule => rule._Type));
        StepSeconds(0.4f);
        Assert.Equal(0, panel.PowerUpSlots[1].Transform.LocalScale.X);
    }

    /// <summary>
    /// The screen size is set first, because PlaceOf relies on it matching the design. Gold and
    /// charges come before UpdateAllPowerUpSlots, which decides price and lock from them.
    /// </summary>
    private PowerupSlot Open(int owned, int gold)
    {
        (Screen.Width, Screen.Height) = (864, 1536);
        PitchWithPowerups();
        Player.HardCurrency = gold;
        if (owned > 0) BoosterManager.AddQuantityToInventory(owned, PowerupType.FireBall, inSave: false);
        var root = WidgetRoot.Create();
        panel = Bundle.Open(Path.Combine(ShippedData.Files, "powerups.gpak"), out _).Get<SceneObject>("Panel-Powerups").Clone(root.Object).GetInChildren<PowerUpPanel>();
        panel.Show(false);
        Step(2);
        panel.UpdateAllPowerUpSlots();
        Step();
        return panel.PowerUpSlots.First(slot => slot.type == PowerupType.FireBall);
    }

    private void Touch(PowerupSlot slot)
    {
        Finger.Tap(PlaceOf(slot));
        Step(3);
    }

    /// <summary>In pixels; the screen is as high as the design.</summary>
    private static Vector2 PlaceOf(PowerupSlot slot)
    {
        // Widgets count from the middle of the screen, the finger from its corner: a slot at (0,
        // 0) is tapped at (432, 768).
        var place = slot.Transform.Position;
        return new Vector2(place.X, place.Y) + Screen.Size / 2;
    }
}
