namespace DuridaRuvir;

public sealed partial class MilestoneReachedScreen : BaseScreen;
