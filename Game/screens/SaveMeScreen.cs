namespace DuridaRuvir;

public sealed partial class SaveMeScreen : BaseScreen
{
}
