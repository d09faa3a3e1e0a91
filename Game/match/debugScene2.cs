/*
 * Adds an uptime label, null until assigned, to debugScene.
 */
namespace DuridaRuvir;

public sealed class debugScene2 : debugScene
{
    public Label? lblUptime { get; set; }
}
