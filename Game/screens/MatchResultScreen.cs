namespace DuridaRuvir;

public sealed partial class MatchResultScreen : BaseScreen
{
}
