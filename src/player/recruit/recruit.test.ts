/*
 * Plays recruitment through the real windows against a server in the same process, and compares
 * what the player sees with the rows the server holds. `start` prepares a player with known goods
 * and opens the window; the tests then tap buttons, let time pass and read texts. Draws are
 * steered through `luck`, a queue that all tests share, so a test should push exactly as many
 * numbers as its draws and invitations take. Numbers left over would decide what a later test
 * gets.
 */
import { expect, test } from 'vitest';
import { grant } from '../../../server/core/goods';
import { bag } from '../../../server/player/bag';
import { heroes, heroRowOf } from '../../../server/player/heroes';
import { type Game, play } from '../../../test/game';
import { some } from '../../../test/goods';
import { FRAME_TIME } from '../../../test/touch';
import { HdAddData } from '../../activity/periods/HdAddData';
import { HdAddVo } from '../../activity/periods/tables';
import { UI_ID_RECRUIT } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { HongDianData } from '../../core/redDots/HongDianData';
import { resources } from '../../engine/resources';
import { HOUR, SECOND } from '../../engine/units';
import { PromptPanel } from '../../widgets/bags/PromptPanel';
import { Alert } from '../../widgets/dialogs/Alert';
import { RecruitShopRender } from '../../widgets/goods/RecruitShopPanel';
import { HdAddTimeRender } from '../../widgets/HdAddTimeRender';
import { RolePic1, RolePic2 } from '../../widgets/heroes/heroCells';
import { RoleTip } from '../../widgets/heroes/RoleTip';
import { UnitDefinition } from '../hero/tables';
import { RoleData } from '../RoleData';
import { RecruitData } from './RecruitData';
import { RecruitDraw10Panel } from './RecruitDraw10Panel';
import { RecruitDrawPanel } from './RecruitDrawPanel';
import { RecruitDrawRender } from './RecruitDrawRender';
import { RecruitDrinkPanel } from './RecruitDrinkPanel';
import { RecruitLosePanel } from './RecruitLosePanel';
import { RecruitPanel } from './RecruitPanel';

/** The server's next random numbers: the first decides the grade of a hero, and the second the hero of that grade. */
const luck: number[] = [];
/**
 * First numbers of a draw, from the lowest grade to the highest. In a series of ten, the cards
 * stop at `RARE` and `GREAT` but not at `GOOD`.
 */
const [GOOD, RARE, GREAT] = [0.5, 0.9, 0.99];
/**
 * Makes two numbers for each draw: `draws(GOOD, RARE)` gives 0.5, 0, 0.9 and 1/11. The second
 * grows with the position and stays below 1 for up to eleven draws, so that draws of one grade are
 * spread over its heroes.
 */
const draws = (...grades: number[]) => grades.flatMap((grade, k) => [grade, k / 11]);

/** Opens the window of recruitment for a player who has nothing but these goods. */
async function start(goods = ''): Promise<Game> {
  const game = await play({
    prepare(player) {
      const { random } = player.world;
      // Once the queue is empty, the world's own random numbers take over. It has to be `??`,
      // because 0 is a valid number in the queue and `||` would skip it.
      Object.assign(player.world, { random: () => luck.shift() ?? random() });
      for (const held of Object.values(bag(player))) held.clear();
      Object.assign(player, { dungeonId: 10 });
      Object.assign(player.resources, { gold: 0, friendly: 0, hero_point: 0 });
      if (goods) grant(player, goods);
    },
  });
  await game.open(UI_ID_RECRUIT);
  // Drops the messages that opening the window brought, so that later checks see only their own.
  game.toasts();
  return game;
}
const count = (game: Game) => heroes(game.player).size;
/**
 * Gives `undefined`, not 0, when the bag has no such item. The checks for used-up goods rely on
 * that.
 */
const held = (game: Game, id: number) => [...bag(game.player).item.values()].find(({ itemId }) => itemId === id)?.num;
/**
 * Relies on the map keeping its order of insertion: the hero drawn last is the last value.
 */
const latest = (game: Game) => heroRowOf([...heroes(game.player).values()].at(-1)!).name;

// One free draw, one token and 280 gold pay for exactly three draws, so each way of paying is seen
// once.
test('a draw is free first, then costs a token, then gold, and a player without any of them is told so', async () => {
  const game = await start(some({ highToken: 1, gold: 280 }));
  const before = count(game);
  const { recruitBtn, count0, recruitNote } = game.find(RecruitPanel);
  const seen = [];
  for (let k = 0; k < 3; k++) {
    // Read before the tap, because the tap changes what the button offers next.
    seen.push([recruitBtn.text, count0.visible && count0.text, recruitNote.visible]);
    await game.tap(recruitBtn);
    await game.pass(2700);
    // The name comes from the server's newest row, so the panel must present the hero who was
    // really added.
    expect(game.texts()).toContain(latest(game));
    await game.tap('btnConfirm');
    await game.pass(400);
    expect(RecruitDrawPanel.instance.parent).toBeNull();
  }
  // `count0` is hidden while the draw is free, hence `false`. Then it shows tokens held and
  // needed, and at last the price in gold.
  expect(seen).toEqual([
    ['免费招募', false, true],
    ['招募一次', ' 1/1', true],
    ['招募一次', '280', false],
  ]);
  const offers = [];
  await game.tap('高级招募');
  // With nothing left, both the single draw and the ten draws must lead to a question, which the
  // test declines each time.
  for (const button of [recruitBtn, game.find(RecruitPanel).allBtn]) {
    await game.tap(button);
    offers.push(Alert.instance.parent !== null);
    await game.tap('cancelBtn');
  }
  expect(offers).toEqual([true, true]);
  expect(count(game) - before).toBe(3);
  expect(game.player.resources.gold).toBe(0);
  // The client's list must have grown along with the server's.
  expect(RoleData.instance.heroList.length).toBe(count(game));
});

test('on a slow connection, the doors stay closed until the hero’s picture has loaded', async () => {
  const game = await start();
  // Taken out before the method is replaced, so that the replacement can still call the original.
  const { bytes } = resources.files;
  let arrive = () => {};
  // The function given to a promise runs at once, so `arrive` is the real one before anything can
  // wait for it.
  const arrival = new Promise<void>((done) => {
    arrive = done;
  });
  resources.files.bytes = async (url) => {
    // Holds back only the large pictures. After `arrive()` the wait is over at once, so the
    // replacement no longer delays anything.
    if (url.includes('_l_tex')) await arrival;
    return bytes(url);
  };
  luck.push(...draws(GOOD));
  await game.tap('recruitBtn');
  const { ground, grpInfo } = RecruitDrawPanel.instance;
  // Longer than the 2700 that are enough once the picture is there, so closed doors can only mean
  // that they wait for it.
  await game.pass(4000);
  expect([ground.visible, grpInfo.alpha]).toEqual([false, 0]);
  arrive();
  await game.pass(2700);
  expect([ground.visible, grpInfo.alpha]).toEqual([true, 1]);
});

test('ten quick taps draw only one hero', async () => {
  const game = await start(some({ highToken: 20 }));
  const { recruitBtn } = game.find(RecruitPanel);
  // A fixed point rather than the button, so that later taps hit whatever covers it by then, as a
  // player's finger would.
  const at = recruitBtn.toGlobal({ x: 20, y: 20 });
  const before = count(game);
  for (let k = 0; k < 10; k++) await game.tap(at);
  expect(count(game) - before).toBe(1);
  // The one draw was the free one, so all 20 tokens are still there.
  expect(held(game, 107)).toBe(20);
});

// Ten tokens pay for ten draws. With nine, the whole price is asked in gold: tokens and gold are
// not mixed.
test.each([
  [some({ highToken: 10 }), '要花费 点将令 x10招募吗？'],
  [some({ highToken: 9, gold: 2680 }), '要花费 2680元宝招募吗？'],
])('with %s, ten draws ask: %s', async (goods, question) => {
  const game = await start(goods);
  const before = count(game);
  await game.tap('allBtn');
  expect(game.find(Alert).txt.text).toBe(question);
  // Nothing is drawn until the player agrees.
  expect(count(game)).toBe(before);
  await game.tap('sureBtn');
  expect(count(game) - before).toBe(10);
});

test('a rare hero stops the cards until the player goes on, and ten more draws cost the price that is shown', async () => {
  const game = await start('[gold:-1:3000]');
  // The third and the eighth card are the ones that must stop the series.
  luck.push(...draws(GOOD, GOOD, RARE, GOOD, GOOD, GOOD, GOOD, GREAT, GOOD, GOOD));
  await game.tap('allBtn');
  expect(game.texts()).toContain('要花费 2680元宝招募吗？');
  await game.tap('sureBtn');
  // A card counts as open when it is on show and its back is not.
  const open = () =>
    game.findAll(RecruitDrawRender).filter(({ viewCard, imgBack }) => viewCard.visible && !imgBack.visible);
  expect(open().length).toBe(0);
  const stops = [];
  for (let k = 0; k < 2; k++) {
    // Ample time for all the cards, so a lower number of open ones shows that the series is really
    // waiting.
    await game.pass(9000);
    stops.push([open().length, RecruitDrawPanel.instance.nameLb.text]);
    await game.tap('btnConfirm');
  }
  const names = game.findAll(RecruitDrawRender).map(({ data }) => data.name);
  expect(stops).toEqual([
    [3, names[2]],
    [8, names[7]],
  ]);
  await game.pass(3000);
  expect(open()).toHaveLength(10);
  // What is held and what is needed: 3000 - 2680 leaves 320.
  expect(RecruitDraw10Panel.instance.cost.text).toBe('320/2680');
  await game.tap(open()[0]);
  expect(RoleTip.instance.nameLb.text).toBe(names[0]);
  await game.tap('closeBtn');
  // 320 gold can't pay for ten more, so this leads to an offer, which is declined. The gold at the
  // end shows that nothing was taken.
  await game.tap('btnAgain');
  await game.tap('cancelBtn');
  await game.tap('btnBack');
  await game.pass(500);
  expect(RecruitDraw10Panel.instance.parent).toBeNull();
  expect(held(game, 107)).toBeUndefined();
  expect(game.player.resources.gold).toBe(320);
});

// Four series of ten use up the 40 tokens: one skipped by button, two with the radio button set,
// and one after a restart.
test('cards can be skipped once or for good, and new heroes are marked', async () => {
  const game = await start(some({ highToken: 40 }));
  const marks = () => game.findAll(RecruitDrawRender).map(({ imgNew }) => imgNew.visible);
  const ten = async (button: string, grade = GREAT) => {
    // A series of the same grade gets the same numbers each time, and so the same heroes. That is
    // why the second series has no new ones.
    luck.push(...draws(...Array(10).fill(grade)));
    await game.tap(button);
    await game.tap('sureBtn');
  };
  await ten('allBtn');
  await game.pass(2600);
  await game.tap('btnSkip');
  expect(marks()).toEqual(Array(10).fill(true));
  expect(RecruitDraw10Panel.instance.cost.text).toBe('30/10');
  await game.pass(3000);
  expect(RecruitDrawPanel.instance.parent).toBeNull();

  await game.tap('viewRadio');
  await ten('btnAgain');
  await game.pass(4000);
  expect(marks()).toEqual(Array(10).fill(false));
  expect(game.texts()).toContain('再招十次');
  // Noted before the draw, since afterwards the list includes the heroes just drawn.
  const had = new Set(RoleData.instance.heroList.map(({ heroId }) => heroId));
  await ten('btnAgain', GOOD);
  await game.pass(4000);
  const drawn = game.findAll(RecruitDrawRender).map(({ data }) => data.heroId);
  expect(marks()).toEqual(drawn.map((id) => !had.has(id)));
  // Makes sure that the comparison above had at least one new hero to tell apart.
  expect(marks()).toContain(true);
  await game.restart();
  await game.open(UI_ID_RECRUIT);
  await ten('allBtn');
  // The choice to skip the cards must outlast a restart.
  expect(RecruitDraw10Panel.instance.viewRadio.selected).toBe(true);
});

test('a connection that breaks during a draw neither loses nor doubles heroes', async () => {
  const outcomes = new Set<boolean>();
  // Each number of frames moves the break to another moment of the exchange. Every round starts a
  // new game, so the rounds don't affect each other.
  for (const wait of [0, 1, 2, 3]) {
    const game = await start('[gold:-1:2680]');
    const before = count(game);
    await game.tap('allBtn');
    // The connection breaks before the request arrives, or before its answer.
    Alert.instance.sureBtn.emit('pointertap', {} as never);
    await game.pass(wait * FRAME_TIME);
    game.cut();
    await game.pass(3000);
    game.restore();
    await game.pass(12_000);
    const isDrawn = count(game) > before;
    outcomes.add(isDrawn);
    // All or nothing: ten heroes and no gold, or no hero and the full 2680.
    expect([count(game) - before, game.player.resources.gold]).toEqual(isDrawn ? [10, 0] : [0, 2680]);
    expect(RoleData.instance.heroList.length).toBe(count(game));
  }
  // Both outcomes must occur, or else the waits would cover just one side of the break.
  expect(outcomes.size).toBe(2);
});

// The helpers build on each other: four bottles given, a refusal that returns two, then the
// remaining ten for a certain success.
test('guests of the tavern accept drinks, and then join or decline', async () => {
  const game = await start(some({ liqueur: 12, gold: 50 }));
  await game.tap('酒馆');
  // The last guest has the lowest grade, for which ten bottles are enough.
  await game.tap(game.findAll(RolePic1).at(-1)!);
  await drinkWithGuest(game);
  await inviteInVain(game);
  await winGuest(game);

  const guests = () => game.findAll(RolePic1).map(({ data }) => data.intimacy);
  // The guest who was won is marked by a negative closeness. The drinks button works all the same,
  // because another guest is now chosen.
  expect(guests().filter((known) => known! < 0)).toHaveLength(1);
  expect(game.find(RecruitDrinkPanel).drinkBtn.enabled).toBe(true);
  game.toasts();
  await game.tap('换一批客人');
  expect(guests()).toEqual([0, 0, 0, 0, 0]);
  expect(game.toasts()).toEqual(['酒馆来了新的客人']);
  // New guests cost the 50 gold that the player had.
  expect(game.player.resources.gold).toBe(0);
  // No bottle is left, so the button offers to buy some.
  await game.tap('敬酒');
  expect(game.texts()).toContain('购买');
});

async function drinkWithGuest(game: Game): Promise<void> {
  const tavern = game.find(RecruitDrinkPanel);
  await game.tap('邀请');
  expect(game.toasts()).toEqual(['还不熟，先请英雄喝一杯吧']);
  await game.tap('敬酒');
  // The player has 12 bottles, but the guest needs only 10, and that is the limit.
  expect(PromptPanel.instance.stepper.maximum).toBe(10);
  // Goes down to one bottle. Three more make four, each worth 10 of the 100 points, and 12 - 4 = 8
  // are left.
  await game.hold('delBtn', 1500);
  for (let k = 0; k < 3; k++) await game.tap('addBtn');
  await game.tap('useBtn');
  await game.pass(1500);
  expect(tavern.closeness.text).toBe('40/100');
  expect(tavern.chance.text).toBe('成功率：40%');
  expect(tavern.count.text).toBe('x8');
  expect(game.texts()).toContain('亲密度 +40');
}

/** The guest declines, and the player gets some of the bottles back. */
async function inviteInVain(game: Game): Promise<void> {
  // The guest joins only if the number is below the chance, so 0.4 just fails at 40%.
  luck.push(0.4);
  await game.tap('邀请');
  expect(game.texts()).toContain('成功率只有40%。不成的话，亲密度会清空，只退回一部分桂花酿。现在就邀请吗？');
  await game.tap('sureBtn');
  expect(RecruitLosePanel.instance.cell.data.num).toBe(2);
  expect(game.find(RecruitDrinkPanel).closeness.text).toBe('0/100');
  // Two of the four bottles come back to the eight that were kept.
  expect(held(game, 106)).toBe(10);
  await game.tap(RecruitLosePanel.instance.note);
}

/** Gives the guest all bottles, so that the guest joins for certain. */
async function winGuest(game: Game): Promise<void> {
  await game.tap('敬酒');
  // Gives the proposed number, which is all ten bottles: 100 of 100 points leave nothing to
  // chance.
  await game.tap('useBtn');
  await game.pass(1500);
  await game.tap('邀请');
  expect(RecruitDrawPanel.instance.parent).not.toBeNull();
  await game.pass(2700);
  expect(game.texts()).toContain(latest(game));
  await game.tap('btnConfirm');
  await game.pass(500);
}

test('the player is told once about the bottles that come back with new guests', async () => {
  const game = await start(some({ liqueur: 4, gold: 500 }));
  await game.tap('酒馆');
  await game.pass(300);
  await game.tap(game.findAll(RolePic1).at(-1)!);
  await game.tap('敬酒');
  await game.tap('useBtn');
  await game.pass(1500);
  game.toasts();
  await game.tap('换一批客人');
  if (Alert.instance.parent) await game.tap('sureBtn');
  // The whole list is compared, so a second message about the two returned bottles would fail the
  // test.
  expect(game.toasts()).toEqual(['获得 桂花酿x2', '酒馆来了新的客人']);
  expect(held(game, 106)).toBe(2);
});

test('the chance to win a guest is shown exactly, and a single bottle is lost if the guest declines', async () => {
  const game = await start(some({ liqueur: 1 }));
  await game.tap('酒馆');
  const { chance, drinkBtn, count } = game.find(RecruitDrinkPanel);
  await game.tap(game.findAll(RolePic1).at(-1)!);
  await game.tap('敬酒');
  await game.tap('useBtn');
  // One bottle gives a chance of 10%, so 0.9 is a refusal.
  luck.push(0.9);
  await game.tap('邀请');
  await game.tap('sureBtn');
  const { cell, note } = RecruitLosePanel.instance;
  expect(cell.visible).toBe(false);
  expect(note.text).toBe('对方婉言谢绝，桂花酿也喝光了。');
  expect(held(game, 106)).toBeUndefined();
  await game.tap(note);

  // Sets the guests on the client directly, which allows values that would take many bottles. This
  // hero needs 1000 points, so 570 must read as exactly 57%, without a rounding error.
  const [{ heroId }] = UnitDefinition.instance.recruitHeros1;
  const chances = [570, 690, 1000, -1].map((intimacy) => {
    RecruitData.instance.setGuests([{ heroId, intimacy }]);
    return [chance.text, drinkBtn.enabled];
  });
  expect(chances).toEqual([
    ['成功率：57%', true],
    ['成功率：69%', true],
    ['成功率：100%', true],
    ['成功率：0%', false],
  ]);
  // The button was enabled above although there are no bottles: only the guest decides that.
  expect(count.text).toBe('x0');
});

// The tokens cost 100 points each. The first purchase is bounded by the points, and the second by
// the limit.
test('recruiting points buy goods up to their weekly limit', async () => {
  const game = await start('[hero_point:-1:450]');
  await game.tap('exchangeBtn');
  const goods = (name: string) => game.findAll(RecruitShopRender).find(({ item }) => item.name === name)!;
  await game.tap(goods('小焰王').btn);
  expect(game.toasts()).toEqual(['材料不足']);
  await game.tap(goods('点将令').btn);
  // Holding the button raises the number as far as it goes: 450 points pay for four, and 50
  // remain.
  await game.hold('addBtn', 1500);
  await game.tap('购买');
  expect(held(game, 107)).toBe(4);
  expect(goods('点将令').limitLb.text).toBe('本周限兑 4/10');
  expect(game.player.resources.hero_point).toBe(50);

  grant(game.player, '[hero_point:-1:900]');
  // Goods granted directly on the server reach the client only when its news are sent.
  game.player.world.sendTold();
  await game.pass(50);
  await game.tap(goods('点将令').btn);
  // 950 points would pay for nine, but four of the ten are already bought, so it stops at six.
  await game.hold('addBtn', 1500);
  await game.tap('购买');
  const { btn, limitLb } = goods('点将令');
  expect(held(game, 107)).toBe(10);
  expect(limitLb.text).toBe('本周限兑 10/10');
  // Sold-out goods keep their button in sight, but it can't be used.
  expect([btn.visible, btn.enabled]).toEqual([true, false]);
  await game.tap('exchange');
  expect(game.findAll(RecruitShopRender)).toEqual([]);
});

test('free draws come back after some hours, and the list has all heroes who can be drawn', async () => {
  const game = await start();
  await game.tap('普通招募');
  await game.tap('recruitBtn');
  await game.pass(2700);
  await game.tap('btnConfirm');
  await game.pass(500);
  const { recruitBtn } = game.find(RecruitPanel);
  expect(recruitBtn.text).toBe('招募一次');
  expect(game.texts()).toContainEqual(expect.stringMatching(/^07:59:\d\d后免费$/));
  // Ten seconds short of eight hours. The 3.2 seconds already played and the 8 below carry the
  // time just past the limit, so both texts are seen.
  await game.away(8 * HOUR - 10 * SECOND);
  await game.open(UI_ID_RECRUIT);
  await game.tap('普通招募');
  const texts = [recruitBtn.text];
  await game.pass(8000);
  expect([...texts, recruitBtn.text]).toEqual(['招募一次', '免费招募']);
  await game.tap('英雄一览');
  const grades = () => game.findAll(RolePic2).map(({ data }) => data.quality);
  // Read before the tab changes, because both kinds share one list.
  const normal = grades();
  await game.tap('高级招募');
  // The lists begin with the best heroes: grade 5 for normal draws, grade 7 for high ones.
  expect(normal[0]).toBe(5);
  expect(grades()[0]).toBe(7);
});

test('during their bonus period high draws are cheaper, and normal ones are not', async () => {
  const game = await start('[gold:-1:9000];[friendly:-1:900]');
  const endTime = Date.now() / SECOND + 5;
  // The period ends five seconds from now, counted in seconds. Its effects are the prices for one
  // draw and for ten.
  const period = Object.assign(new HdAddVo(), { type: 5, effect1: 240, effect2: 2200, intro: '降价', endTime });
  const seen = () => {
    const { count1, vip } = game.find(RecruitPanel);
    return [count1.text, game.findAll(HdAddTimeRender).length, vip.children.length];
  };
  HdAddData.instance.addList = [period];
  // Raised after the list is replaced, so that whatever reacts to the counter already finds the
  // new period.
  HongDianData.instance.update++;
  await game.tap('普通招募');
  const normal = seen();
  await game.tap('高级招募');
  const high = seen();
  // One second past the end: the old price must return without the window being opened again.
  await game.pass(6000);
  expect(normal).toEqual(['900/1000', 0, 0]);
  expect(high).toEqual(['2200', 1, 3]);
  expect(seen()).toEqual(['2680', 0, 0]);
});

test('only a hero whom the player does not own yet is marked as new', async () => {
  const game = await play({ account: 'day7' });
  const owned = RoleData.instance.heroList.map(({ heroId }) => heroId);
  const stranger = UnitDefinition.instance.getHeroList().find(({ heroId }) => !owned.includes(heroId))!;
  const marks = [];
  // One hero the player has and one he lacks, so that the mark is seen in both states.
  for (const id of [owned[1], stranger.heroId]) {
    // Goes through the feature's hook, as other parts of the game do when they present a hero, and
    // not through a draw.
    tellFeatures('showHeroes', [id]);
    await game.pass(4000);
    marks.push(RecruitDrawPanel.instance.imgNew.alpha);
    await game.tap('btnConfirm');
    await game.pass(600);
  }
  expect(marks).toEqual([0, 1]);
});
