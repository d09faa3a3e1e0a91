/*
 * Tells what a Milestone stands for, and thereby how its amount is read.
 */
namespace DuridaRuvir;

public enum eMilestoneType { Coins = 0, Diamionds = 1, Friend = 2, TopWeekly = 3, FriendWeekly = 4 }
