namespace DuridaRuvir;

public sealed partial class PauseScreen : BaseScreen
{
}
