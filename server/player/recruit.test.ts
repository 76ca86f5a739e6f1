/*
 * Plays draws, the tavern and the shop for hero points through requests to a Ledger, and compares
 * each answer together with the goods that it moved. Every test begins with a new player whose
 * free normal draw and normal tokens are used up, and who has neither friend points nor gold, so
 * it first gives what it needs. Tests set `ledger.luck` to steer chance and move `ledger.now` to
 * let time pass, so the order of the steps within a test matters.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { Shops } from '../../src/config/shops';
import { DAY, HOUR } from '../../src/engine/units';
import { some } from '../../test/goods';
import { Ledger } from '../../test/ledger';
import { Codes } from '../core/refusal';
import { seeded } from '../core/seeded';
import { rows } from '../core/tables';
import { heroes } from './heroes';

const heroRows = rows<{ id: number; quality: number }>('hero_list');
const gradesOf = (ids: number[]) => ids.map((id) => heroRows.find(id)!.quality);

let ledger: Ledger;
beforeEach(() => {
  ledger = new Ledger();
  // Beyond stage 5, up to which the tavern has no guests of grade 6.
  Object.assign(ledger.player, { dungeonId: 10 });
  // Has to come before the draws below: with friend points left, they would go on at the price
  // after the last token.
  Object.assign(ledger.player.resources, { friendly: 0, gold: 0 });
  // Uses up the tokens that every player has from the start.
  ledger.ask('RECRUIT_RECRUIT', { type: 1, ten: false });
  // Ends with the first refusal, when neither a token nor the price is there.
  while (ledger.ask('RECRUIT_RECRUIT', { type: 1, ten: false }).refused === undefined);
});

describe('draws', () => {
  const draw = (type: number, ten = false) => ledger.ask('RECRUIT_RECRUIT', { type, ten });
  const drawn = expect.any(Array);

  test('use the free draw first, then a token, then the price', () => {
    expect(ledger.ask('RECRUIT_INFO', {}).answer[0]).toMatchObject({ type: 1, time: 8 * HOUR });
    expect(draw(1)).toEqual({ refused: Codes.noFriendPoints });
    ledger.give(some({ normalToken: 1, friendly: 100 }));
    expect(draw(1)).toEqual({ answer: drawn, normalToken: -1, hero: 1, hero_point: 10 });
    expect(draw(1)).toEqual({ answer: drawn, friendly: -100, hero: 1, hero_point: 10 });
    // Exactly the time between two free draws, so the next one costs nothing although no token is
    // left.
    ledger.now += 8 * HOUR;
    expect(draw(1)).toEqual({ answer: drawn, hero: 1, hero_point: 10 });

    ledger.give(some({ highToken: 9, gold: 2680 }));
    // Nine tokens don't pay for ten draws, and aren't used in part, so the whole price is taken in
    // gold. Ten draws don't use the free draw either: it is still there for the next line.
    expect(draw(3, true)).toEqual({ answer: drawn, gold: -2680, hero: 10, hero_point: 100 });
    expect(draw(3)).toEqual({ answer: drawn, hero: 1, hero_point: 10 });
    expect(draw(3, true)).toEqual({ refused: Codes.noGold });
    // Type 2 stands for the tavern in the answer of RECRUIT_INFO, but it is no kind of draw.
    expect(draw(2)).toEqual({ refused: Codes.malformed });
  });

  test('bring a good hero with the tenth draw at the latest', () => {
    ledger.give(some({ highToken: 30 }));
    const left = () => ledger.ask('RECRUIT_INFO', {}).answer[2].num;
    const grades: number[][] = [];
    // A free draw, then ten draws, all with the worst luck.
    ledger.luck = [0];
    // The array is filled from left to right, so each `left()` tells the state right after the
    // draws before it.
    grades.push(gradesOf(draw(3).answer), [left()], gradesOf(draw(3, true).answer), [left()]);
    // The first draw leaves 10 - 1 - 1 = 8. The next ten are numbers 2 to 11: number 10 has to be
    // of grade 6 and sets the count back to 0, and number 11 makes it 1, so 8 are left again.
    expect(grades).toEqual([[5], [8], [5, 5, 5, 5, 5, 5, 5, 5, 6, 5], [8]]);
    // Luck close to 1 picks the last grade, 7. That is a good hero as well, so the count starts
    // anew and 9 are left.
    ledger.luck = [0.999];
    expect(gradesOf(draw(3).answer)).toEqual([7]);
    expect(left()).toBe(9);
  });
});

test('a great hero in the line-up is drawn more often than others of the same grade', () => {
  // Two rounds of 150 times ten draws take exactly these 3000 tokens.
  ledger.give(some({ highToken: 3000 }));
  ledger.luck = Array.from({ length: 9973 }, seeded(1));
  const drawMany = (): number[] =>
    Array.from({ length: 150 }, () => ledger.ask('RECRUIT_RECRUIT', { type: 3, ten: true }).answer).flat();
  const friend = drawMany().find((id) => heroRows.find(id)!.quality === 6)!;
  // Sets the place directly, without the checks of FORMATION_ON. The hero is there to be found
  // because each draw also grants its hero.
  [...heroes(ledger.player).values()].find(({ heroId }) => heroId === friend)!.teamPos = 5;
  const counts = new Map<number, number>();
  for (const id of drawMany()) if (heroRows.find(id)!.quality === 6) counts.set(id, (counts.get(id) ?? 0) + 1);
  const others = [...counts].filter(([id]) => id !== friend).map(([, count]) => count);
  // Without others, `Math.max` would give -Infinity, and the comparison below would hold for
  // nothing.
  expect(others.length).toBeGreaterThan(5);
  // The hero is six times as likely as each other one. Twice the count of the most frequent other
  // leaves room for chance.
  expect(counts.get(friend)).toBeGreaterThan(2 * Math.max(...others));
});

test('heroes whom the campaign or the first week gives away are neither drawn nor in the tavern before the player has them', () => {
  const [onTheRoad, onDayTwo] = [1026, 1046];
  // Each round draws 100 times ten heroes of both kinds, so two rounds need 2000 tokens of each.
  ledger.give(some({ normalToken: 2000, highToken: 2000, gold: 20_000 }));
  // Listing the guests notes their turn, which RECRUIT_REFRESH checks before it takes gold. Each
  // refresh then lists the new guests itself.
  ledger.ask('RECRUIT_HERO_INFO', {});
  const drawn = new Set<number>();
  const guests = new Set<number>();
  const drawMany = () => {
    for (let k = 0; k < 100; k++)
      for (const type of [1, 3])
        for (const id of ledger.ask('RECRUIT_RECRUIT', { type, ten: true }).answer) drawn.add(id);
    for (let k = 0; k < 100; k++) for (const { heroId } of ledger.ask('RECRUIT_REFRESH', {}).answer) guests.add(heroId);
  };
  ledger.luck = Array.from({ length: 9973 }, seeded(1));
  drawMany();
  // Both sets are kept for the second round. As the two heroes are missing here, they can only get
  // in after the player has them.
  for (const all of [drawn, guests]) expect([onTheRoad, onDayTwo].filter((id) => all.has(id))).toEqual([]);
  ledger.give(`[hero:${onTheRoad}:1];[hero:${onDayTwo}:1]`);
  drawMany();
  for (const all of [drawn, guests]) expect([onTheRoad, onDayTwo].filter((id) => !all.has(id))).toEqual([]);
});

describe('the tavern', () => {
  /** Guests of every grade come only if the luck changes from guest to guest. */
  const sit = () => {
    let n = 0;
    // Steps of 0.381966, of which only the fraction is kept, spread evenly: about 0.382, 0.763,
    // 0.146 and so on. The factor keeps the values below 1.
    ledger.luck = Array.from({ length: 400 }, () => (n = (n + 0.381966) % 1) * 0.999);
    const { answer } = ledger.ask('RECRUIT_HERO_INFO', {});
    ledger.luck = [0.5];
    return answer as { heroId: number; intimacy: number }[];
  };
  const drink = (heroId: number, itemCnt: number) => ledger.ask('RECRUIT_DRINK', { heroId, itemCnt });
  const invite = (heroId: number) => ledger.ask('RECRUIT_HERO', { heroId });

  test('lets the player win guests with drinks, by chance or for sure', () => {
    ledger.give(some({ liqueur: 100 }));
    const guests = sit();
    expect(guests).toHaveLength(5);
    expect(new Set(guests.map(({ heroId }) => heroId)).size).toBe(5);
    // Ten bottles are enough for a guest of grade 4.
    const [a, b] = guests.filter(({ heroId }) => heroRows.find(heroId)!.quality === 4).map(({ heroId }) => heroId);
    expect(invite(a)).toEqual({ refused: Codes.hardlyKnown });
    expect(drink(a, 4)).toEqual({ liqueur: -4 });
    // Four bottles are drunk and ten are enough. Of seven more, the last would be needless: 4 + 6
    // is already 10. With six, the last one still counts.
    expect(drink(a, 7)).toEqual({ refused: Codes.wellKnown });
    expect(drink(a, 6)).toEqual({ liqueur: -6 });
    expect(drink(a, 1)).toEqual({ refused: Codes.wellKnown });
    expect(invite(a)).toEqual({ hero: 1 });
    // A guest who has joined keeps the seat with an intimacy of -1, and can't be found any more.
    expect(invite(a)).toEqual({ refused: 100311 /* 这位客人已经离开 */ });
    drink(b, 4);
    ledger.luck = [0.4];
    // Four of ten bottles give a chance of 0.4, and the random number has to be below it, so 0.4
    // fails. Half the bottles come back, and the intimacy falls to 0, so the guest needs new
    // drinks before the next try.
    expect(invite(b)).toEqual({ answer: 2, liqueur: 2 });
    drink(b, 4);
    ledger.luck = [0.39];
    expect(invite(b)).toEqual({ hero: 1 });
    // No time has passed, so the same five guests sit there, two of them marked as joined.
    expect(
      sit()
        .map(({ intimacy }) => intimacy)
        .sort(),
    ).toEqual([-1, -1, 0, 0, 0]);
  });

  test('always has a hero in the first seat whom the player lacks', () => {
    const gradeOf = (heroId: number) => heroRows.find(heroId)!.quality!;
    // Sorting keeps the order of equal grades, so this is the guest whom `seatSomebodyNew` takes
    // for the best.
    const first = () => sit().sort((a, b) => gradeOf(b.heroId) - gradeOf(a.heroId))[0].heroId;
    const before = first();
    ledger.give(`[hero:${before}:1]`);
    const now = first();
    expect(now).not.toBe(before);
    expect(gradeOf(now)).toEqual(gradeOf(before));
    // The player hasn't had the new guest, so listing the guests again replaces nobody.
    expect(first()).toBe(now);
  });

  test('changes its guests for gold or after some hours, and gives back part of the drinks', () => {
    ledger.give(some({ liqueur: 20 }));
    const [{ heroId }] = sit();
    drink(heroId, 5);
    expect(ledger.ask('RECRUIT_REFRESH', {})).toEqual({ refused: Codes.noGold });
    ledger.give('[gold:-1:50]');
    ledger.luck = Array.from({ length: 400 }, (_, k) => ((k * 7) % 100) / 100);
    ledger.client.take();
    const { answer, ...rest } = ledger.ask('RECRUIT_REFRESH', {});
    expect(answer).toHaveLength(5);
    // Half of five bottles is 2.5, rounded down.
    expect(rest).toEqual({ gold: -50, liqueur: 2 });
    // The client tells of the bottles by itself.
    expect(ledger.client.take('BagChangeEvent').flat()).toContainEqual(
      expect.objectContaining({ itemId: 106, show: 1 }),
    );
    ledger.luck = [0.5];
    drink(answer[0].heroId, 5);
    ledger.now += 8 * HOUR;
    // Asking for the times is enough to change guests whose time is up. It returns bottles for the
    // old ones, and the new ones stay the full eight hours.
    const { answer: ways, ...back } = ledger.ask('RECRUIT_INFO', {});
    expect(ways[1]).toEqual({ type: 2, time: 8 * HOUR, num: 0 });
    expect(back).toEqual({ liqueur: 2 });
  });
});

test('the shop for hero points takes its price, and keeps its limits', () => {
  const buy = (goodsId: number, num: number, shopId: number = Shops.recruits) =>
    ledger.ask('WAR_SHOPEXCHANGE', { shopId, goodsId, num });
  // The draws before each test have already brought hero points.
  ledger.player.resources.hero_point = 0;
  ledger.give('[hero_point:-1:2000]');
  expect(buy(809, 4)).toEqual({ hero_point: -400, highToken: 4 });
  // The points left, 1600, would pay for seven more at 100 each. It is the four already bought
  // that make them too many.
  expect(buy(809, 7)).toEqual({ refused: 100312 /* 已经售罄 */ });
  // Goods are sold only in their own shop, even if the number exists elsewhere.
  expect(buy(809, 1, Shops.lifeStars)).toEqual({ refused: Codes.missing });
  expect(buy(808, 1)).toEqual({ refused: 100313 /* 贵族等级不足 */ });
  expect(buy(805, 1)).toEqual({ refused: Codes.noHeroPoints });
  expect(ledger.ask('WAR_SHOP', { shopId: Shops.recruits }).answer).toMatchObject({
    limitWeekReset: { 809: 4 },
    limitDailyReset: {},
  });
  // Five days after a Wednesday it is Monday.
  ledger.now += 5 * DAY;
  expect(ledger.ask('WAR_SHOP', { shopId: Shops.recruits }).answer).toMatchObject({ limitWeekReset: {} });
});
