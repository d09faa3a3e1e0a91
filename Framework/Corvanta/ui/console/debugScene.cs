/*
 * Adds nothing of its own; all its behaviour comes from BaseScreen.
 */
namespace DuridaRuvir;

public class debugScene : BaseScreen;
