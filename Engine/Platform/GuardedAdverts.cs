/*
 * Stands between the game and an advert provider and passes each call on through Ask, which
 * catches what is thrown, logs it and gives a fallback. Do builds on Ask for calls without a
 * result, and Answered builds on Do to post a fallback answer when the request itself throws.
 * Loaded adverts are wrapped as well, and their calls run through the same Ask and share its
 * record of logged calls.
 */
using System.Runtime.CompilerServices;

namespace DuridaRuvir;

/// <summary>
/// Adverts are served by other people's code. What it throws ends here and counts as "none", and the log says so once for each call.
/// </summary>
internal sealed class GuardedAdverts(IAdverts inner) : IAdverts
{
    /// <summary>
    /// Names of members that have already been logged, shared by the provider and its adverts: a
    /// second advert that throws in Show adds nothing to the log.
    /// </summary>
    private readonly HashSet<string> _told = [];
    /// <summary>An advert that is answered twice is the same one.</summary>
    private readonly ConditionalWeakTable<IAdvert, Advert> _adverts = [];

    /// <summary>
    /// A guarded provider is returned as it is, so setting it again adds no second layer.
    /// </summary>
    public static IAdverts Around(IAdverts adverts) => adverts is GuardedAdverts ? adverts : new GuardedAdverts(adverts);

    /// <summary>
    /// The compiler fills in call with the member that asks. Do and Answered hand theirs on, or
    /// every failure would be logged under their own names.
    /// </summary>
    private T Ask<TFrom, T>(TFrom from, Func<TFrom, T> ask, T otherwise, [CallerMemberName] string call = "")
    {
        try
        {
            return ask(from);
        }
        catch (Exception e)
        {
            if (_told.Add(call)) Log.Exception(e);
            return otherwise;
        }
    }

    /// <summary>Answers whether it went well.</summary>
    private bool Do(Action act, [CallerMemberName] string call = "") => Ask(act, static a =>
    {
        a();
        return true;
    }, false, call);

    public bool IsThere => Ask(inner, static i => i.IsThere, false);
    public bool NeedsNetwork => Ask(inner, static i => i.NeedsNetwork, true);
    public bool RewardsAreAdverts => Ask(inner, static i => i.RewardsAreAdverts, true);
    public bool CanPersonalise => Ask(inner, static i => i.CanPersonalise, false);
    public bool HasPrivacyForm => Ask(inner, static i => i.HasPrivacyForm, false);

    public void Start(bool mediation, Action started) => Do(() => inner.Start(mediation, started));
    public void Mute(bool muted) => Do(() => inner.Mute(muted));
    public void ShowConsentForm() => Do(inner.ShowConsentForm);
    public void SetPersonal(bool personal) => Do(() => inner.SetPersonal(personal));

    public void UpdateConsent(Action<string> answer) => Answered(() => inner.UpdateConsent(answer), answer, "failed");
    public void ShowPrivacyForm(Action<string> answer) => Answered(() => inner.ShowPrivacyForm(answer), answer, "failed");
    public void GetAdvertisingId(Action<string> answer) => Answered(() => inner.GetAdvertisingId(answer), answer, "");

    public void Load(AdvertFormat format, string unit, bool personal, Action<IAdvert?> answer) =>
        Answered(() => inner.Load(format, unit, personal, a => answer(Around(a))), answer, null);

    /// <summary>
    /// GetValue makes the wrapper once and finds it again for the same advert, so its listener is
    /// kept. The table holds its keys weakly and keeps no advert alive.
    /// </summary>
    private Advert? Around(IAdvert? advert) => advert is null ? null : _adverts.GetValue(advert, a => new(this, a));

    private void Answered<T>(Action ask, Action<T> answer, T otherwise, [CallerMemberName] string call = "")
    {
        // Posted rather than called, so that even a failure is answered in a later frame and never
        // inside the request.
        if (!Do(ask, call)) MainThread.Post(() => answer(otherwise));
    }

    private sealed class Advert(GuardedAdverts from, IAdvert inner) : IAdvert
    {
        private Action<AdvertNews>? _told;

        public string Adapter => from.Ask(inner, static i => i.Adapter, "") ?? "";
        public bool CanShow => from.Ask(inner, static i => i.CanShow, false);
        public bool IsShowing => from.Ask(inner, static i => i.IsShowing, false);
        /// <summary>
        /// The listener is stored here before the provider's setter runs, so it is known even if
        /// that setter throws.
        /// </summary>
        public Action<AdvertNews>? Told { get => _told; set => from.Do(() => inner.Told = _told = value); }
        public Action<AdvertPaid>? Paid { get => from.Ask(inner, static i => i.Paid, null); set => from.Do(() => inner.Paid = value); }

        public void Show(string placement)
        {
            // A throw while showing becomes Failed in a later frame, for whoever listens by then;
            // otherwise the game would wait for news that doesn't come.
            if (!from.Do(() => inner.Show(placement))) MainThread.Post(() => _told?.Invoke(AdvertNews.Failed));
        }

        public void Hide() => from.Do(inner.Hide);
        public void Release() => from.Do(inner.Release);
    }
}
