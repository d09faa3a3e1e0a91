namespace DuridaRuvir;

public sealed partial class PlayerProgressService
{
    /// <summary>A named counter that only grows, divided into bands by ascending thresholds. Its level is the band plus one.</summary>
    public sealed class ProgressIndex
    {
        public interface Observer;

        private readonly List<Observer> observers = [];
        private int progress;
        private readonly string name;
        private readonly IReadOnlyList<int> bandThresholds;
        private int currBandIndx;

        public ProgressIndex(string name, int progress, IReadOnlyList<int> bandThresholds)
        {
            this.name = name;
            this.progress = progress;
            this.bandThresholds = bandThresholds;
            UpdateCurrentBandThreshold();
        }

        /// <summary>The same index with other points, for a screen on which some are still on their way.</summary>
        public ProgressIndex With(int points) => new(name, points, bandThresholds);

        public int GetProgress() => progress;
        public string GetName() => name;
        public int GetBandIndx() => bandThresholds.Count == 0 ? progress - 1 : currBandIndx;
        public int GetBandThreshold() => bandThresholds.Count == 0 ? progress : bandThresholds[currBandIndx];
        /// <summary>How much of the way to the next level is done, 0 to 1; 1 on the last one.</summary>
        public float GetPartOfBand() =>
            GetNextBandThreshold() is var next
            && next > GetBandThreshold() ? (progress - GetBandThreshold()) / (float)(next - GetBandThreshold()) : 1;
        public int GetNextBandThreshold() =>
            bandThresholds.Count == 0 ? progress : bandThresholds[Math.Min(currBandIndx + 1, bandThresholds.Count - 1)];

        /// <summary>-1 when there is no level above.</summary>
        public int GetPointsNeededToProgressToNextLevel()
        {
            for (int j = 1; j < bandThresholds.Count; j++)
                if (bandThresholds[j] > progress) return bandThresholds[j] - progress;
            return -1;
        }

        public void Increment(int amount)
        {
            if (amount <= 0) return;
            progress = (int)Math.Min((long)progress + amount, int.MaxValue);
            UpdateCurrentBandThreshold();
        }

        public void Keep(Ledger l)
        {
            l.Keep(name, ref progress);
            if (l.Reads) UpdateCurrentBandThreshold();
        }

        public void AddObserver(Observer o)
        {
            if (!observers.Contains(o)) observers.Add(o);
        }

        private void UpdateCurrentBandThreshold()
        {
            int n = bandThresholds.Count;
            if (n < 2) return;
            currBandIndx = 0;
            while (currBandIndx < n - 1 && progress > bandThresholds[currBandIndx + 1]) currBandIndx++;
        }
    }
}
