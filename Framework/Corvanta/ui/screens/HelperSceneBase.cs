/*
 * Adds nothing to BaseScreen: an empty, unsealed class to derive from.
 */
namespace DuridaRuvir;

public class HelperSceneBase : BaseScreen;
