/*
 * Runs the start-up steps on the data the game ships, not on files written by a test. The
 * constructor initialises ProductConfig, then ResourceManager, and steps until it is ready; the
 * tests then look at settings, texts and the log. A failure here can therefore come from a data
 * file as well as from code.
 */
namespace Ostrelle.Game.Tests;

/// <summary>The data that the game ships, read the way start-up reads it.</summary>
public class ShippedDataTests : GameTest
{
    public ShippedDataTests()
    {
        // Reading in place lets the loads finish within the few steps counted here.
        Transfer.ReadsInPlace = true;
        ProductConfig.Init(null);
        ResourceManager.Init();
        Step(5);
        Assert.True(ResourceManager.pIsReady);
    }

    [Fact]
    public void The_product_knows_itself()
    {
        Assert.Equal(("Tizo", "1.0.0"), (ProductSettings.pInstance._AppName, ProductSettings.GetProductVersion()));
        Assert.Equal(60, ProductConfig.pInstance.TargetFrameRate);
        Assert.Equal(21, ProductSettings.pInstance._ScrambleKey.Length);
        Assert.NotNull(GameConfig.pInstance);
        Assert.True(ResourceManager.IsShippedWithApp("GameDataConfig.xml"));
        AssertNoErrors();
    }

    [Fact]
    public void Settings_and_texts_are_read()
    {
        GameDataConfig.Init();
        Utilities.LoadLocalization();
        Step(3);
        // The fallbacks 0 and "" differ from the expected values, so a missing key can't pass
        // unnoticed.
        Assert.Equal(0.5f, GameDataConfig.GetFloat("FirstMatchBotJoinTime", 0));
        Assert.Equal("USD=$;INR=₹;EUR=€;GBP=£", GameDataConfig.GetString("CurrencySymbols", ""));
        Assert.True(Utilities.mLocaleLoaded);
        Assert.Equal(("English", "OK"), (Localization.Language, Localization.Get("ok")));
        AssertNoErrors();
    }

    /// <summary>A change of scene during start-up used to leave the game without any text.</summary>
    [Fact]
    public void Texts_arrive_through_a_change_of_scene()
    {
        Utilities.LoadLocalization();
        // The loads are dropped before any step is made, so the texts arrive only if their load is
        // marked to outlast a change of scene.
        ResourceManager.KillAllLoads();
        Step(3);
        Assert.Equal("Cancel", Localization.Get("cancel"));
    }

    /// <summary>
    /// Warnings are let through; only errors and exceptions fail the test.
    /// </summary>
    private void AssertNoErrors() => Assert.DoesNotContain(Logged, l => l.Kind is LogKind.Error or LogKind.Exception);
}
