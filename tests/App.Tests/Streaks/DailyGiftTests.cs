using Pelmora.Design;

namespace Pelmora.Tests.Streaks;

public class DailyGiftTests
{
    [Fact]
    public void A_gift_comes_when_the_time_is_over_and_the_balance_counts_up_once_it_is_opened()
    {
        using var run = new DashboardRun();
        var balance = new Label(Looks.Body);
        SceneObject place = new("Place"), middle = new("Middle"), waiting = new("Waiting") { Active = false };
        var open = new SceneObject("Icon - Reward") { Components = [new Button()] };
        var window = new SceneObject("Window")
        {
            Active = false,
            Children = [new("Gift") { Children = [new("Texts") { Children = [new("amount") { Components = [new Label(Looks.Body)] }] }, open] }],
        };
        var gifts = new DailyGiftManager
        {
            startDay = 14, endDay = 25, rewardWindow = window, dailyGiftCointainer = place, loadScreen = waiting, NumPoints = balance,
            coinAnimation = new() { objectTemplate = new(() => new("Coin")), target = middle, startPosition = middle },
            dailyGiftButtonActiveTemplate = new(() => Button((button, label) => new DailyGiftActiveButton { button = button, currentDay = label })),
            dailyGiftButtonInactiveTemplate = new(() => Button((button, label) => new DailyGiftInactiveButton { button = button, timeRemainingText = label })),
        };
        Scenes.Active.Add(new("Gifts") { Components = [gifts, gifts.coinAnimation], Children = [place, middle, waiting, window, new("Balance") { Components = [balance] }] });

        (gifts.active, gifts.IsDailyGiftEnabled, gifts.NextDailyGiftAvailableAt) = (true, true, DashboardRun.In(2));
        gifts.CheckForGift();
        run.App.Until(() => run.Texts(place) is [['0', '1', ':', '5', '9', ..]]);
        gifts.DailyGiftReward = 100;
        run.App.Frame(2 * 3600);
        gifts.IsDailyGiftAvailable = true;
        run.App.Until(() => Scenes.Find<DailyGiftActiveButton>() is not null);

        Scenes.Find<DailyGiftActiveButton>()!.button.Clicked.Raise();
        Assert.Equal((true, "100"), (window.Active, run.Texts(window)[0]));
        run.Rewards["tovraPoints"] = 150;
        gifts.NotifyRewardDailyGiftReward = 100;
        open.Get<Button>()!.Clicked.Raise();
        run.App.Until(() => balance.Text == "150", frame: 1 / 60.0);
        Assert.False(waiting.Active);
    }

    static SceneObject Button(Func<Button, Label, Component> logic)
    {
        var (button, label) = (new Button(), new Label(Looks.Body));
        return new("Button") { Components = [button, logic(button, label)], Children = [new("Text") { Components = [label] }] };
    }
}
