/*
 * Tests the one popup that the whole game shares for questions and messages. A request is only
 * noted when it is made and appears a frame later, so a newer one can replace it, and the tests
 * step frames before they look. Answers arrive through callbacks that write to the list heard,
 * which shows both who was answered and how often. The back key gets special care, as the popup,
 * the game's states and the screens below all listen to it.
 */
namespace Ostrelle.Game.Tests;

public sealed class PopupTests : UiTest
{
    /// <summary>
    /// The ids have to match the names of the members of PopupPanel that the tests read. The two
    /// boxes are the places of the okay button: posOkaySingle when it stands alone, posOkayDouble,
    /// 200 units to the right, when there is a cancel button too.
    /// </summary>
    private const string Markup = """
        <screen is="PopupPanel">
          <fade group="1" from="0" to="1" time="0.2"/><fade group="2" from="1" to="0" time="0.2"/>
          <label id="_Title"/><label id="lblInfo"/>
          <box id="posOkaySingle"/><box id="posOkayDouble" pos="200,0"/>
          <button id="btnOkay" size="100,50"><label/></button>
          <button id="btnCancel" size="100,50"><label/></button>
        </screen>
        """;

    private readonly List<string> heard = [];
    private readonly PopupPanel popup;
    private readonly GuiManager manager;

    public PopupTests()
    {
        // Commas separate the columns of the table, so a semicolon stands for one inside a text:
        // "Sure; really?" is shown as "Sure, really?".
        Localization.Read("KEY,English\nsure,Sure; really?\nok,OK\ncancel,Cancel\ndefault_popup_txt,Wait\nyes,Yes");
        popup = Read<PopupPanel>(Markup);
        manager = Make<GuiManager>(m => m.popupPanel = popup);
    }

    [Fact]
    public void Only_the_last_request_of_a_frame_is_shown()
    {
        popup.ShowPanel("first", () => heard.Add("first"), false);
        popup.ShowPanel("sure", "yes", () => heard.Add("second"), true);
        // Both requests were made in this frame, and nothing is shown before the next. The first
        // is dropped and never answered.
        Assert.False(popup.isShown);
        Step(2);
        Assert.Equal(("Sure, really?", "Yes", "Cancel"), (popup.lblInfo.Text, popup.lblOkayText.Text, popup.lblCancleText.Text));
        Assert.Equal(200, popup.btnOkay.Transform.LocalPosition.X);
        popup.btnOkay.Send("OnClick");
        // The second click comes while the popup is closing and must not answer again.
        popup.btnOkay.Send("OnClick");
        StepSeconds(0.5f);
        Assert.Equal(["second"], heard);
        Assert.False(popup.Object.Active);
    }

    /// <summary>The first request's hide animation used to take away the second request.</summary>
    [Fact]
    public void A_new_request_takes_the_place_of_the_one_on_display()
    {
        Ask("one");
        Step(20);
        Ask("two");
        Step(30);
        Assert.True(popup.Object.Active);
        Assert.Equal("two", popup.lblInfo.Text);
        // A question that is replaced on display gets no answer, neither okay nor cancel.
        Assert.Empty(heard);
    }

    [Fact]
    public void An_answer_may_ask_the_next_question()
    {
        // The next question is asked inside the callback of the first, while the popup is about to
        // close. That closing must not take the new question with it.
        popup.ShowPanel("one", () => Ask("two"), false);
        Step(2);
        popup.btnOkay.Send("OnClick");
        Step(30);
        Assert.Equal((true, "two"), (popup.isShown, popup.lblInfo.Text));
    }

    [Theory]
    [InlineData(true, "cancel")]
    [InlineData(false, "ok")]
    public void The_back_key_gives_the_careful_answer(bool canCancel, string answer)
    {
        // Where there is a cancel button the back key means cancel. Without one, okay is the only
        // answer left.
        popup.ShowPanel("q", "ok", () => heard.Add("ok"), "no", () => heard.Add("cancel"), canCancel);
        StepSeconds(0.3f);
        PressBack();
        Assert.Equal([answer], heard);
    }

    /// <summary>States of the game answer the back key themselves, by closing the popup: that press is used up.</summary>
    [Fact]
    public void One_press_of_the_back_key_does_one_thing()
    {
        popup._CanSetToExclusive = true;
        // The closer stands for a state of the game, and the ZVUI with its back button for the
        // screen below. The first press may reach only the popup, the second goes to that screen.
        new SceneObject("State").Add<PopupCloser>(c => c.Popup = popup);
        Read<ZVUI>("""<screen is="ZVUI" _BackButton="#Back"><button name="Back"/></screen>""").GetInChildren<Button>()!.Clicked.Add(_ => heard.Add("below"));
        popup.ShowPanel("q", "ok", null, "no", () => heard.Add("cancel"), showCancel: false, showOk: false);
        StepSeconds(0.3f);
        PressBack();
        Assert.Equal(["cancel"], heard);
        PressBack();
        Assert.Equal(["cancel", "below"], heard);
    }

    /// <summary>Enter used to send a refused friend's code again, and the message came back with each press.</summary>
    [Fact]
    public void A_question_takes_the_keys_from_the_text_field_behind_it()
    {
        Read<TextInput>("""<input size="400,80"/>""").Select();
        Assert.True(Input.IsWriting);
        Ask("one");
        Step(2);
        Assert.False(Input.IsWriting);
    }

    [Fact]
    public void A_message_alone_has_no_buttons()
    {
        // A message without a text of its own gets the one stored under default_popup_txt, here
        // "Wait".
        popup.ShowInfoPanel("");
        Step(2);
        Assert.Equal((false, false, "Wait"), (popup.btnOkay.Active, popup.btnCancel.Active, popup.lblInfo.Text));
        popup.HidePanel();
        StepSeconds(0.3f);
        Assert.False(popup.Object.Active);
    }

    /// <summary>
    /// Asks with an okay button alone and notes the question itself as the answer. The words used
    /// aren't in the table and are shown as they are.
    /// </summary>
    private void Ask(string question) => popup.ShowPanel(question, () => heard.Add(question), false);
}

public sealed class PopupCloser : Component
{
    public PopupPanel Popup;

    /// <summary>
    /// It acts only while the popup is shown, so it leaves the next press of the key alone.
    /// </summary>
    protected override void OnFrame()
    {
        if (Input.WasPressed(Key.Escape) && Popup.isShown) Popup.CancelPanel();
    }
}
