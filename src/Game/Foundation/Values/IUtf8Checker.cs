/*
 * Tests whether a file or a stream holds UTF-8.
 */
namespace Ostrelle.Game;

public interface IUtf8Checker
{
    bool Check(string fileName);

    bool IsUtf8(Stream stream);
}
