using DuridaRuvir;

namespace Tests.Framework;

/// <summary>Friends of the network: invited, come, and paid for once.</summary>
public class InviteTests
{
    private static int Diamonds => CommodityService.GetHCBalance();

    /// <summary>On the network's pages the player answers so.</summary>
    private static void Answers(string page, string answer)
    {
        var usual = Platform.OpenAddress;
        Platform.OpenAddress = address => usual(address.Contains($"/{page}?") ? $"{address}&{answer}" : address);
    }

    private static void Invites(string names, string expected)
    {
        Answers("invite", "invite=" + names);
        UISettings.instance!.Hide(false);
        UIShare.ShowGame(UISettings.instance!);
        Fresh.Play($"until Next picture\nwait 0.5\npress Invite friends\nuntil {expected}\nwait 0.5\npress OK\nwait 0.5");
    }

    [Fact]
    public void A_friend_who_was_invited_and_came_is_paid_for_once()
    {
        string first = Fresh.Folder(), second = Fresh.Folder(), third = Fresh.Folder();
        Computer.On(first, "Ines Invites", () =>
        {
            Computer.SignsIn("Facebook");
            Fresh.Play("until OK\nwait 0.5\npress OK\nwait 0.5");
            Invites("Jo Joins,Kim Never,Jo Joins", "Invited: 3. New: 2.");
            Assert.Equal(0, FacebookService.Get()!.GetNewInvitesConnectedCount());
            Computer.Syncs();
            Assert.Equal(20 + 25, Diamonds);
        });
        Computer.On(second, "Jo Joins", static () => Computer.SignsIn("Facebook"));
        Computer.On(first, "Ines Invites", () =>
        {
            Assert.Equal(0, FacebookService.Get()!.GetNewInvitesConnectedCount());
            Invites("Jo Joins", "Invited: 1. New: 0.");
            Assert.Equal((1, 45), (FacebookService.Get()!.GetNewInvitesConnectedCount(), Diamonds));
            PlayerProgressService.SaveNow();
        });
        Computer.On(first, "Ines Invites", () =>
        {
            // Ended before the menu could pay.
            Assert.True(MenuRewards.TryCollectInvitesConnectedReward());
            Assert.Equal(45 + 10, Diamonds);
        });
        Computer.On(first, "Ines Invites", () =>
        {
            Assert.False(MenuRewards.TryCollectInvitesConnectedReward());
            Assert.Equal(45 + 10, Diamonds);
            Computer.Syncs();
        });
        Computer.On(third, "Ines Invites", () =>
        {
            Computer.SignsIn("Facebook");
            Assert.Equal((45 + 10, 0), (Diamonds, FacebookService.Get()!.GetNewInvitesConnectedCount()));
        });
    }

    [Theory]
    [InlineData("post=Look", "Your picture is posted.")]
    [InlineData("post=no", "")]
    public void A_picture_is_posted_with_a_page_that_shows_it(string answer, string said)
    {
        var folder = Fresh.Folder();
        Computer.On(folder, "Pia Posts " + answer, () =>
        {
            var codec = new ImageCodec();
            (Images.Codec, Graphics.Device) = (codec, new Still());
            Computer.SignsIn("Facebook");
            Fresh.Play("until OK\nwait 0.5\npress OK\nwait 0.5");
            var posted = new List<string>();
            Answers("post", answer);
            var browser = Platform.OpenAddress;
            Platform.OpenAddress = a =>
            {
                posted.Add(a);
                return browser(a);
            };
            UISettings.instance!.Hide(false);
            UIShare.ShowGame(UISettings.instance!);
            Fresh.Play("until Next picture\nwait 0.5\npress Post for friends\npress Post for friends");
            if (said.Length > 0) Fresh.Play($"until {said}\nwait 0.5\npress OK\nwait 0.5");
            else Fresh.StepUntil(() => posted.Count > 0);
            Fresh.Steps(60);
            Assert.False(DialogService.Get().IsDialogActive());
            var page = System.Web.HttpUtility.ParseQueryString(new Uri(posted[0]).Query)["link"]!;
            using var web = new System.Net.Http.HttpClient();
            var picture = codec.Decode(web.GetByteArrayAsync(page + "/picture").GetAwaiter().GetResult())!;
            Assert.Equal((600, 314), (picture.Width, picture.Height));
        });
    }

    /// <summary>The same grey, whatever is drawn.</summary>
    private sealed class Still : IGraphicsDevice
    {
        public int DrawCalls => 0;
        public int Triangles => 0;
        public Texture Render(Camera camera, int width, int height) => new(width, height);
        public Texture Capture(Rect? region = null, bool anew = false) => new((int)(region?.Width ?? 1280), (int)(region?.Height ?? 720));
    }
}
