/*
 * Declares a sealed screen with no members beyond BaseScreen's.
 */
namespace DuridaRuvir;

#pragma warning disable CS8981 // the name is as it is
public sealed class debug : BaseScreen;
