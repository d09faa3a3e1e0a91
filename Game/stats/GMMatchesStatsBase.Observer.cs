/*
 * Lets other objects follow a shoot-out: they register here, and KickResult calls OnEndOfShootout
 * on them once the kick just counted ends the match.
 */
namespace DuridaRuvir;

public abstract partial class GMMatchesStatsBase
{
    /// <summary>Told of the parts of a shoot-out that have ended.</summary>
    public interface Observer
    {
        void OnEndOfHalf1() { }
        void OnEndOfHalf2() { }
        void OnEndOfExtraHalf1() { }
        void OnEndOfExtraHalf2() { }
        /// <summary>
        /// Has no default body, so an implementer must supply it.
        /// </summary>
        void OnEndOfShootout();
    }

    private readonly ObserverList<Observer> observers = new();
    public void AddObserver(Observer o) => observers.Add(o);
    public void RemoveObserver(Observer o) => observers.Remove(o);
}
