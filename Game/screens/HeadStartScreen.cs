/*
 * Answers 1 whatever settings it is given.
 */
namespace DuridaRuvir;

public sealed partial class HeadStartScreen : BaseScreen
{
    public static int UnlocksAtMin25s(Json jnHeadStart) => 1;
}
