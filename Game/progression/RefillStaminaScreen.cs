namespace DuridaRuvir;

/// <summary>Stamina for diamonds, from a menu.</summary>
public sealed partial class RefillStaminaScreen : BaseScreen;
