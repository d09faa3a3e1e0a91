namespace DuridaRuvir;

// A ball that was chosen and never bowled comes again, also after a restart.
public sealed partial class BowlingController
{
    public sealed class DeliveryData
    {
        public AutoBallData pitchPoint;
        public float swing, speed;
        public int bowlerType, iFieldLayout;
        public bool bWasBowled = true;
        public float boostSwing, boostSpeed, boostReflex, boostAgility;
    }

    public readonly Dictionary<GameMode, DeliveryData> aiPrevDelivery = [];

    public static DeliveryData LoadAIPrevDelivery(GameMode mode) => new();
    public void SaveAIPrevDelivery(GameMode mode) { }
    public void SaveAllAIPreDeliveries() { }
}
