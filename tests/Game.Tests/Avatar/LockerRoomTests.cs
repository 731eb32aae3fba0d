/*
 * Plays through the locker room as a player would and checks that three views of the same clothes
 * agree: what the mannequin wears, what the user data has saved, and what the panel shows. The
 * constructor launches the game and waits for the menu. A test then usually calls Enter, acts
 * through the panel's handlers or Tap, and steps frames so that loading and animation can go on.
 * Room, Panel and User look up live objects and so follow the game through leaving, re-entering
 * and relaunching. Panel is usable only while the room's screen exists, which is why Enter comes
 * before nearly all use of it.
 */
namespace Ostrelle.Game.Tests;

/// <summary>The locker room, entered from the menu as players do.</summary>
public sealed class LockerRoomTests : FlowTest
{
    /// <summary>
    /// CheckDressed looks at these four body parts only; hair and shoes are not covered by it.
    /// </summary>
    private static readonly string[] clothes = [Footballer.Shirt, Footballer.Shorts, Footballer.Socks, Footballer.Skin];

    /// <summary>
    /// Searched for on every access, so it finds the present room even after a relaunch. The room
    /// already exists at the menu, before its screen has been loaded.
    /// </summary>
    private static LockerRoomLogic Room => Scenes.FindFirst<LockerRoomLogic>();

    /// <summary>
    /// Null while the room has no screen, so code that may run before loading ends or after leaving
    /// has to test it first.
    /// </summary>
    private static LockerRoomPanel Panel => Room.panel;

    private static UserData User => UserData.pInstance;

    public LockerRoomTests()
    {
        Launch("");
        PlayUntil(() => IsAtMenu, 5);
    }

    /// <summary>
    /// Tapping a shirt he doesn't own must change neither slot, while tapping an owned one must
    /// change both without a purchase or a confirmation.
    /// </summary>
    [Fact]
    public void What_the_player_owns_is_worn_and_saved_at_once_and_the_rest_is_not()
    {
        Enter();
        User.AddToOwnedItems("Samba_Shirt", 1, inSave: false);
        var before = Mannequin.Instance.shirt.ID;
        Panel.HandleOnArticleTabSelected(ArticleType.shirt);
        Step(10);
        Tap("Hive_Shirt");
        // No frame passes between the tap and this check, so the refusal has to hold from the very
        // first moment.
        Assert.Equal((before, before), (Mannequin.Instance.shirt.ID, Saved(ArticleType.shirt)));
        Tap("Samba_Shirt");
        // Going to another shelf is what takes off things merely tried on, so the owned shirt has
        // to outlast it.
        Panel.HandleOnArticleTabSelected(ArticleType.hair);
        Step(10);
        Assert.Equal(("Samba_Shirt", "Samba_Shirt"), (Mannequin.Instance.shirt.ID, Saved(ArticleType.shirt)));
        CheckDressed();
    }

    /// <summary>
    /// Goes through an outfit's three stages: tried on, refused for lack of money, and bought.
    /// </summary>
    [Fact]
    public void An_outfit_is_tried_on_until_it_is_bought_and_paid_once()
    {
        Enter();
        var before = Mannequin.Instance.shorts.ID;
        Panel.HandleOnOutfitsClicked();
        Step(10);
        Tap("Brazil");
        Assert.Equal("Samba_Shorts", Mannequin.Instance.shorts.ID);
        // Leaving the outfits' shelf ends the trial at once: the old shorts are back on without a
        // frame being stepped, and nothing was saved in between.
        Panel.HandleOnArticleTabSelected(ArticleType.hair);
        Assert.Equal((before, before), (Mannequin.Instance.shorts.ID, Saved(ArticleType.shorts)));

        Panel.HandleOnOutfitsClicked();
        Step(10);
        var tile = Tap("Brazil");
        // One coin short is the edge of the price: the sale must fail, leave the money as it is
        // and hand over none of the parts.
        User.SoftCurrency = tile.cost - 1;
        tile.HandleOnBuyClicked();
        Assert.Equal((tile.cost - 1, true), (User.SoftCurrency, tile.Locked));
        Assert.False(User.IsItemOwned("Samba_Shirt"));

        // With the price plus 7 in hand, two clicks in a row must leave exactly 7. A second charge
        // would show in the balance.
        User.SoftCurrency = tile.cost + 7;
        tile.HandleOnBuyClicked();
        tile.HandleOnBuyClicked();
        Assert.Equal((7, false, true, false), (User.SoftCurrency, tile.Locked, tile.IsEquipped, tile._BuyButton.Object.ActiveSelf));
        // The same change of shelf that undid the trial above must now leave the bought outfit on.
        Panel.HandleOnArticleTabSelected(ArticleType.hair);
        foreach (var part in new[] { "Samba_Shirt", "Samba_Shorts", "Samba_Socks", "Samba_Shoes" })
        {
            // The catalogue tells which slot a part belongs to, so the saved and the worn value
            // can be looked up by the same kind.
            var kind = CatalogueManager.GetArticleByID(part).type;
            Assert.Equal((true, part, part), (User.IsItemOwned(part), Saved(kind), Mannequin.Instance[kind].ID));
        }
    }

    /// <summary>The notice named the outfit in English.</summary>
    [Fact]
    public void Who_taps_on_locked_shoes_reads_where_they_belong_in_his_language()
    {
        Localization.Language = "Deutsch";
        Enter();
        Panel.HandleOnArticleTabSelected(ArticleType.shoes);
        Step(10);
        Tap("Winter_Shoes");
        // Both the sentence and the outfit's name inside it have to be German.
        Assert.Equal("Gehört zum Outfit „Eingeschneit“", NotificationPanel.pInstance._TextLabel.Text);
    }

    /// <summary>
    /// Two shirts have to fill all the hooks, so they repeat in turn.
    /// </summary>
    [Fact]
    public void His_shirts_hang_on_the_hooks_and_the_one_he_wears_comes_last()
    {
        // Has to be owned before he goes in, because the hooks are read after entering without any
        // further change.
        User.AddToOwnedItems("Samba_Shirt", 1, inSave: false);
        Enter();
        StepSeconds(0.5f);
        var hooks = Scenes.FindFirst<HungShirts>().Object.Children;
        Assert.All(hooks, static hook => Assert.True(hook.ActiveSelf));
        // With one more shirt than the one he wears, the order is owned, worn, and then owned
        // again from the start. The texture's name tells which shirt hangs there.
        Assert.Equal(["Samba_Shirt", Mannequin.Instance.shirt.ID, "Samba_Shirt"], hooks.Take(3).Select(static hook => hook.Get<Flare>().Material.MainTexture.Name));
    }

    /// <summary>It was forgotten at the next start. The one before has a wig, which the player doesn't own.</summary>
    [Fact]
    public void An_outfit_that_the_player_owns_is_worn_from_now_on()
    {
        Enter();
        var hair = Worn(ArticleType.hair);
        // Owning the four parts is enough to own the outfit, so the tap on it further down wears
        // and saves it without a purchase.
        foreach (var part in new[] { "Samba_Shirt", "Samba_Shorts", "Samba_Socks", "Samba_Shoes" }) User.AddToOwnedItems(part, 1, inSave: false);
        Panel.HandleOnOutfitsClicked();
        Step(10);
        // The wig from this outfit is only tried on. The next outfit must bring back the hair he
        // came with instead of keeping the wig.
        Tap("Clown");
        Tap("Brazil");
        var worn = Kinds(Worn);
        Assert.Equal(("Samba_Shirt", hair), (Worn(ArticleType.shirt), Worn(ArticleType.hair)));
        // The second launch has only the saved data to go by, so equal lists prove that the outfit
        // was stored and not just worn.
        Launch("");
        PlayUntil(() => IsAtMenu, 5);
        Assert.Equal(worn, Kinds(Worn));
    }

    /// <summary>The clothes used to cover his lower half. The window may be made wide while he is here.</summary>
    [Fact]
    public void On_a_monitor_he_stands_beside_his_clothes_whatever_is_changed()
    {
        Enter();
        (Screen.Width, Screen.Height) = (1280, 720);
        // The size changes while the room is open; this frame lets the layout answer to it.
        Step();
        Assert.Equal(4, Panel.itemPanel._ItemTable.Columns);
        foreach (var kind in new[] { ArticleType.hair, ArticleType.face, ArticleType.skin, ArticleType.shirt, ArticleType.shorts, ArticleType.socks, ArticleType.shoes })
        {
            Panel.HandleOnArticleTabSelected(kind);
            StepSeconds(1);
            var tiles = Panel.itemPanel.mSlotsList.Select(static tile => ((WidgetTransform)tile.Transform).WorldBounds).ToArray();
            // The tiles' coordinates have their zero in the middle, so dividing by 2730 and adding
            // 0.5 gives a share of the width: -1365 becomes 0, 0 becomes 0.5 and 1365 becomes 1.
            var clothes = tiles.Min(static tile => tile.Min.X) / 2730 + 0.5f;
            Assert.InRange(tiles.Max(static tile => tile.Max.X), 1200, 1365);
            // He should stand midway between the left edge and the first tile. If the clothes
            // begin at 0.5, he is expected at 0.25, give or take 0.03.
            Assert.Equal(clothes / 2, Room.lockerRoomCamera.Get<Camera>().WorldToViewport(Mannequin.Instance.Transform.Position).X, 0.03f);
        }
    }

    /// <summary>He looked past it to where the player had just clicked.</summary>
    [Fact]
    public void On_his_picture_he_looks_into_the_camera_wherever_the_pointer_is()
    {
        var avatar = PlayerModelAligner.Instance;
        var (head, attention) = (avatar.Object.FindDeep(Footballer.Head).Transform, avatar.Get<Attention>());
        // Gives the head's rotation relative to the body at the moment the picture is handed over.
        // The callback may come some frames later, hence the wait; without it there might be no
        // value to return.
        Quaternion TakePicture()
        {
            Quaternion? turned = null;
            AvPhotoManager.Instance.TakeAvatarPic(avatar, _ => turned = Quaternion.Inverse(avatar.Transform.Rotation) * head.Rotation);
            PlayUntil(() => turned is not null, 2);
            return turned.Value;
        }
        var viewer = attention.Viewer;
        // Without a viewer he looks straight ahead, which gives the picture to compare with. The
        // viewer is put back before the pointer moves to the left edge.
        attention.Viewer = null;
        StepSeconds(2);
        var straight = TakePicture();
        attention.Viewer = viewer;
        ScriptedInput.Install().Move(new Vector2(0, Screen.Height / 2f));
        StepSeconds(1.5f);
        // A quaternion and its negative mean the same rotation, so only the size of the dot
        // product counts; 1 means no difference.
        Assert.Equal(1, MathF.Abs(Quaternion.Dot(straight, TakePicture())), 0.01f);
    }

    /// <summary>The room was cut off in one frame.</summary>
    [Fact]
    public void The_way_out_fades_into_the_evening()
    {
        Enter();
        // Fetched before leaving, since the panel can't be asked for it once it is gone.
        var evening = Panel._Evening.Get<Widget>();
        Panel.HandleOnHomeClicked();
        var seen = new List<float>();
        PlayUntil(
            () =>
            {
                // Only frames after the panel has gone count. The widget itself may vanish before
                // the menu is reached, so it is tested before it is read.
                if (evening && evening.Object.Active && !Panel.Object.Active) seen.Add(evening.Alpha);
                return IsAtMenu;
            },
            12);
        // A hard cut would give only values near 0 or 1; one sample in between is proof of a fade.
        Assert.Contains(seen, static alpha => alpha is > 0.2f and < 0.8f);
    }

    /// <summary>However quickly the player taps and turns round, he leaves in what he owns, and nobody is left in his underwear.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(40)]
    public void Whoever_leaves_in_the_middle_of_changing_wears_what_is_saved(int frames)
    {
        Enter();
        var (saved, worn) = (Kinds(Saved), Kinds(Worn));
        Panel.HandleOnOutfitsClicked();
        Step(10);
        // None of these outfits is owned, so whatever is on him when he leaves must give way to
        // what he had on entering.
        foreach (var outfit in new[] { "Viking", "Clown", "Knight", "Viking", "Bee" })
        {
            Tap(outfit);
            CheckDressed();
            // Integer division: 0 and 2 give no frame between the taps, 40 gives four. So the
            // outfits also replace each other before the last one could finish loading.
            Step(frames / 10);
        }
        Step(frames);
        Panel.HandleOnHomeClicked();
        // The second click comes while he is already leaving and must not start another way out.
        Panel.HandleOnHomeClicked();
        PlayUntil(() => IsAtMenu, 12);
        // Gives anything still loading the time to arrive late, which is when it could wrongly be
        // put on him.
        Step(30);
        Assert.Equal(saved, Kinds(Saved));
        Assert.Equal(worn, Kinds(Worn));
        Assert.True(Mannequin.Instance.IsDressed);
        Assert.Null(Panel);
        CheckDressed();
    }

    /// <summary>Whatever lies on the tile next shows its front, also when the last one was just being turned over.</summary>
    [Fact]
    public void A_chosen_tile_can_be_turned_over_and_back()
    {
        Enter();
        Panel.HandleOnArticleTabSelected(ArticleType.shirt);
        Step(10);
        var tile = Tap("Hive_Shirt");
        // The label sits on the back of the tile, so its parent is the side that is shown or
        // hidden.
        var back = tile.infoLabel.Object.Parent;
        foreach (var isBack in new[] { true, false, true })
        {
            (isBack ? tile.Object.Find("Info") : back).Send("OnClick");
            StepSeconds(0.5f);
            // A width of 1 means that the turn has finished; a tile stuck halfway would be
            // narrower.
            Assert.Equal((isBack, 1f), (back.ActiveSelf, tile.Transform.LocalScale.X));
        }
        Assert.Equal(Localization.Get("about_Hive_Shirt"), tile.infoLabel.Text);
        back.Send("OnClick");
        // Short enough to be caught in mid-turn. The tile is then given a shoe, and the same
        // object has to end up front side out and at full width.
        StepSeconds(0.06f);
        Panel.HandleOnArticleTabSelected(ArticleType.shoes);
        StepSeconds(0.5f);
        Assert.Equal((false, 1f), (back.ActiveSelf, tile.Transform.LocalScale.X));
    }

    /// <summary>The settings lie on this screen, too.</summary>
    [Fact]
    public void Whoever_changes_the_language_reads_it_on_the_shelf()
    {
        Enter();
        Panel.HandleOnArticleTabSelected(ArticleType.shirt);
        Step(10);
        // Keeps the labels themselves and not their texts, so the later check reads the same tiles
        // after the language has changed.
        var names = Panel.itemPanel.mSlotsList.Select(static tile => tile._BagType).ToArray();
        Assert.Contains(names, static name => name.Text == "COMMON");
        Localization.Language = "Deutsch";
        Step(2);
        Assert.DoesNotContain(names, static name => name.Text == "COMMON");
    }

    /// <summary>He keeps on what he has, and nothing waits for what never comes.</summary>
    [Fact]
    public void A_shirt_whose_file_is_missing_leaves_the_old_one_on_and_the_way_out_open()
    {
        LockerRoomLogic.articleCat.shirts.Add(new Shirt { ID = "Torn_Shirt", name = "Royal Shirt" });
        // Must follow the addition and come before he goes in, so that the shelf can offer the new
        // shirt for the tap below.
        LockerRoomLogic.articleCat.RefreshReadOnlyObject();
        User.AddToOwnedItems("Torn_Shirt", 1, inSave: false);
        Enter();
        Panel.HandleOnArticleTabSelected(ArticleType.shirt);
        Step(10);
        // The material shows what is really seen on him. The ID alone could not tell whether the
        // old shirt stayed on.
        var before = Mannequin.Instance.shirtRenderer.Materials[0];
        Tap("Torn_Shirt");
        Step(10);
        Assert.Equal(before, Mannequin.Instance.shirtRenderer.Materials[0]);
        Panel.HandleOnHomeClicked();
        PlayUntil(() => IsAtMenu, 12);
        CheckDressed();
    }

    /// <summary>
    /// First lets the change of face run to its end, then leaves three frames after choosing
    /// another one.
    /// </summary>
    [Fact]
    public void Another_face_walks_in_and_stays_also_when_nobody_waits_for_it()
    {
        Enter();
        Panel.HandleOnArticleTabSelected(ArticleType.face);
        Step(10);
        Tap("Kofi");
        StepSeconds(4);
        Assert.Equal(("Kofi", "Kofi"), (Mannequin.Instance.face.ID, Saved(ArticleType.face)));
        // The mask over the shelf has to be lifted once the new man has arrived, or the shelf
        // would stay covered.
        Assert.False(Panel._ItemPanelDummyMask.ActiveSelf);
        Tap("Lukas");
        Step(3);
        Panel.HandleOnHomeClicked();
        PlayUntil(() => IsAtMenu, 12);
        Assert.Equal(("Lukas", "Lukas"), (Mannequin.Instance.face.ID, Saved(ArticleType.face)));
        // Being cut short must not leave this clip at another speed, since the same avatar plays
        // it again on later visits.
        Assert.Equal(1, PlayerModelAligner.Instance._Animation["LockerRoomLeftOut"].Speed);
    }

    /// <summary>The tile shows him in it. Malik's own tone has to be found first, and the colour of a visitor is nobody's own.</summary>
    [Theory]
    [InlineData("Kofi", "skinLight", "skinDark")]
    [InlineData("Lukas", "skinDark", "skinLight")]
    [InlineData("Malik", "skinLight", "skinDark")]
    [InlineData("Kofi", "skinAlien", "skinAlien")]
    public void Another_man_comes_in_his_own_skin(string man, string before, string skin)
    {
        Enter();
        // Owning the tone lets the tap save it, so he really starts from it. Without that the
        // check at the end would prove less.
        User.AddToOwnedItems(before, 1, inSave: false);
        Panel.HandleOnArticleTabSelected(ArticleType.skin);
        Step(10);
        Tap(before);
        Panel.HandleOnArticleTabSelected(ArticleType.face);
        Step(10);
        Tap(man);
        StepSeconds(4);
        // A new face replaces an ordinary tone by the man's own: Kofi turns skinLight into
        // skinDark. With skinAlien on, the same Kofi keeps skinAlien.
        Assert.Equal((skin, skin), (Mannequin.Instance.skin.ID, Saved(ArticleType.skin)));
    }

    /// <summary>The shop ticked a ball that had come with an outfit, and asked money for it.</summary>
    [Fact]
    public void A_ball_that_was_only_tried_on_isnt_in_use()
    {
        Enter();
        // Gives the outfit a ball for this test, so that trying it on changes the ball as well as
        // the clothes.
        LockerRoomLogic.outfitCat.ReadOnlyCopy.outfits.Find(static outfit => outfit.ID == "Brazil").Ball = (BallStyle)CatalogueManager.GetArticleByID("ballSwerve");
        Panel.HandleOnOutfitsClicked();
        Step(10);
        Tap("Brazil");
        Assert.NotEqual("ballClassic", Worn(ArticleType.ball));
        LookAtBall("ballStreet");
        // Single also fails when two balls or none carry the mark. It has to stand at the saved
        // ball, though another one is on trial.
        Assert.Equal("ballClassic", Scenes.FindAll<UiBallsMenuItem>().Single(static tile => tile._InUse.Active).Name);
    }

    /// <summary>The balls' shelf lies in the shop; the room is as it was when the player comes back.</summary>
    [Fact]
    public void A_ball_whose_cards_are_complete_can_be_played_with()
    {
        Enter();
        Panel.HandleOnArticleTabSelected(ArticleType.socks);
        // One card short is the last amount at which the ball must still be refused.
        CardManager.SetQuantityForItem("ballStreet", CardManager.GetRequiredQuantityForItem("ballStreet") - 1);
        var popup = LookAtBall("ballStreet");
        Assert.Equal((true, false), (popup._NotEnoughGroup.ActiveSelf, popup._UseNow.Object.Active));
        // Called although the button is hidden, so the refusal has to lie in the method itself.
        // The saved ball is checked further down.
        popup.EquipBall();
        UiShop.Instance.OnBack();
        StepSeconds(3);
        Assert.Equal(ArticleType.socks, Panel.itemPanel.mSlotsList.First().article.type);

        CardManager.AddQuanitityForItem("ballStreet", 1);
        // Opened anew after the last card was added, as the popup above was filled with the old
        // count.
        popup = LookAtBall("ballStreet");
        Assert.Equal("ballClassic", Saved(ArticleType.ball));
        popup.EquipBall();
        Step(10);
        Assert.Equal(("ballStreet", "ballStreet"), (Saved(ArticleType.ball), Worn(ArticleType.ball)));
    }

    /// <summary>
    /// The item goes into the history first and the event follows, because the badge is counted
    /// when the event arrives. No frame is stepped before the check.
    /// </summary>
    [Fact]
    public void What_a_bag_brings_is_counted_on_its_shelf_at_once()
    {
        Enter();
        ZVItemsHistoryManager.AddItem(ZVItemsHistoryManager._AvatarItemsID, "Samba_Shorts", 1);
        UiRewardsBagScreen.OnOpenBagPanelClosed.Raise("Kit");
        Assert.Equal(1, Panel._ArticlesCount.Find(static badge => badge._Type == ArticleType.shorts)._Count);
    }

    /// <summary>Their badges stood out above his name, and the first shelf turned whoever was quick away from it.</summary>
    [Fact]
    public void No_shelf_looks_out_behind_what_the_player_writes_on_his_shirt()
    {
        GraskFSM.pInstance.ChangeState(States.LockerRoom);
        // Enter would wait for tiles on the shelf, but here the writing has to begin before the
        // first shelf is filled.
        PlayUntil(static () => Panel && Panel.customJerseyPanel.Object.Active, 5);
        Step(2);
        Panel.customJerseyPanel.HandleOnCustomJerseyToggle();
        StepSeconds(2);
        // Two seconds are enough for a late shelf to turn up; it must stay away while he writes.
        Assert.Empty(Panel.itemPanel.mSlotsList);
        foreach (var isWriting in new[] { false, true })
        {
            Panel.customJerseyPanel.HandleOnCustomJerseyToggle();
            StepSeconds(2);
            Assert.Equal(!isWriting, Panel.mPanelAnim.Object.Active);
            // The dot product is the cosine of half the angle between the two rotations. It is 1
            // when he faces as the room places him and 0 when he has turned his back; below 0.2
            // means more than about 157 degrees.
            var turn = Quaternion.Dot(PlayerModelAligner.Instance.Transform.Rotation, PlayerModelAligner.Instance.playerModelPosRefLockerRoom.Rotation);
            Assert.Equal(isWriting, MathF.Abs(turn) < 0.2f);
        }
    }

    /// <summary>He used to come back to his boots, in his old clothes, with the outfit's price still on the shelf.</summary>
    [Fact]
    public void Whoever_writes_on_his_shirt_comes_back_to_the_outfit_that_he_tries_on()
    {
        Enter();
        // Another shelf is opened first, so that coming back to the wrong one would show in the
        // camera's place and in the clothes.
        Panel.HandleOnArticleTabSelected(ArticleType.shoes);
        Panel.btnSelectOutfits.Value = true;
        Panel.HandleOnOutfitsClicked();
        Step(10);
        Tap("Brazil");
        // The first round opens the writing and the second closes it again.
        for (var i = 0; i < 2; i++)
        {
            Panel.customJerseyPanel.HandleOnCustomJerseyToggle();
            StepSeconds(2);
        }
        Assert.Equal(("Samba_Shorts", "Default"), (Mannequin.Instance.shorts.ID, Room.lockerRoomCamera.Get<CameraDolly>().currentNodeName));
    }

    /// <summary>What was still being loaded for the first visit must not come into the second.</summary>
    [Fact]
    public void Going_in_and_out_quickly_leaves_one_room_with_one_screen()
    {
        for (var i = 0; i < 3; i++)
        {
            // No frame passes between going in and out, so whatever was being loaded for these
            // visits can only arrive during a later one.
            GraskFSM.pInstance.ChangeState(States.LockerRoom);
            GraskFSM.pInstance.ChangeState(States.MainMenu);
        }
        Enter();
        Assert.Single(Scenes.FindAll<LockerRoomPanel>());
        Assert.Single(Scenes.FindAll<LockerName>());
        GraskFSM.pInstance.ChangeState(States.MainMenu);
        Step(5);
        // The names on the lockers have to go with the visit, even if they were loaded for an
        // earlier one.
        Assert.Empty(Scenes.FindAll<LockerName>());
    }

    /// <summary>The pictures of the first shelf are read ahead, and nobody else would let go of them.</summary>
    [Fact]
    public void All_that_a_visit_has_loaded_goes_with_it()
    {
        Enter();
        GraskFSM.pInstance.ChangeState(States.MainMenu);
        Step(5);
        // Null means that no one holds the bundle any longer, including the reading ahead that
        // began on entering.
        Assert.Null(ResourceManager.GetResource("hairicons.gpak"));
    }

    /// <summary>
    /// The two assets differ in weight: without the screen there is nothing to operate, so he goes
    /// back to the menu; missing walls must not stop the visit.
    /// </summary>
    [Fact]
    public void Without_its_screen_the_room_sends_the_player_back_and_without_its_walls_it_still_works()
    {
        Room._UiAssetPath = "lockerpanel.gpak/Nothing";
        GraskFSM.pInstance.ChangeState(States.LockerRoom);
        PlayUntil(() => GraskFSM.pInstance.current.name == States.MainMenu, 3);
        (Room._UiAssetPath, Room._AssetBundlePath) = ("lockerpanel.gpak/Panel - LockerRoom", "lockerroom.gpak/Nothing");
        Enter();
        Assert.True(Room.lockerRoomCamera.Get<Camera>().IsOn);
    }

    /// <summary>
    /// Follows the lessons in order. In the first case he presses what the last one points at, in
    /// the second he opens another shelf instead.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_new_player_is_led_to_his_first_clothes_and_out_again_unless_he_looks_on(bool looksOn)
    {
        // He has played before, so that the lessons on the pitch don't come first.
        (User.CustomData["FirstLaunch"], User.CustomData["RestartBasicTutorials"]) = (133, 1);
        // Has to come before the launch, which starts the player from his saved data.
        UserData.SaveLocal();
        Launch("", teaches: true);
        ComeInAsGuest();
        PlayUntil(() => IsAtMenu, 20);
        var present = BagManager.GetRewardItemsOfType(BagManager.Prob_RuleKey_Default, "FTUE", Rewards.Item.Type.AvatarItem)[0].ID;
        User.AddToOwnedItems(present, 1, inSave: false);
        Preferences.Set("PMSAFB", 1);
        // Counts the introduction as done, so that the lesson about putting something on is the
        // next to come.
        Data.Persistent.MarkTutorialComplete("TutorialIntroduceLockerRoom");
        Enter();
        Learn("TutorialEquipItem");
        Assert.Equal(CatalogueManager.GetArticleByID(present).type, Panel._CurrentArticleType);
        Learn("TutorialEquipShirt");
        Assert.True(Panel.itemPanel.mSlotsList.ElementAt(1).IsEquipped);
        if (!looksOn)
        {
            Learn("TutorialLeaveLocker");
            PlayUntil(() => IsAtMenu, 12);
            return;
        }
        PlayUntil(static () => TutorialManager.GetActiveTutorialName() == "TutorialLeaveLocker", 3);
        StepSeconds(1);
        // Makes sure that the tap below really changes the shelf, as otherwise the later check
        // would prove nothing.
        Assert.NotEqual(ArticleType.socks, Panel._CurrentArticleType);
        var tab = Panel.btnSelectSocks.Get<BoxCollider>();
        // The middle of the button's collider is turned into a screen position, so the tap travels
        // through the real input and would be stopped by anything that covers the button.
        var place = WidgetCamera.Current.Camera.WorldToScreen(tab.Transform.ToWorld(tab.Center));
        ScriptedInput.Install().Tap(new Vector2(place.X, place.Y));
        StepSeconds(3);
        Assert.Equal(ArticleType.socks, Panel._CurrentArticleType);
        // Choosing another shelf ends the lesson without sending him out.
        Assert.Empty(TutorialManager.GetActiveTutorialName());
        Assert.False(IsAtMenu);
    }

    /// <summary>Waits for a lesson and presses what it points at.</summary>
    private void Learn(string lesson)
    {
        PlayUntil(() => TutorialManager.GetActiveTutorialName() == lesson, 3);
        // The click goes straight to the lesson's target, so a lesson that points at the wrong
        // thing fails here or at the check for completion.
        TutorialManager.GetTutorial(lesson).target.Object.Send("OnClick");
        Step(2);
        Assert.True(TutorialManager.IsTutorialComplete(lesson));
    }

    /// <summary>
    /// Takes the kinds in the mannequin's own order, so two results can be compared place by place,
    /// even across a relaunch.
    /// </summary>
    private static string[] Kinds(Func<ArticleType, string> what) => Array.ConvertAll(Mannequin.Instance.articleTypes, kind => what(kind));

    /// <summary>
    /// Needs something in the slot; an empty one makes the test fail with an exception.
    /// </summary>
    private static string Worn(ArticleType kind) => Mannequin.Instance[kind].ID;

    private static string Saved(ArticleType kind) => User.GetCustomizationName(UserData.SlotKey(kind));

    /// <summary>
    /// Each part must be drawn and have a first material. The part's name is the message, so a
    /// failure says what is missing.
    /// </summary>
    private static void CheckDressed()
    {
        foreach (var part in clothes)
        {
            var renderer = Footballer.RendererOf(Mannequin.Instance.player.Object, part);
            Assert.True(renderer.Enabled && renderer.Materials.Length > 0 && renderer.Materials[0], part);
        }
    }

    /// <summary>
    /// Waits until the first shelf has tiles and not just until the panel exists, because Tap needs
    /// them. The ten frames after that let the screen settle.
    /// </summary>
    private void Enter()
    {
        GraskFSM.pInstance.ChangeState(States.LockerRoom);
        PlayUntil(() => Panel && Panel.itemPanel.mSlotsList.Any(), 5);
        Step(10);
    }

    /// <summary>
    /// Goes from the room to the balls in the shop and opens the popup of one of them. The tile
    /// must exist, or First throws.
    /// </summary>
    private BallPopUp LookAtBall(string id)
    {
        Panel.HandleOnBallButtonClicked();
        PlayUntil(static () => Scenes.FindFirst<UiBallsMenuItem>(), 5);
        StepSeconds(1);
        Scenes.FindAll<UiBallsMenuItem>().First(tile => tile.Name == id).SetupBallPopUp();
        StepSeconds(0.5f);
        return Scenes.FindFirst<BallPopUp>();
    }

    /// <summary>
    /// Finds only what lies on the open shelf, so the right tab has to be chosen first. It steps no
    /// frame, which lets callers check what happens at once.
    /// </summary>
    private ItemSlot Tap(string id)
    {
        var tile = Panel.itemPanel.GetItemWithID(id);
        tile.Object.Send("OnClick");
        return tile;
    }
}
