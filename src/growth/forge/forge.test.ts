/*
 * Plays the forge through its windows against the server's own code, and checks that what the
 * client foretells is what the player then has. `start` makes a game with grown things of each
 * kind. The tests tap or send events, let time pass where an answer must arrive, and compare the
 * server's goods, heroes and pieces from before and after. Where a test adds heroes or pieces
 * straight to the player, it restarts the game before opening the forge.
 */
import { expect, test } from 'vitest';
import { grant, held } from '../../../server/core/goods';
import type { Player } from '../../../server/core/player';
import { rows } from '../../../server/core/tables';
import { lifeStars } from '../../../server/growth/lifeStars';
import { treasures } from '../../../server/growth/treasures';
import { addHero, type Hero, heroes, heroRowOf } from '../../../server/player/heroes';
import { addPiece, equipment, type Piece, pieceRowOf } from '../../../server/player/pieces';
import { play } from '../../../test/game';
import { some } from '../../../test/goods';
import { Items } from '../../config/items';
import { UI_ID_LIANLU, UI_ID_SHENCHONG } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { UIManager } from '../../core/ui/UIManager';
import type { HeroVo } from '../../player/hero/HeroVo';
import { RoleData } from '../../player/RoleData';
import { Alert } from '../../widgets/dialogs/Alert';
import { ShowRwPanel } from '../../widgets/dialogs/ShowRwPanel';
import { ShopRow } from '../../widgets/goods/ShopRow';
import { LifeStarData } from '../lifeStars/LifeStarData';
import { ShenChongData } from '../pets/ShenChongData';
import { BaoWuData } from '../treasures/BaoWuData';
import { ExchangePage } from './ExchangePage';
import { ForgingPage } from './ForgingPage';
import { InheritPage } from './InheritPage';
import { LianLuDzaoRender1 } from './LianLuCells';
import { LianLuCHSPanel } from './LianLuCHSPanel';
import {
  LianLuChoosePanel,
  LianLuChoosePanel1,
  LianLuChooseRender,
  LianLuChooseRender1,
  LianLuChooseRender2,
} from './LianLuChoosePanel';
import { LianLuData } from './LianLuData';
import { LianLuDzaoPanel } from './LianLuDzaoPanel';
import { LianLuDzaoCchEvent, LianLuEvent } from './LianLuEvents';
import { LianLuFJPanel } from './LianLuFJPanel';
import { LianLuZHHPanel } from './LianLuZHHPanel';
import { LianLuZHHRender } from './LianLuZHHRender';
import { type LianLuReturn, meltedInto, renewedInto } from './ReturnsData';
import { type Thing, thingsOf, wordOf } from './ThingsData';
import { UpgradePage } from './UpgradePage';

const heroRows = rows<{ id: number; quality: number; awaken?: number }>('hero_list').all;
/**
 * Takes the first hero of the grade in the table, skipping number 1. From grade 6 on the hero must
 * have an `awaken` item, which the returns and the jades depend on. A grade without such a hero
 * throws here.
 */
const heroOfGrade = (grade: number): number =>
  heroRows.find(({ id, quality, awaken }) => id > 1 && quality === grade && (grade < 6 || awaken))!.id;
/**
 * `start` grants three of these, exactly what the exchange test uses up.
 */
const BLUEPRINT = 30011;

/** A game in which everything is open, with things of each kind that have grown. */
async function start(goods = '') {
  // Both are filled in by `prepare`, which runs before `play` is done.
  let hero!: Hero;
  let piece!: Piece;
  const game = await play({
    prepare(player) {
      Object.assign(player, { dungeonId: 801, level: 90 });
      // With `soarLv` at 1, melting also gives back heroes of the same kind, the case that the
      // melting test has to correct for.
      const grown = { level: 12, stages: 7, star: 1, starExp: 2, awakenLv: 11, soarLv: 1, atkLtCnt: 3, hpLtCnt: 2 };
      hero = Object.assign(addHero(player, heroOfGrade(6)), grown);
      // The returns skip the first number of `jewels` and read the others as gem levels: 2, 0, 3
      // and 1.
      const growth = { enhanceLv: 12, refiningLv: 4, startLv: 2, jewels: '0;2;0;3;1' };
      piece = Object.assign(addPiece(player, 60111), growth);
      // Extra goods are joined with a semicolon only if there are some, so the text doesn't end in
      // an empty entry.
      grant(
        player,
        `[treasure:501:1];[star:501:1];[pet:1:3];[item:${BLUEPRINT}:3];[gold:-1:5000]${goods && `;${goods}`}`,
      );
      // Stars and treasures can be raised only after the grant has put them into the player's
      // maps.
      for (const star of lifeStars(player).values()) star.lv = 7;
      for (const treasure of treasures(player).values()) Object.assign(treasure, { enhanceLv: 25, castLv: 4 });
    },
  });
  // These are the server's own objects and not copies, so tests can read from them what the server
  // changed later.
  return { game, player: game.player, hero, piece };
}

/** How much of each thing the player has. */
const amounts = (player: Player, returns: LianLuReturn[]): number[] =>
  returns.map(([kind, key]) => {
    // The numbers are the kinds of returned goods in ReturnsData, and not the kinds of things that
    // the forge takes: a hero is 3 here, but 1 there.
    if (kind === 1) return held(player, String(key));
    if (kind === 2) return held(player, 'item', Number(key));
    if (kind === 3) return [...heroes(player).values()].filter(({ heroId }) => heroId === key).length;
    if (kind === 4) return [...equipment(player).values()].filter(({ itemId }) => itemId === key).length;
    // Stars and treasures are counted in the client's data, so their numbers are right only once
    // the client has heard of the change.
    if (kind === 5) return LifeStarData.instance.getCount(Number(key));
    return BaoWuData.instance.getbaowuNum(Number(key));
  });

test('melting gives the goods that were shown before', async () => {
  const { game, player } = await start();
  await game.open(UI_ID_LIANLU, 1);
  // Kind 3, the stars, is left out because it has no rule for melting: `thingsOf` would give an
  // empty list.
  for (const kind of [1, 2, 4, 5, 6]) {
    // The list runs from low to high, so its last thing is one of the highest grade, or for
    // blueprints the one with the highest number.
    const [thing] = thingsOf(kind, 'canMelt').toReversed();
    // The forecast and the old amounts must be taken before the request, while the thing is still
    // there.
    const shown = meltedInto(kind, [thing]);
    const before = amounts(player, shown);
    const event = new LianLuEvent({ lianlutype: wordOf(kind), resolvePids: [thing.id] });
    MvcEventDispatcher.dispatch(UI_ID_LIANLU, event);
    await game.pass(300);
    // Melting a hero who has soared returns heroes of the same kind, while the hero itself is gone.
    const gone = ([shape]: LianLuReturn) => (shape === 3 ? 1 : 0);
    // If the player has one such hero and melting it returns two, the result is 1 + 2 - 1 = 2.
    const expected = shown.map((one, k) => before[k] + one[2] - gone(one));
    expect(amounts(player, shown), `${kind}`).toEqual(expected);
    // Without this, an empty forecast would pass the comparison above.
    expect(shown.length).toBeGreaterThan(0);
    // Things that lie in a stack are melted as a whole, so the number of the stack must be gone
    // too.
    expect(thingsOf(kind, 'canMelt').map(({ id }) => id)).not.toContain(thing.id);
  }
});

test('a hero or thing that is renewed stays, and gives back the goods that were shown before', async () => {
  const { game, player } = await start();
  // The names stand in the order of the kinds, so that `k + 1` is the kind. Pets and blueprints
  // can't be renewed.
  const words = ['英雄', '装备', '命星', '宝物'];
  await game.open(UI_ID_LIANLU, 2);
  const { btn, count, slot } = game.find(LianLuCHSPanel);
  for (const [k, word] of words.entries()) {
    await game.tap(word);
    const [thing] = thingsOf(k + 1, 'canRenew');
    await game.tap(slot);
    await game.tap(game.findAll(LianLuChooseRender1).find(({ data }) => data.id === thing.id)!.btn);
    // Worked out before the button is tapped, because renewing takes away the growth that it is
    // computed from.
    const shown = renewedInto(k + 1, thing);
    const [before, gold] = [amounts(player, shown), held(player, 'gold')];
    // A text that is empty or not a number counts as a price of 0.
    const price = Number(count.text) || 0;
    await game.tap(btn);
    // The question comes only for some things, so it is answered only if it is open.
    if (Alert.instance.parent) await game.tap(Alert.instance.sureBtn);
    // Index 0 is the thing itself, which `renewedInto` puts first.
    await game.pass(300);
    // The renewed thing was there before, so its number stays the same.
    expect(amounts(player, shown), word).toEqual(shown.map(([, , amount], at) => before[at] + amount - (at ? 0 : 1)));
    // Renewing a hero costs nothing.
    expect(price > 0).toEqual(k > 0);
    expect(gold - held(player, 'gold')).toEqual(price);
    expect(slot.data).toBeUndefined();
    // A renewed thing has no growth left, so it is no longer offered here.
    expect(thingsOf(k + 1, 'canRenew').map(({ id }) => id)).not.toContain(thing.id);
  }
});

test('the furnace offers idle heroes, keeps removed ones out, and asks before it melts good ones', async () => {
  const { game, player } = await start();
  // Nine idle heroes are more than enough for the eight places of the furnace.
  for (let k = 0; k < 9; k++) addHero(player, heroOfGrade(5));
  // A single point in `defLtCnt` makes the hero count as raised: the furnace doesn't offer it by
  // itself, but it can be renewed.
  const trained = Object.assign(addHero(player, heroOfGrade(5)), { defLtCnt: 1 });
  // Grade 7 is above the limit for idle heroes, so this one has to be put in by hand.
  const dear = addHero(player, heroOfGrade(7));
  await game.restart();
  await game.open(UI_ID_LIANLU, 1);
  const panel = game.find(LianLuFJPanel);
  // A function, because each tap changes the places and the tests need their present state.
  const lying = () => Array.from({ length: 8 }, (_, k) => panel[`LianLu${k as 0}`].data as Thing | undefined);
  const [first, , third, fourth] = lying();
  expect(lying().every(Boolean)).toBe(true);
  expect(lying().map((thing) => thing!.id)).not.toContain(trained.id);
  expect(thingsOf(1, 'canRenew').map(({ id }) => id)).toContain(trained.id);
  expect(LianLuData.instance.setNote()).toBe(true);
  // A tap on the third hero takes it out. The fourth moves to its place and the last place becomes
  // empty, with no other hero filling it.
  await game.tap(panel.LianLu2);
  expect(lying()[2]).toEqual(fourth);
  expect(lying()[7]).toBeUndefined();

  // A tap on a name opens the list, as a tap on an empty place does.
  await game.tap(panel.LianLu0.nameLb);
  expect(LianLuChoosePanel.instance.parent).not.toBeNull();
  expect(lying()[0]).toEqual(first);
  LianLuChoosePanel.instance.hide();
  // This place has just become empty, so the tap opens the list.
  await game.tap(panel.LianLu7);
  const rows = game.findAll(LianLuChooseRender);
  expect(Math.min(...rows.map(({ data }) => (data as HeroVo).heroId))).toBeGreaterThan(1);
  // Chosen heroes come first and the rest rise by grade, so the hero of grade 7 is near the end.
  // The rows found above are used again, since their data is read only after the scrolling.
  LianLuChoosePanel.instance.bar.scrollV = 9999;
  await game.pass(100);
  await game.tap(rows.find(({ data }) => data.id === dear.id)!.box);
  await game.tap('确定');
  await game.tap(panel.meltBtn);
  await game.tap(Alert.instance.cancelBtn);
  expect(heroes(player).has(dear.id)).toBe(true);
  await game.tap(panel.meltBtn);
  await game.tap(Alert.instance.sureBtn);
  // The third hero survives because it was taken out, while the first was melted together with the
  // good one.
  expect([dear, first!, third!].map(({ id }) => heroes(player).has(id))).toEqual([false, false, true]);

  // The furnace has filled itself again with idle heroes, which are melted without a question.
  const next = lying()[0]!;
  await game.tap(panel.meltBtn);
  expect(heroes(player).has(next.id)).toBe(false);
});

test('the furnace leads to the shop for treasures, and once pets are open, to the first of them', async () => {
  const { game, player } = await start();
  // Far enough for treasures, but not for pets.
  player.dungeonId = 100;
  await game.restart();
  await game.open(UI_ID_LIANLU, 1);
  const panel = game.find(LianLuFJPanel);
  await game.tap('宝物');
  await game.tap(panel.moreBtn);
  await game.pass(500);
  expect(game.findAll(ShopRow).length).toBeGreaterThan(6);
  await game.open(UI_ID_LIANLU, 1);
  await game.tap('灵宠');
  await game.tap(panel.moreBtn);
  // While pets are closed, the button gives one message and the furnace stays open.
  expect(game.toasts()).toHaveLength(1);
  expect(game.findAll(LianLuFJPanel)).toHaveLength(1);
  // The server and the client each have their own number, and without a restart both must be set.
  player.dungeonId = RoleData.instance.dungeonId = 801;
  // Any values but 1 will do, so that the return to the first pet can be seen.
  Object.assign(ShenChongData.instance, { anNiu2: 2, anNiu3: 3 });
  await game.tap(panel.moreBtn);
  await game.pass(500);
  expect([UIManager.instance.hasModule(UI_ID_SHENCHONG), ShenChongData.instance]).toMatchObject([
    true,
    { anNiu2: 1, anNiu3: 1 },
  ]);
});

test('a blueprint is forged into a piece of its stage, and three are exchanged for another blueprint', async () => {
  const { game, player } = await start('[iron:-1:90000];[copper:-1:90000000]');
  await game.open(UI_ID_LIANLU);
  const had = equipment(player).size;
  await game.tap('交换');
  const exchange = game.find(ExchangePage);
  // Clears away earlier messages, so that the next call holds only the refusal.
  game.toasts();
  await game.tap(exchange.btn);
  expect(game.toasts()).toEqual(['请先选择想换的图纸']);
  const wanted = (exchange.target1.data as { itemId: number }).itemId;
  await game.tap(exchange.target1);
  await game.tap(exchange.btn);
  // All three blueprints are spent on the one that was wanted.
  expect(held(player, 'item', BLUEPRINT)).toBe(0);
  expect(held(player, 'item', wanted)).toBe(1);
  await game.tap(ShowRwPanel.instance.btn1);

  await game.tap(game.find(LianLuDzaoPanel).strip.cells[0]);
  await game.tap(game.find(ForgingPage).btn);
  await game.pass(1200);
  // A map keeps the order in which entries were added, so the last piece is the newest.
  const made = [...equipment(player).values()].at(-1)!;
  expect(equipment(player).size - had).toBe(1);
  expect(held(player, 'item', wanted)).toBe(0);
  expect(pieceRowOf(made).stage).toBe(1);
  expect(ShowRwPanel.instance.parent).toBeTruthy();

  grant(player, `[item:${BLUEPRINT}:1]`);
  // Stage 1 is sent twice, and the marked stages come back without the repetition, as [1, 2]. The
  // blueprint granted above then gives the furnace something to offer, which lights the note.
  MvcEventDispatcher.dispatch(UI_ID_LIANLU, new LianLuDzaoCchEvent({ targetPid: [1, 1, 2] }));
  await game.pass(300);
  expect(LianLuData.instance.numAll).toEqual([1, 2]);
  expect(LianLuData.instance.setNote()).toBe(true);
});

test('a piece inherits the growth that was announced, even if the player quickly chooses another piece', async () => {
  const { game, player, piece } = await start();
  const others = [60112, 60211].map((id) => addPiece(player, id));
  await game.restart();
  await game.open(UI_ID_LIANLU);
  await game.tap('继承');
  const page = game.find(InheritPage);
  // Looks for the cell anew at each call, since a choice can change which piece a cell shows.
  const cellOf = (id: number) => game.findAll(LianLuDzaoRender1).find(({ data }) => data!.id === id)!;
  await game.tap(cellOf(piece.id));
  expect(page.caption0.visible).toBe(false);
  await game.tap(cellOf(others[0].id));
  // Follows the last tap with no wait between them. Only then does time pass, so a late answer for
  // the first piece could still overwrite the forecast for the second.
  await game.tap(cellOf(others[1].id));
  await game.pass(500);
  // Read before the button is tapped, as the forecast to hold the server to.
  const foretold = [Number(page.value3.text), Number(page.value4.text)];
  expect(foretold[0]).toBeGreaterThan(0);
  await game.tap(page.btn);
  await game.tap(Alert.instance.sureBtn);
  expect([others[1].enhanceLv, others[1].refiningLv]).toEqual(foretold);
  // The giver loses its growth, and the piece that was chosen only for a moment gains none.
  expect(piece.enhanceLv).toBe(0);
  expect(piece.startLv).toBe(0);
  expect(others[0].enhanceLv).toBe(0);
});

test('three red pieces become one of the next stage, and spare heroes become jades', async () => {
  const { game, player } = await start();
  const three = [60111, 60112, 60113].map((id) => addPiece(player, id));
  const spare = addHero(player, heroOfGrade(6));
  await game.restart();
  await game.open(UI_ID_LIANLU);
  await game.tap('升阶');
  // `start` has already added a grown piece 60111, so the cells are matched by the number of the
  // single piece and not by its kind.
  for (const { id } of three) await game.tap(game.findAll(LianLuDzaoRender1).find(({ data }) => data!.id === id)!);
  await game.tap(game.find(UpgradePage).btn);
  const made = [...equipment(player).values()].at(-1)!;
  // The new piece is one stage higher and keeps the red grade, 6.
  expect(pieceRowOf(made).stage).toBe(2);
  expect(pieceRowOf(made).quality).toBe(6);
  expect(three.map(({ id }) => equipment(player).has(id))).toEqual([false, false, false]);
  await game.tap(ShowRwPanel.instance.btn1);

  await game.open(UI_ID_LIANLU, 3);
  await game.tap('魂玉');
  const panel = game.find(LianLuZHHPanel);
  // Used twice, because changing the group empties the box.
  const choose = async () => {
    await game.tap(panel.hero);
    await game.tap(game.findAll(LianLuChooseRender2).find(({ data }) => data.id === spare.id)!.box);
    await game.tap(LianLuChoosePanel1.instance.btn1);
  };
  await choose();
  expect(panel.hero.data?.id).toBe(spare.id);
  // Another group empties the box.
  await game.tap('材料');
  await game.tap('魂玉');
  expect(panel.hero.data).toBeUndefined();
  await choose();
  // Looked up while the hero still exists, to know which item to count.
  const jade = heroRowOf(spare).awaken!;
  const before = held(player, 'item', jade);
  game.toasts();
  await game.tap(panel.btn);
  expect(held(player, 'item', jade)).toBeGreaterThan(before);
  // The jades fly into the bag.
  expect(game.toasts()).toEqual([]);
  expect(heroes(player).has(spare.id)).toBe(false);
  // The client's own event has emptied the box, and the player can choose again.
  expect(panel.hero.data).toBeUndefined();
});

test('the forge exchanges a thing up to its limit, and refuses without the price', async () => {
  // Eleven tokens against a limit of ten: the last tap can still pay, so it is refused for the
  // limit. With only ten, the price would be tested first and give the other message.
  const { game, player } = await start(some({ highToken: 11 }));
  await game.open(UI_ID_LIANLU, 3);
  game.toasts();
  // Relies on the order of goods in the first group: the second and third rows are used.
  const [, forLiqueur, forToken] = game.findAll(LianLuZHHRender);
  await game.tap(forLiqueur.btn);
  for (let k = 0; k < 11; k++) await game.tap(forToken.btn);
  expect(forToken.limit.text).toBe('今日限购 10/10');
  expect(held(player, 'item', Items.tokenSack)).toBe(10);
  // Messages about received goods are left out, so that only the two refusals remain, in the order
  // of the taps.
  const refusals = game.toasts().filter((text) => !text.startsWith('获得'));
  expect(refusals).toEqual(['材料不足，不能兑换', '兑换次数已用完']);
});
