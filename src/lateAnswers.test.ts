/*
 * Checks that taps made before the server has answered neither act twice, nor cost more than was
 * shown, nor undo a choice. Each case prepares its scene without delay, calls `hand.slow()`, taps
 * quickly, waits for the answers with `hand.rest()` and returns an outcome, which is compared with
 * `comes`. The cases run in order in one game with one player, so what they spend or change stays
 * for the later ones. Two more tests cover the raising of formations and fights against bosses.
 */
import { expect, test } from 'vitest';
import { held } from '../server/core/goods';
import { adventureFeature } from '../server/modes/adventure';
import { addHero, lineUp } from '../server/player/heroes';
import { play } from '../test/game';
import { some } from '../test/goods';
import { Hasty } from '../test/hasty';
import { HuoDongData } from './activity/chance/HuoDongData';
import { ActivityData } from './activity/hub/ActivityData';
import { TargetOfficePanel } from './activity/targets/TargetOfficePanel';
import { PickedSale } from './activity/timed/PickedSale';
import { WelfareData } from './activity/welfare/WelfareData';
import { WarPanel } from './battle/hud/WarPanel';
import { WarResult } from './battle/results/WarResult';
import { Halls } from './config/halls';
import { Items } from './config/items';
import { sendLine } from './console/ConsoleEvents';
import {
  SCENE_ID_COUNTRY,
  SCENE_ID_MAIN,
  UI_ID_ARENA,
  UI_ID_BOAT,
  UI_ID_FORMATION,
  UI_ID_FRISTZHD,
  UI_ID_HUODONG,
  UI_ID_LIANLU,
  UI_ID_SHENBING,
  UI_ID_TARGET,
  UI_ID_TIMEHUODONG,
  UI_ID_WELFARE,
  UI_ID_YAOYUAN,
  UI_ID_YEWAI,
} from './core/constants';
import { MvcEventDispatcher } from './core/mvc/events';
import { HongDianData } from './core/redDots/HongDianData';
import { SceneManager } from './core/ui/SceneManager';
import { CountryEvent1Panel, CountryEventNumRender } from './country/CountryEvent1Panel';
import { CountryEventRender } from './country/CountryEventRender';
import { CountryPanel1 } from './country/CountryPanel1';
import { CountryWork1Panel } from './country/CountryWork1Panel';
import { FristZhdData } from './crossserver/peak/FristZhdData';
import { FristZhdPanel1 } from './crossserver/peak/FristZhdPanel1';
import { FristZhdRolePanel } from './crossserver/peak/FristZhdRolePanel';
import { FristZhdXzPanel } from './crossserver/peak/FristZhdXzPanel';
import { Button } from './engine/button';
import { LianLuFJPanel } from './growth/forge/LianLuFJPanel';
import { ShenBingModule } from './growth/weapons/ShenBingModule';
import { MainScenePanel } from './mainscene/MainScenePanel';
import { MaoXianData } from './modes/adventure/MaoXianData';
import { MaoXianPanel } from './modes/adventure/MaoXianPanel';
import { Kinds } from './modes/adventure/rules';
import { BoatDrawPanel } from './modes/boats/BoatDrawPanel';
import { BoatEvent } from './modes/boats/BoatEvents';
import { ChapterRender } from './modes/expedition/ChapterRender';
import { CopyData } from './modes/expedition/CopyData';
import { LENGTH } from './modes/expedition/rules';
import { YaoyuanModule } from './modes/garden/YaoyuanModule';
import { DestinySelect } from './modes/wilds/destiny/DestinySelect';
import { YeiwaiDestinyPanel } from './modes/wilds/destiny/YeiwaiDestinyPanel';
import { Yewai1Panel } from './modes/wilds/mines/Yewai1Panel';
import { YewaiDrawPanel } from './modes/wilds/mines/YewaiDrawPanel';
import { YewaiPanel } from './modes/wilds/mines/YewaiPanel';
import { YewaiData } from './modes/wilds/YewaiData';
import { YewaiEvent } from './modes/wilds/YewaiEvents';
import { FormationData } from './player/lineUp/FormationData';
import { FormationtactRender } from './player/lineUp/FormationModulPanel';
import { FormationtacticalPanel } from './player/lineUp/FormationtacticalPanel';
import { RoleData } from './player/RoleData';
import { Alert } from './widgets/dialogs/Alert';
import { BuyTimesPanel } from './widgets/dialogs/BuyTimesPanel';
import { GoldAlertPanel } from './widgets/dialogs/GoldAlertPanel';
import { SaleRow } from './widgets/events/SaleRow';
import { PictureTab } from './widgets/PictureTab';
import { TabRender } from './widgets/TabRender';
import { visit } from './widgets/visit';

const IDLE_HERO = 1002;
/** A tap here closes any popup. */
const BESIDE = { x: 320, y: 30 };

/**
 * `does` plays the case and resolves to its outcome, and `comes` is the outcome that is right.
 * Outcomes range from a number to nested lists, so both are `unknown` and are compared by value.
 */
interface Case {
  does(hand: Hasty): Promise<unknown>;
  comes: unknown;
}

/**
 * Takes the reward in a popup right after the client has asked for the feature's state again. Returns how many such
 * popups open again, and all messages.
 */
async function takeOnce(hand: Hasty, Popup: typeof BoatDrawPanel | typeof YewaiDrawPanel, look: () => void) {
  // The first `look` runs without delay and brings up the popup. The second is sent over the slow
  // connection, so its answer can arrive around the claim, when the old state might open the popup
  // again. A right outcome therefore begins with 0 popups.
  const { game } = hand;
  await game.pass(500);
  look();
  await game.pass(1500);
  const { btn1 } = game.find<BoatDrawPanel | YewaiDrawPanel>(Popup);
  hand.slow();
  look();
  await hand.tap(btn1);
  await hand.rest();
  return [game.findAll<BoatDrawPanel | YewaiDrawPanel>(Popup).length, game.toasts()];
}

const cases: Record<string, Case> = {
  'two quick taps on a chosen die: one die and one move': {
    async does(hand) {
      const { game } = hand;
      await hand.wilds('命途');
      await hand.give('[item:11901:5]');
      // This counts the dice on the server at the moment of the call, so it can be called before
      // and after. The moves are read from the client's data, and both must change by exactly 1.
      const dice = () => held(game.player, 'item', Items.die + 1);
      const [before, moves] = [dice(), YewaiData.instance.destinyTimes];
      const { chooseBtn } = game.find(YeiwaiDestinyPanel);
      await game.tap(chooseBtn);
      const { disc0 } = game.find(DestinySelect);
      hand.slow();
      // The second tap on `chooseBtn` can open the choice again while the first die is still under
      // way, and the last tap then tries to use another one.
      await hand.tap(disc0, chooseBtn, disc0);
      await hand.rest(2000);
      return [before - dice(), YewaiData.instance.destinyTimes - moves];
    },
    comes: [1, 1],
  },
  'a second card after the first was closed: costs nothing without a question': {
    async does(hand) {
      const { game } = hand;
      await hand.wilds('采矿');
      const way = game.find(Yewai1Panel).lookBtn;
      await game.tap(way);
      await game.pass(500);
      const { p0, p1 } = game.find(YewaiPanel);
      hand.slow();
      // `hand.gold` returns how much gold was spent while the function ran.
      return hand.gold(async () => {
        // The first card is tapped, the popup is closed by a tap beside it, and `way` opens it
        // again. Then the second card is tapped, which must not cost gold without asking.
        await hand.tap(p0, BESIDE, way);
        await game.pass(500);
        await hand.tap(p1);
        await hand.rest();
      });
    },
    comes: 0,
  },
  'a second job before the first has begun: costs nothing without a question': {
    async does(hand) {
      const { game } = hand;
      await game.open(SCENE_ID_COUNTRY);
      await game.pass(1000);
      const { render0, render1 } = game.find(CountryPanel1);
      await game.tap(render0);
      const { btn } = game.find(CountryWork1Panel);
      hand.slow();
      return hand.gold(async () => {
        // The first tap on `btn` starts a job, `render1` picks the second one, and the next tap
        // tries to start that too.
        await hand.tap(btn, render1, btn);
        await hand.rest();
        // A question about gold may be open now, and that is fine. Hiding it leaves it unanswered,
        // so gold spent here was spent without consent.
        Alert.instance.hide();
      });
    },
    comes: 0,
  },
  'three levels of the garden in a row: each costs the price that was shown': {
    async does(hand) {
      const { game } = hand;
      await hand.give('[gold:-1:100000]');
      await game.open(UI_ID_YAOYUAN);
      await game.pass(500);
      const { pic } = game.find(YaoyuanModule);
      const { sureBtn, costLb } = GoldAlertPanel.instance;
      await game.tap(pic);
      hand.slow();
      // Sums the prices that the player has agreed to, to be compared with the gold really spent.
      let agreed = 0;
      const paid = await hand.gold(async () => {
        for (let k = 0; k < 3; k++) {
          // The price is read before the tap, since the label may change with it. If the text has
          // no number, the result is NaN, and the comparison at the end fails once it is added.
          const price = Number(/\d+/.exec(costLb.text)?.[0]);
          const isAsked = GoldAlertPanel.instance.parent;
          await hand.tap(sureBtn);
          // A price counts as agreed to if the question was open before the tap and closed by it.
          // If it was never open, the tap hit nothing that could cost gold.
          if (isAsked && !GoldAlertPanel.instance.parent) agreed += price;
          // Opens the question for the next level, possibly before the last answer has come, when
          // the client may still know the old price.
          await hand.tap(pic);
        }
        await hand.rest();
        GoldAlertPanel.instance.hide();
      });
      // The first value proves that something was bought at all. Without it, three taps that do
      // nothing would pass with 0 - 0.
      return [paid > 0, paid - agreed];
    },
    comes: [true, 0],
  },
  'three purchases of attempts in a row: each costs the price that was shown': {
    async does(hand) {
      const { game } = hand;
      await game.open(UI_ID_YAOYUAN);
      await game.pass(500);
      const { buyBtn } = game.find(YaoyuanModule);
      const shop = BuyTimesPanel.instance;
      await game.tap(buyBtn);
      hand.slow();
      let agreed = 0;
      const paid = await hand.gold(async () => {
        for (let k = 0; k < 3; k++) {
          // As with the garden's levels, the price is noted before the tap and counted if the tap
          // closes the shop. Agreed prices of 20 and 30 would have to match 50 gold spent.
          const price = Number(shop.countLb1.count.text);
          const isAsked = shop.parent;
          await hand.tap(shop.buyBtn);
          if (isAsked && !shop.parent) agreed += price;
          await hand.tap(buyBtn);
        }
        await hand.rest();
        shop.hide();
      });
      return [paid > 0, paid - agreed];
    },
    comes: [true, 0],
  },
  'four quick taps on the furnace: no refusal is shown': {
    async does(hand) {
      const { game } = hand;
      // The heroes are added on the server, and `sendTold` passes them on to the client before the
      // window opens, so there is something to melt.
      for (let k = 0; k < 20; k++) addHero(game.player, IDLE_HERO);
      game.player.world.sendTold();
      await game.open(UI_ID_LIANLU, 1);
      await game.pass(500);
      const { meltBtn } = game.find(LianLuFJPanel);
      hand.slow();
      await hand.tap(meltBtn, meltBtn, meltBtn, meltBtn);
      await hand.rest();
      // Messages that begin with 获得 or 分解成功 report success and are dropped. What remains would be
      // a refusal.
      return game.toasts().filter((text) => !/^(?:获得|分解成功)/.test(text));
    },
    comes: [],
  },
  'another answer tapped while the first one is judged: the first one counts': {
    async does(hand) {
      const { game } = hand;
      await game.open(SCENE_ID_COUNTRY);
      await game.pass(1000);
      sendLine('happen|7');
      // The notice may cover the new happening at first.
      await game.pass(6000);
      // An earlier happening of the same kind may be in the list, so the last one is taken.
      await game.tap(game.findAll(CountryEventRender).findLast(({ data }) => data.eventId === 7)!);
      // The case relies on the order of the answers to happening 7: the wrong one first, the right
      // one second.
      const [wrong, right] = game.findAll(CountryEventNumRender);
      await game.tap(right);
      hand.slow();
      // The right answer is confirmed with `btn`, and the wrong one is tapped before the verdict
      // can arrive.
      await hand.tap(game.find(CountryEvent1Panel).btn, wrong);
      // Looks for the mark every 100 ms, for up to 5 seconds. It is then read before the long
      // rest, so later changes to the popup don't matter.
      for (let waited = 0; !right.data.mark && waited < 5000; waited += 100) await game.pass(100);
      const { mark } = right.data;
      await hand.rest(3000);
      return mark;
    },
    comes: 'right',
  },
  'a page left before the search for a match has begun: the search is cancelled': {
    async does(hand) {
      const { game } = hand;
      await game.open(UI_ID_FRISTZHD, 0);
      await game.pass(600);
      const { searchBtn } = game.find(FristZhdPanel1);
      const away = game.findAll(TabRender).find(({ btn }) => btn.text === '排行')!;
      // This makes the search last long enough to be called off over the slow connection.
      const { world } = game.player;
      const { random } = world;
      // The generator belongs to the world that all cases share, so it is put back below.
      Object.assign(world, { random: () => 0.99 });
      hand.slow();
      await hand.tap(searchBtn);
      // One tap may not be enough to leave the page, so it is repeated until the page is gone.
      while (game.findAll(FristZhdPanel1).length) await hand.tap(away);
      // The wait is long enough for a search that was not cancelled to find a match and open its
      // panel, which the count would then show.
      await hand.rest(8000);
      Object.assign(world, { random });
      return game.findAll(FristZhdXzPanel).length;
    },
    comes: 0,
  },
  'two quick taps on a missed reward: only this reward is claimed': {
    async does(hand) {
      const { game } = hand;
      await game.open(UI_ID_WELFARE, 3);
      await game.pass(500);
      const left = () => WelfareData.instance.canBackReward.length;
      const before = left();
      // The place is kept, not the button. If the list moves up after the first claim, the second
      // tap lands on whatever is there by then.
      const at = game.placeOf(game.findAll(Button).find(({ text }) => text === '免费')!)!;
      hand.slow();
      await hand.tap(at, at);
      await hand.rest();
      return before - left();
    },
    comes: 1,
  },
  'an offer that was chosen before another event ends: stays chosen': {
    async does(hand) {
      const { game } = hand;
      sendLine(`event|${Halls.discounts}+${Halls.eggDays}`);
      await game.pass(300);
      await game.open(UI_ID_TIMEHUODONG, 2);
      await game.pass(300);
      const { offerTabs, offerName } = game.find(PickedSale);
      await game.tap(offerTabs.cells[1]);
      const picked = offerName.text;
      const tabs = game.findAll(PictureTab).length;
      // An end in the distant past finishes the event on the client, and the change of `update`
      // makes the window notice it.
      ActivityData.instance.actList[Halls.eggDays]!.endTime = 1;
      HongDianData.instance.update++;
      await game.pass(500);
      // One tab must be gone. The second value proves that the picked offer isn't the first one,
      // because otherwise a fall back to the first would go unnoticed.
      return [
        game.findAll(PictureTab).length - tabs,
        picked === offerTabs.cells[0].data.txt,
        offerName.text === picked,
      ];
    },
    comes: [-1, false, true],
  },
  'three quick taps on the pay of an office: no promotion': {
    async does(hand) {
      const { game } = hand;
      await hand.give('[gongxun:-1:100000]');
      await game.open(UI_ID_TARGET);
      await game.tap('官职');
      // Once the pay is taken, the button at this place may offer something else, so the taps go
      // to the place and not to the button.
      const at = game.placeOf(game.find(TargetOfficePanel).btn)!;
      const { officialId } = RoleData.instance;
      hand.slow();
      await hand.tap(at, at, at);
      await hand.rest();
      return RoleData.instance.officialId - officialId;
    },
    comes: 0,
  },
  'three quick taps on a pack: only this pack is bought': {
    async does(hand) {
      const { game } = hand;
      sendLine(`event|${Halls.growth}`);
      await hand.give('[gold:-1:100000]');
      await game.open(UI_ID_HUODONG, 5);
      await game.pass(500);
      const row = game.findAll(SaleRow).find(({ btn }) => btn.icon === 'gold_png')!;
      // `parseInt` reads the digits at the start and ignores what follows, so `300 x` gives 300.
      const price = Number.parseInt(row.btn.text, 10);
      // A bought pack may move or change its row, so the later taps could hit another one. Spent
      // gold minus one price must be 0.
      const at = game.placeOf(row.btn)!;
      hand.slow();
      return (await hand.gold(() => hand.tap(at, at, at).then(() => hand.rest()))) - price;
    },
    comes: 0,
  },
  'a formation chosen before the list has loaded: stays chosen, and is raised': {
    async does(hand) {
      const { game } = hand;
      await hand.give(some({ formationPage: 5000 }));
      await game.open(UI_ID_FORMATION, 0);
      // `map` copies the levels into a new list, so `before` keeps the old numbers when the
      // formations rise.
      const levels = () => FormationData.instance.list0.map(({ level }) => level);
      const before = levels();
      hand.slow();
      await game.tap('阵法');
      await game.pass(200);
      const { curId } = FormationData.instance;
      // An ID below `curId` makes sure that the choice differs from the current formation.
      // `placeOf` leaves out cells that can't be tapped.
      const other = game.findAll(FormationtactRender).findLast((cell) => cell.data.id < curId && game.placeOf(cell))!;
      await hand.tap(other);
      await hand.rest();
      await hand.tap(game.find(FormationtacticalPanel).btn);
      await hand.rest();
      // Yields one entry for each formation that rose, true if it is the chosen one. Its ID is
      // taken as the place in the list plus 1. A single true means that no other formation rose.
      return levels().flatMap((level, k) => (level > before[k] ? [k + 1 === other.data.id] : []));
    },
    comes: [true],
  },
  'a hero removed before the roster has loaded: stays removed': {
    async does(hand) {
      const { game } = hand;
      await game.open(UI_ID_FRISTZHD, 0);
      await game.pass(600);
      const { heroesBtn } = game.find(FristZhdPanel1);
      await game.tap(heroesBtn);
      const pool = game.find(FristZhdRolePanel);
      await game.pass(300);
      // The pool is closed and opened again over the slow connection, so a hero can be removed
      // before the new roster arrives.
      pool.hide();
      await game.pass(500);
      hand.slow();
      await hand.tap(heroesBtn);
      const at = pool.chosen.cells[0];
      // Stops as soon as fewer than 10 heroes are left, or after 20 taps. Going on would remove
      // more than the one hero.
      for (let tries = 0; tries < 20 && FristZhdData.instance.getRoleIds().length === 10; tries++) await hand.tap(at);
      await hand.rest();
      pool.hide();
      return FristZhdData.instance.getRoleIds().length;
    },
    comes: 9,
  },
  'a chapter chosen before the expedition has loaded: the podium is that of the selected chapter': {
    async does(hand) {
      const { game } = hand;
      // The first visit fills the client's data. The second one, over the slow connection, can
      // thus show chapters before the new answer has come.
      await game.open(UI_ID_ARENA, 2);
      await game.open(SCENE_ID_MAIN);
      hand.slow();
      visit(`1,${UI_ID_ARENA},2`);
      await game.pass(700);
      // Takes the chapter before the selected one, so the tap changes the choice.
      const chapter = game.findAll(ChapterRender).find(({ data }) => data.idx === ChapterRender.SELECT_IDX - 1)!;
      await game.tap(chapter);
      await hand.rest(2000);
      const [first] = CopyData.instance.gloryRanks;
      // Rounding up turns a stage into its chapter: stages `LENGTH + 1` to `2 * LENGTH` give 2.
      // `SELECT_IDX` is read after the answers have come, so this compares the podium with the
      // final choice.
      return Math.ceil(first.stageId / LENGTH) - ChapterRender.SELECT_IDX;
    },
    comes: 0,
  },
  'a boat unloaded while the river loads again: its reward is offered once': {
    async does(hand) {
      const { game } = hand;
      await game.open(UI_ID_BOAT);
      sendLine('boat|14');
      // Asks the server for the state of the river again, as `takeOnce` needs it twice.
      const look = () => MvcEventDispatcher.dispatch(UI_ID_BOAT, new BoatEvent());
      return takeOnce(hand, BoatDrawPanel, look);
    },
    comes: [0, ['获得 箭矢 x1200', '获得 红鲤 x17']],
  },
  'a mine emptied while it loads again: its reward is offered once': {
    async does(hand) {
      await hand.wilds('采矿');
      sendLine('mine|14');
      const look = () => MvcEventDispatcher.dispatch(UI_ID_YEWAI, new YewaiEvent({ opens: true }));
      return takeOnce(hand, YewaiDrawPanel, look);
    },
    comes: [0, []],
  },
  'a weapon chosen before the list has loaded: stays chosen': {
    async does(hand) {
      const { game } = hand;
      // The window is opened once without delay and left, so on the second visit it has cells to
      // tap before the new list arrives.
      await game.open(UI_ID_SHENBING);
      await game.open(SCENE_ID_MAIN);
      hand.slow();
      visit(`1,${UI_ID_SHENBING},0`);
      await game.pass(400);
      const { equip, nameLb } = game.find(ShenBingModule);
      await game.tap(equip.cells[2]);
      await hand.rest();
      return nameLb.text === equip.cells[2].data.name;
    },
    comes: true,
  },
  'a hero dragged three times in a row: stands where the server has him': {
    async does(hand) {
      const { game } = hand;
      await game.open(UI_ID_FORMATION, 0);
      await game.pass(500);
      hand.slow();
      // Each drag starts where the one before it ended, so the same hero goes from 1 to 2, to 3
      // and back to 1 without waiting for answers.
      const places = ['dragUnit1', 'dragUnit2', 'dragUnit3', 'dragUnit1'];
      for (let k = 1; k < places.length; k++) await game.drag(places[k - 1], places[k], 60);
      await hand.rest(2000);
      const own = RoleData.instance.heroList.filter(({ teamPos }) => teamPos).map(({ id, teamPos }) => [teamPos, id]);
      // Keeps the client's pairs of place and hero that the server doesn't have. An empty list
      // means that they agree.
      return own.filter(([pos, id]) => !lineUp(game.player).some((one) => one.teamPos === pos && one.id === id));
    },
    comes: [],
  },
  'a golden chest found while another question is open: its question takes the place of the other': {
    async does(hand) {
      const { game } = hand;
      adventureFeature.console!.floor(game.player, '3');
      await hand.wilds('探险');
      const panel = game.find(MaoXianPanel);
      // Any existing cell of the map will do. It becomes a golden chest on the client alone, which
      // is enough to bring up the question.
      const [chest] = Object.values(MaoXianData.instance.mapInfo).filter((cell) => cell !== undefined);
      Object.assign(chest, { eventType: Kinds.goldBox });
      hand.slow();
      await game.tap(panel.backBtn);
      // Both questions use the one shared `Alert`, so the text is noted here to tell later whether
      // it was replaced.
      const { txt, sureBtn } = Alert.instance;
      const question = txt.text;
      // This is what happens at the end of the walk to the chest.
      (panel as unknown as { deal(cell: object): void }).deal(chest);
      await game.pass(500);
      const isSame = txt.text === question;
      // This must answer the question about the chest. If it still agreed to going back, the floor
      // below would no longer be the third.
      await game.tap(sureBtn);
      await hand.rest(2000);
      return [isSame, panel.floor.text, !!Alert.instance.parent];
    },
    comes: [false, '第3层', false],
  },
  'all eggs, agreed to after midnight: none is broken, and the player is told so': {
    async does(hand) {
      const { game } = hand;
      sendLine(`event|${Halls.eggDays}`);
      await game.pass(300);
      await game.open(UI_ID_TIMEHUODONG, 8);
      await game.pass(300);
      await game.tap('免费砸蛋');
      await game.pass(1500);
      await game.tap('全部砸开');
      hand.slow();
      // The question is open since before midnight. The rest of 15 seconds carries the clock from
      // 23:59:50 to 00:00:05 of the next day.
      await game.awayUntil('23:59:50');
      await hand.rest(15_000);
      // Reads off the messages so far, so that the list returned below holds those that follow the
      // agreement.
      game.toasts();
      await game.tap(Alert.instance.sureBtn);
      await hand.rest();
      return [HuoDongData.instance.getNum(), game.toasts()];
    },
    comes: [0, ['情况已有变化，请重新确认。']],
  },
};

// The waits range from an immediate answer to one that takes longer than most pauses between the
// taps, so answers fall at different points of each case.
test.each([0, 85, 300, 2000])('quick taps do each thing only once, with answers after %d ms', async (wait) => {
  const game = await play({ account: 'veteran' });
  const outcomes: Record<string, unknown> = {};
  for (const [name, { does }] of Object.entries(cases)) {
    // The case before has slowed the connection, so each one starts without delay and from the
    // main scene.
    game.device.delay = 0;
    await game.open(SCENE_ID_MAIN);
    // An error becomes the outcome of its case as text. The other cases still run, and the
    // comparison at the end names all that went wrong.
    outcomes[name] = await does(new Hasty(game, wait)).catch(String);
  }
  expect(outcomes).toEqual(Object.fromEntries(Object.entries(cases).map(([name, { comes }]) => [name, comes])));
});

test('quick taps on the button of a formation raise it with nearly every tap', async () => {
  const game = await play({ account: 'veteran' });
  const hand = new Hasty(game, 85);
  await hand.give(some({ formationPage: 100000 }));
  await game.open(UI_ID_FORMATION, 1);
  await game.tap(game.findAll(FormationtactRender).findLast((cell) => cell.data.id < 8 && game.placeOf(cell))!);
  const { btn } = game.find(FormationtacticalPanel);
  // Adds up all levels, so it counts successful taps whichever formation they raise.
  const level = () => FormationData.instance.list0.reduce((sum, one) => sum + one.level, 0);
  const before = level();
  hand.slow();
  for (let k = 0; k < 9; k++) await hand.tap(btn);
  await hand.rest();
  // Of nine taps, two may be lost while an answer is on its way.
  expect(level() - before).toBeGreaterThanOrEqual(7);
});

test.each([0, 85, 300, 2000])(
  'a boss challenged between automatic fights counts once, with answers after %d ms',
  async (wait) => {
    const game = await play({ account: 'veteran', prepare: (player) => Object.assign(player, { dungeonId: 410 }) });
    const role = RoleData.instance;
    const isBusy = () => SceneManager.instance.isFighting || game.findAll(WarResult).length > 0;
    const { autoBtn, fireBtn } = game.find(MainScenePanel);
    // Half of the wait goes to the delay, and the loop below doubles it again for the way there
    // and back.
    game.device.delay = wait / 2;
    for (let moment = 0; moment < 4; moment++) {
      if (!role.autoFight) await game.tap(autoBtn);
      // The boss is challenged after 1500, 1830, 2160 and 2490 ms, so the tap meets the automatic
      // fights at different moments.
      await game.pass(1500 + 330 * moment);
      const at = game.placeOf(fireBtn);
      if (at) await game.tap(at);
      // Without this, new automatic fights would keep the loop below busy.
      RoleData.instance.autoFight = false;
      // Goes on while a fight or its result is shown, and at least for one round trip: with a
      // delay of 1000 that is four steps of 500 ms. The limit of 200 steps ends it after 100
      // seconds of game time.
      for (let waited = 0; waited < 200 && (isBusy() || game.device.delay * 2 > waited * 500); waited++) {
        await game.pass(500);
        for (const { passBtn } of game.findAll(WarPanel)) if (game.placeOf(passBtn)) await game.tap(passBtn);
      }
      await game.pass(2 * wait + 1000);
      // A fight counted twice, or on one side alone, would leave the client at another stage than
      // the server. The message tells which of the four moments failed.
      expect(role.dungeonId, `${moment}`).toEqual(game.player.dungeonId);
    }
  },
);
