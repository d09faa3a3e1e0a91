/*
 * Plays the social side of the game against a pretended browser and server: invitations and their
 * reward, posted pictures, signing in from other screens, and the names and pictures of friends.
 * Computer.On runs one session on a folder, so a later session on the same folder continues the
 * earlier one, and another folder is another computer. Answers wraps Platform.OpenAddress to add
 * the player's choice to the page that is opened, and Fresh.Play presses through the screens by
 * their words. The picture test puts its own Web in place of the network.
 */
using System.Text.Json;
using DuridaRuvir;

namespace Tests;

/// <summary>Friends of the network: invited, come, and paid for once.</summary>
public class InviteTests
{
    private static int Diamonds => CommodityService.GetHCBalance();

    /// <summary>On the network's pages the player answers so.</summary>
    private static void Answers(string page, string answer)
    {
        // The handler of the moment is kept and called, so wrappers can be stacked. An address
        // with "/invite?" in it gets "&invite=..." at its end; others pass unchanged.
        var usual = Platform.OpenAddress;
        Platform.OpenAddress = address => usual(address.Contains($"/{page}?") ? $"{address}&{answer}" : address);
    }

    /// <summary>
    /// Needs the settings screen to exist already, since the share screen is opened from it. The
    /// expected text is what the dialog must say before OK is pressed.
    /// </summary>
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
            // One name comes twice, so three are invited but two are new.
            Invites("Jo Joins,Kim Never,Jo Joins", "Invited: 3. New: 2.");
            Assert.Equal(0, FacebookService.Get()!.GetNewInvitesConnectedCount());
            Computer.Syncs();
            // Inviting alone has paid nothing: these 45 are there before a friend has come.
            Assert.Equal(20 + 25, Diamonds);
        });
        // The invited friend signs in on a computer of his own, which is what makes him count as
        // come.
        Computer.On(second, "Jo Joins", static () => Computer.SignsIn("Facebook"));
        Computer.On(first, "Ines Invites", () =>
        {
            // The start of the session does not tell of the friend. Inviting him again does: he is
            // no new invitation, yet afterwards one connected friend waits to be paid for.
            Assert.Equal(0, FacebookService.Get()!.GetNewInvitesConnectedCount());
            Invites("Jo Joins", "Invited: 1. New: 0.");
            Assert.Equal((1, 45), (FacebookService.Get()!.GetNewInvitesConnectedCount(), Diamonds));
            // Keeps the waiting count for the next session, which collects the reward.
            PlayerProgressService.SaveNow();
        });
        Computer.On(first, "Ines Invites", () =>
        {
            // Ended before the menu could pay.
            Assert.True(MenuRewards.TryCollectInvitesConnectedReward());
            // One friend is worth 10, so 45 becomes 55.
            Assert.Equal(45 + 10, Diamonds);
        });
        Computer.On(first, "Ines Invites", () =>
        {
            // The payment and the emptied count have both outlived the session; if just one had
            // been saved, the friend would be paid for twice or not at all.
            Assert.False(MenuRewards.TryCollectInvitesConnectedReward());
            Assert.Equal(45 + 10, Diamonds);
            // Sends the paid state to the server, from where the third computer, with its empty
            // folder, must get it on signing in.
            Computer.Syncs();
        });
        Computer.On(third, "Ines Invites", () =>
        {
            Computer.SignsIn("Facebook");
            Assert.Equal((45 + 10, 0), (Diamonds, FacebookService.Get()!.GetNewInvitesConnectedCount()));
        });
    }

    [Fact]
    public void Each_of_the_friends_who_came_is_paid_for() => Fresh.Run(static () =>
    {
        Player.ArrivesAndIsReady();
        // Invites_Open is a JSON list inside a string, while InvitesConnectedNew is plain text
        // with commas. One call must pay for the three ids together, 3 times 10.
        PlayerProgressService.Get()!.ProgressFromString("""
            {"Commodities":{"Diamonds":20},"FacebookService":{"Invites_Open":"[\"1\",\"2\",\"3\"]","InvitesConnectedNew":"1,2,3"} }
            """);
        Assert.True(MenuRewards.TryCollectInvitesConnectedReward());
        Assert.Equal(20 + 30, Diamonds);
    });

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
            // Wrapped before the recorder below, which therefore sees the address first, without
            // the answer added to it.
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
            // A refused post brings no words to wait for, so the opened page itself is the sign to
            // go on.
            if (said.Length > 0) Fresh.Play($"until {said}\nwait 0.5\npress OK\nwait 0.5");
            else Fresh.StepUntil(() => posted.Count > 0);
            Fresh.Steps(60);
            // After a post the dialog was closed with OK; after a refusal none may have come up
            // within the second.
            Assert.False(DialogService.Get().IsDialogActive());
            // The link given to the network is the page made for the picture, and the picture is
            // fetched from below it over real HTTP, to prove that the page was really filled.
            var page = System.Web.HttpUtility.ParseQueryString(new Uri(posted[0]).Query)["link"]!;
            using var web = new System.Net.Http.HttpClient();
            var picture = codec.Decode(web.GetByteArrayAsync(page + "/picture").GetAwaiter().GetResult())!;
            Assert.Equal((600, 314), (picture.Width, picture.Height));
        });
    }

    [Fact]
    public void The_next_picture_gets_a_page_of_its_own() => Computer.On(Fresh.Folder(), "Ned Next", static () =>
    {
        (Images.Codec, Graphics.Device) = (new ImageCodec(), new Still());
        Computer.SignsIn("Facebook");
        Fresh.Play("until OK\nwait 0.5\npress OK\nwait 0.5");
        Answers("post", "post=Look");
        var pages = new List<string>();
        var browser = Platform.OpenAddress;
        Platform.OpenAddress = a =>
        {
            pages.Add(System.Web.HttpUtility.ParseQueryString(new Uri(a).Query)["link"]!);
            return browser(a);
        };
        UISettings.instance!.Hide(false);
        UIShare.ShowGame(UISettings.instance!);
        Fresh.Play("until Next picture");
        // Three posts: the first picture, the next one, and that one again. A changed picture
        // needs a new page, an unchanged one keeps its page.
        foreach (var before in (string[])["wait 0.5", "press Next picture\nwait 0.5", "wait 0.5"])
            Fresh.Play($"{before}\npress Post for friends\nuntil Your picture is posted.\nwait 0.5\npress OK");
        Assert.NotEqual(pages[0], pages[1]);
        Assert.Equal(pages[1], pages[2]);
    });

    [Fact]
    public void Who_signs_in_to_invite_is_thanked_and_then_hears_who_was_invited() => Computer.On(Fresh.Folder(), "Fay First", static () =>
    {
        Answers("invite", "invite=Jo Joins");
        Fresh.Play("until Settings");
        UISettings.instance!.Hide(false);
        UIShare.ShowGame(UISettings.instance!);
        // One press is enough: signing in comes first with its thanks, and the invitation then
        // goes on by itself.
        Fresh.Play("until Next picture\nwait 0.5\npress Invite friends\nuntil Thank you!\nwait 3\npress OK\n"
            + "until Invited: 1. New: 1.");
    });

    [Fact]
    public void A_guest_finds_the_list_of_friends_and_the_way_into_it() => Computer.On(Fresh.Folder(), "Gus Guest", static () =>
    {
        PlayerProgressService.Get()!.SetCountrySelection("FI, Finland");
        UISettings.instance!.Hide(false);
        UILeaderboards.LoadAndShow(null, GameMode.PenaltySaveTurbo);
        // A guest who presses Friends is offered the sign-in instead of a list, and is led back to
        // the leaderboards after the thanks.
        Fresh.Play("until Leaderboards\nwait 0.5\npress Friends\nwait 0.5\nsee Sign in with Facebook and compare\npress SignIn\n"
            + "until Thank you!\nwait 3\npress OK\nuntil Leaderboards\nwait 1");
        Assert.True(FacebookService.IsLoggedIn());
        // He stands in the list, alone or with whoever else plays.
        Fresh.Play("until Gus\nsee +10");
    });

    [Theory]
    [InlineData(true, true)]
    [InlineData(false, false)]
    public void No_album_takes_a_picture_and_whoever_asks_is_told(bool network, bool said) => Fresh.Run(() =>
    {
        Platform.Device = new TestDevice { HasNetwork = network };
        Player.ArrivesAndIsReady();
        var answers = new List<bool>();
        for (int time = 1; time <= 2; time++)
        {
            // True means that the request was taken on, not that it worked. The answer comes in a
            // later step, which is why the count is still one behind right after the call.
            Assert.True(FacebookService.Get()!.CaptureScreenshotAndUpload("Goal", answers.Add));
            Assert.Equal(time - 1, answers.Count);
            Fresh.Steps(60);
            Assert.Equal(Enumerable.Repeat(false, time), answers);
            Assert.Equal(said, DialogService.Get().IsDialogActive());
            // Closed before the second round, so that the next check sees a new dialog and not
            // this one.
            if (said) Fresh.Play("see Facebook takes no pictures\npress OK\nwait 0.5");
        }
    });

    /// <summary>Pictures by the last part of their address.</summary>
    private sealed class Web(Dictionary<string, byte[]> pictures) : IHttp
    {
        public readonly List<string> Asked = [];

        public void Send(string method, string address, byte[]? body, IReadOnlyDictionary<string, string>? headers, double timeoutSeconds,
            Action<HttpAnswer> answer)
        {
            var name = address.Split('/')[^1];
            Asked.Add(name);
            bool there = pictures.TryGetValue(name, out var picture);
            // Answered through the main thread's queue and not within Send, as a real answer would
            // come later. A name that is not in the dictionary gives 404 and no bytes.
            MainThread.Post(() => answer(new(there ? 200 : 404, picture ?? [], new Dictionary<string, string>(), null)));
        }
    }

    [Fact]
    public void Friends_have_plain_names_and_pictures_that_are_some()
    {
        var folder = Fresh.Folder();
        string[] names = ["[ff0000]Al\nBo[-]", "Large", "None", "Late"];
        // Written before the session starts, so that it begins signed in with these friends. The
        // ids run from 0 to 3, and each picture's address ends with its id.
        SafeFile.Write(Path.Combine(folder, "account.json"), JsonSerializer.Serialize(new
        {
            secret = "s",
            accounts = new { Facebook = new { socialId = "me", name = "Me" } },
            friends = new
            {
                data = names.Select(static (n, i) => new
                {
                    id = $"{i}",
                    first_name = n,
                    last_name = "",
                    picture = new { data = new { url = $"https://a.example/{i}" } },
                }),
            },
        }));
        Fresh.Run(() =>
        {
            Images.Codec = new ImageCodec();
            var png = Images.Codec.EncodePng(new Texture(64, 64));
            // Friend 0 has a good picture, 1 has one with a mebibyte of extra bytes behind it, 2
            // has bytes that are no picture, and 3 has nothing yet.
            var pictures = new Dictionary<string, byte[]> { ["0"] = png, ["1"] = [.. png, .. new byte[1 << 20]], ["2"] = [1, 2, 3] };
            var web = new Web(pictures);
            Deployment.Json["ServerAddress"] = FakeServer.Address;
            (Platform.Device, Platform.Http) = (new TestDevice(), web);
            Player.ArrivesAndIsReady();
            var network = FacebookService.Get()!;
            // Brackets and line breaks would act as markup in a label. They become single spaces,
            // with none left at the ends.
            Assert.Equal("ff0000 Al Bo -", network.GetCachedFriendNames()["0"]);
            Assert.Equal("1000", Seen());
            pictures["3"] = png;
            web.Asked.Clear();
            // Not with every line that is drawn, and not never.
            Assert.Equal("1000", Seen());
            // One-letter names are the friends' pictures; other requests may go through the same
            // Web and do not count.
            Assert.DoesNotContain(web.Asked, static a => a.Length == 1);
            // After a minute the failed ones may be asked for again: 3 is there by now, while 1
            // and 2 are still refused.
            Fresh.Steps(61 * 60);
            Assert.Equal("1001", Seen());

            // Asks for the four pictures and gives one letter for each, 1 for a picture and 0 for
            // null, so "1000" means that just the first came.
            string Seen()
            {
                var seen = new char[4];
                for (int i = 0; i < 4; i++)
                {
                    // A copy for this turn: the callbacks run later, and would otherwise share the
                    // loop's counter and write to the wrong place.
                    int friend = i;
                    network.GetPic(Util.ToString(friend), p => seen[friend] = p is null ? '0' : '1');
                }
                Fresh.StepUntil(() => !seen.Contains('\0'));
                return new string(seen);
            }
        }, folder);
    }

    /// <summary>The same grey, whatever is drawn.</summary>
    private sealed class Still : IGraphicsDevice
    {
        public int DrawCalls => 0;
        public int Triangles => 0;
        public Texture Render(Camera camera, int width, int height) => new(width, height);
        /// <summary>
        /// Without a region the capture has the size of the whole canvas.
        /// </summary>
        public Texture Capture(Rect? region = null, bool anew = false) => new((int)(region?.Width ?? 1280), (int)(region?.Height ?? 720));
    }
}
