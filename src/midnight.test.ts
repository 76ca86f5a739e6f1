/*
 * Checks that a tap around midnight never takes more gold than the button showed at that moment.
 * For each tap time one game goes through all cases in turn: back to the main screen, on to
 * shortly before midnight, and into the view while answers are still quick. Then the answers are
 * slowed down, the price is read, the button is tapped, and the gold spent is compared.
 */
import { expect, test } from 'vitest';
import { held, pay } from '../server/core/goods';
import { timeAt } from '../test/days';
import { play } from '../test/game';
import { some } from '../test/goods';
import { Hasty } from '../test/hasty';
import { QianDaoPanel } from './activity/welfare/QianDaoPanel';
import { Welfare2 } from './activity/welfare/Welfare2';
import { WelfareData } from './activity/welfare/WelfareData';
import { Items } from './config/items';
import { SCENE_ID_MAIN, UI_ID_RECRUIT, UI_ID_WELFARE, UI_ID_YAOYUAN } from './core/constants';
import type { Component } from './engine/component';
import { YaoyuanModule } from './modes/garden/YaoyuanModule';
import { Alert } from './widgets/dialogs/Alert';
import { BuyTimesPanel } from './widgets/dialogs/BuyTimesPanel';

/**
 * Each case opens a view with a button whose price may change at midnight. It returns the button, and a function that
 * reads the price.
 */
const nights: Record<string, (hand: Hasty) => Promise<[part: Component, names: () => unknown]>> = {
  async 'recovering all missed rewards'({ game }) {
    await game.open(UI_ID_WELFARE, 3);
    const { allPaidBtn } = game.find(Welfare2);
    return [allPaidBtn, () => allPaidBtn.text];
  },
  async 'ten draws on the last cheap day'(hand) {
    const { game } = hand;
    await hand.give('[gold:-1:100000]');
    // Takes away every token the player holds, so that tokens can't pay for the draws in place of
    // gold.
    pay(game.player, some({ highToken: held(game.player, 'item', Items.highToken) }));
    game.player.world.sendTold();
    await game.open(UI_ID_RECRUIT);
    await game.pass(500);
    await game.tap('招募十次');
    return [Alert.instance.sureBtn, () => Alert.instance.txt.text];
  },
  async 'signing today'({ game }) {
    await game.open(UI_ID_WELFARE, 1);
    // Days count from 1 and cells from 0. The price is always read as 0, so signing must cost
    // nothing.
    return [game.find(QianDaoPanel).list.cells[WelfareData.instance.signDay - 1], () => 0];
  },
  async 'buying attempts'({ game }) {
    await game.open(UI_ID_YAOYUAN);
    await game.pass(500);
    const { buyBtn: more } = game.find(YaoyuanModule);
    await game.tap(more);
    const { buyBtn, countLb1 } = BuyTimesPanel.instance;
    // One purchase is made before the dialog is opened again, so the price on show already depends
    // on what was bought on the old day.
    await game.tap(buyBtn);
    await game.tap(more);
    return [buyBtn, () => countLb1.count.text];
  },
};

// The wait also sets the earliest tap. With 2000 it comes 500 ms before midnight, and its answer
// belongs to the new day; with 0 it comes at midnight itself.
test.each([0, 85, 300, 2000])(
  'at midnight no button costs more than it shows, with answers after %d ms',
  async (wait) => {
    // The player taps just before the day changes, right after it, and when everything is updated.
    for (const after of [-wait / 4, 350, 10_000]) {
      const game = await play({ account: 'veteran' });
      for (const [name, prepare] of Object.entries(nights)) {
        game.device.delay = 0;
        await game.open(SCENE_ID_MAIN);
        await game.awayUntil('23:59:20');
        const hand = new Hasty(game, wait);
        const [part, names] = await prepare(hand);
        // If the button weren't on the screen, the tap might cost nothing and the case would pass
        // without having checked anything.
        expect(game.placeOf(part), name).toBeDefined();
        hand.slow();
        await game.pass(timeAt('24:00') - Date.now() + after);
        // Takes the first number in the text, and must do so before the tap changes it. A text
        // without a number gives 0, so nothing may be paid then.
        const named = Number(/\d+/.exec(String(names())));
        const paid = await hand.gold(async () => {
          await hand.tap(part);
          // Long enough for the slowest answer of 2000 ms to be counted in the gold spent.
          await hand.rest(3000);
        });
        // The first attempts of the new day may cost less than those of yesterday.
        expect(paid, name).toBeLessThanOrEqual(named);
      }
    }
  },
);
