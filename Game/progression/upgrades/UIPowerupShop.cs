namespace DuridaRuvir;

/// <summary>Sells power-ups.</summary>
public sealed partial class UIPowerupShop : BaseScreen;
