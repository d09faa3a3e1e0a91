namespace DuridaRuvir;

/// <summary>What a screen shows for one mode.</summary>
public sealed record GamemodeGameobject(GameMode gamemode, Node? go);
