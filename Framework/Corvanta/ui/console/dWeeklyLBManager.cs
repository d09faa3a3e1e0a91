/*
 * Declares a sealed component that adds nothing to its base.
 */
namespace DuridaRuvir;

public sealed class dWeeklyLBManager : Component;
