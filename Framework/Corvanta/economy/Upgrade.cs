namespace DuridaRuvir;

/// <summary>One level of an upgrade track: what it asks for and what it gives.</summary>
public sealed record Upgrade(int unlockedAtXPLevel, int timeSecsReq, int coinsReq, int xpGained, float valueGained, int purchaseCost);
