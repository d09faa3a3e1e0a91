namespace DuridaRuvir;

public sealed partial class OutOfStaminaScreen : BaseScreen
{
}
