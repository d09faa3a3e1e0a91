/*
 * Holds one text shared by all instances, empty until set.
 */
namespace DuridaRuvir;

public sealed partial class NewHighScoreScreen : BaseScreen
{
    public static string strOnCloseMethod = "";
}
