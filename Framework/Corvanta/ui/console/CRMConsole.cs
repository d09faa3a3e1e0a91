/*
 * Declares a sealed screen whose behaviour all comes from BaseScreen.
 */
namespace DuridaRuvir;

public sealed class CRMConsole : BaseScreen;
