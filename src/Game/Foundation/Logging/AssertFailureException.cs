/*
 * Adds nothing to Exception but a type that a catch can name.
 */
namespace Ostrelle.Game;

public class AssertFailureException : Exception
{
    public AssertFailureException() { }

    public AssertFailureException(string message) : base(message) { }
}
