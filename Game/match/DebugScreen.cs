/*
 * Adds nothing to BaseScreen: the whole behaviour is inherited.
 */
namespace DuridaRuvir;

public sealed class DebugScreen : BaseScreen;
