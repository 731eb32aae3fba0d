/*
 * Checks small helpers that turn one value into another: mail address recognition, leet spelling,
 * UTF-8 detection, arrays resized by reference and a random integer range. Each test calls its
 * helper directly and compares the result, so no frame is stepped and no order between the tests
 * matters.
 */
using System.Text;

namespace Ostrelle.Game.Tests;

public class ValueTests : GameTest
{
    [Theory]
    [InlineData("ada@example.info", true)]
    [InlineData("a.b+c@mail.example.org", true)]
    [InlineData("a@127.0.0.1", true)]
    [InlineData("ada@example.world", false)]
    [InlineData("ada@example.org\n", false)]
    [InlineData("ada@@example.org", false)]
    public void Mail_addresses_are_known(string text, bool isOne) => Assert.Equal(isOne, text.IsEmail());

    [Theory]
    [InlineData(0, "Leet Kick")]
    [InlineData(10, "L33t Kick")]
    [InlineData(50, "£337 k1(K")]
    [InlineData(100, "£337 |{1(|{")]
    public void Letters_become_signs(int degree, string expected) => Assert.Equal(expected, "Leet Kick".ToLeet(degree));

    /// <summary>
    /// C3 announces a second byte, so C3 A9 is whole and C3 alone is cut short. A surrogate's
    /// encoding, ED A0 80, counts as text here; the overlong C0 80 and F4 90 80 80, past U+10FFFF,
    /// do not.
    /// </summary>
    [Theory]
    [InlineData(true, 0xC3, 0xA9)]
    [InlineData(false, 0xC3)]
    [InlineData(true, 0xED, 0xA0, 0x80)]
    [InlineData(false, 0xC0, 0x80)]
    [InlineData(false, 0xF4, 0x90, 0x80, 0x80)]
    public void Bytes_are_told_from_text(bool isText, params int[] bytes) =>
        Assert.Equal(isText, Utf8Checker.IsUtf8([.. bytes.Select(b => (byte)b)], bytes.Length));

    [Fact]
    public void Long_streams_are_read_to_their_end()
    {
        // Each 'é' takes two bytes, giving 18000. Without the last one the final character is
        // incomplete, which shows only if the stream is read to its end.
        var bytes = Encoding.UTF8.GetBytes(new string('é', 9000));
        Assert.True(new Utf8Checker().IsUtf8(new MemoryStream(bytes)));
        Assert.False(new Utf8Checker().IsUtf8(new MemoryStream(bytes, 0, bytes.Length - 1)));
    }

    [Fact]
    public void Arrays_grow_and_shrink()
    {
        // Adding has to cope with null by creating the array.
        int[] numbers = null;
        ArrayHelper.AddArrayElement(ref numbers, 4);
        ArrayHelper.AddArrayElement(ref numbers, 5);
        // Index 2 lies just past the end of [4, 5] and -1 before its start, so both calls must
        // leave the array alone; index 0 then removes the 4.
        ArrayHelper.DeleteArrayElement(ref numbers, 2);
        ArrayHelper.DeleteArrayElement(ref numbers, -1);
        ArrayHelper.DeleteArrayElement(ref numbers, 0);
        Assert.Equal([5], numbers);
        // An exact result can be expected because the upper bound is excluded: from 3 up to 4 only
        // 3 is left.
        Assert.Equal(3, new IntRange { _Min = 3, _Max = 4 }.GetRandomValue());
    }
}
