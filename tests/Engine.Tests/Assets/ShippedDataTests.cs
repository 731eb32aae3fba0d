/*
 * Checks that the prefix Windows puts before very long paths is taken off, also in its form for
 * network shares, and that other paths stay as they are.
 */
namespace Ostrelle.Engine.Tests;

public sealed class ShippedDataTests
{
    [Theory]
    [InlineData(@"\\?\C:\Games\Ostrelle\", @"C:\Games\Ostrelle\")]
    [InlineData(@"\\?\UNC\school\games\Ostrelle\", @"\\school\games\Ostrelle\")]
    [InlineData(@"\\school\games\Ostrelle\", @"\\school\games\Ostrelle\")]
    [InlineData("/home/ann/Ostrelle/", "/home/ann/Ostrelle/")]
    public void A_very_long_path_reads_like_any_other(string folder, string expected) => Assert.Equal(expected, ShippedData.Plain(folder));
}
