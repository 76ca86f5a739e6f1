/*
 * Plays the country's features through a signed-in client, from gifts, jobs and happenings to the
 * weekly trial, and checks replies, pushes, letters and refusals. Each test starts a server of its
 * own, so nothing carries over between them, but the steps within a test build on each other.
 * Goods and happenings are conjured with `CONSOLE_REQUEST`, and time moves only by `wait`. What
 * the server pushes is gathered until `client.take` asks for it by event name, so some tests empty
 * that store before the step they measure.
 */
import { expect, test } from 'vitest';
import trials from '../../content/tables/country_trial';
import { honourPay, trialPay, trialRest } from '../../content/tables/email_country';
import { Ends } from '../../src/battle/records';
import { Attempts } from '../../src/config/attempts';
import { Items } from '../../src/config/items';
import { DAY, HOUR } from '../../src/engine/units';
import { BareServer } from '../../test/bareServer';
import { some } from '../../test/goods';
import { held, readGoods, writeGoods } from '../core/goods';
import { Codes, Refusal } from '../core/refusal';
import { bag } from '../player/bag';
import { countryLevel } from './country';

/**
 * What `workType` takes. The reply's `playerWorkMap` has the same numbers as its keys.
 */
const [MEDICINE, FISH, WOOD] = [1, 2, 3];
/** Jobs, by the ids of their rows. */
const Jobs = { herbs: 1, fish: 6, wood: [7, 8, 9] } as const;
/**
 * Happenings, by the ids of their rows. `second` and `fourth` are questions, named after the place of the right answer.
 */
const Happenings = { fight: 1, second: 7, fourth: 9, found: 12, merchant: 14, scholar: 15 } as const;

/** A player to whom the country is open, on a game server that is seven weeks old. */
function start(openid = 'veteran1') {
  const server = new BareServer();
  const { client, player } = server.signIn(openid);
  // Asks anew at each call, so a reply kept from before a deed can be compared with a later one.
  const map = () => client.request('WAR_COUNTRY_MAIN');
  /** Skips time without running what is due in between. */
  const wait = (ms: number) => server.skipTo(server.world.now() + ms);
  return { server, client, player, map, wait };
}

test('the country grows by itself over time, and pays each player once for each of its levels', () => {
  const { client, player, map, wait } = start();
  const { countryInfo } = map();
  expect(countryInfo.lv).toBeGreaterThanOrEqual(5);
  expect(countryInfo.honorFirst).toBeLessThan(1_000_000);
  expect(countryInfo.medicineLv).toBe(4);
  wait(6 * HOUR);
  // `exp` counts from the last level reached, so this holds only while the six hours bring no new
  // level. They must also reach into the time between 8 in the morning and midnight, as neighbours
  // give nothing outside it.
  expect(map().countryInfo.exp).toBeGreaterThan(countryInfo.exp);

  const gold = held(player, 'gold');
  const last = countryLevel(player.zone);
  client.request('WAR_COUNTRY_LINGQUREWARD', { lv: last });
  expect(held(player, 'gold') - gold).toBe(last * 50);
  // One request for the last level has claimed all below it too, so level 2 is refused as claimed
  // though nobody asked for it by itself.
  for (const lv of [2, last])
    expect(() => client.request('WAR_COUNTRY_LINGQUREWARD', { lv })).toThrow(new Refusal(Codes.claimed));
  // Level 1 is where a country begins and has no reward, and the level after the last isn't
  // reached yet. At level 5, the rewarded ones are 2 to 5, which makes four.
  for (const lv of [1, last + 1])
    expect(() => client.request('WAR_COUNTRY_LINGQUREWARD', { lv })).toThrow(new Refusal(Codes.missing));
  expect(map().countryLvRewarded).toHaveLength(last - 1);

  expect(client.request('WAR_COUNTRY_QIANDAORW')).toContain('devote');
  expect(() => client.request('WAR_COUNTRY_QIANDAORW')).toThrow(new Refusal(Codes.claimed));
  wait(DAY);
  expect(map().dayAward).toBe(0);
});

test('gifts to the country bring honour and raise its trades, whose levels open chests', () => {
  const { client, player, map } = start();
  client.request('CONSOLE_REQUEST', { txt: `addItem|${some({ redFruit: 500, angelica: 5 })}` });
  const before = map();
  const devote = held(player, 'devote');
  const stack = bag(player).item.get(Items.redFruit)!.id;
  client.request('WAR_COUNTRY_JUANXIAN', { itemMap: { [stack]: 500 } });
  const after = map();
  const worth = 500 * 200;
  expect(after.totalHonour).toEqual(worth);
  expect(after.honourToday).toEqual(worth);
  expect(held(player, 'devote') - devote).toEqual(worth / 10);
  expect(after.countryInfo.medicineLv).toBe(before.countryInfo.medicineLv + 1);
  expect(after.countryInfo.fishLv).toBe(before.countryInfo.fishLv);
  // On day 50, the most generous neighbour has given at least 2000 * 56 = 112,000, and the second
  // 0.88 times as much, 98,560 in the morning. The player's 100,000 lies between them.
  expect(client.request('WAR_COUNTRY_PAIHANGB')).toMatchObject({ myRank: 2 });
  // The gift has used up the whole stack, so its id is unknown now. The stack of five below still
  // exists, and asking six of it is refused for another reason.
  expect(() => client.request('WAR_COUNTRY_JUANXIAN', { itemMap: { [stack]: 1 } })).toThrow(new Refusal(Codes.missing));
  const rare = bag(player).item.get(Items.angelica)!.id;
  expect(() => client.request('WAR_COUNTRY_JUANXIAN', { itemMap: { [rare]: 6 } })).toThrow(new Refusal(Codes.short));

  client.request('WAR_COUNTRY_JUANXIANREWARD', { contributeLv: 4 });
  expect(() => client.request('WAR_COUNTRY_JUANXIANREWARD', { contributeLv: 4 })).toThrow(new Refusal(Codes.claimed));
  expect(() => client.request('WAR_COUNTRY_JUANXIANREWARD', { contributeLv: 5 })).toThrow(new Refusal(Codes.missing));
});

test('a job costs work points and time, a second job beside it costs gold, and a job left early pays nothing', () => {
  const { client, player, map, wait } = start();
  const begin = (workType: number, param: number) => client.request('WAR_COUNTRY_WORK', { workType, param });
  const end = (workType: number, param: number) => client.request('WAR_COUNTRY_WORKREWARD', { workType, param });
  const gold = held(player, 'gold');
  begin(MEDICINE, Jobs.herbs);
  expect(map().work).toBe(90);
  expect(held(player, 'gold')).toEqual(gold);
  // A trade takes one job at a time, so this is refused although 90 points are left.
  expect(() => begin(MEDICINE, Jobs.herbs)).toThrow(new Refusal(Codes.missing));
  expect(() => begin(MEDICINE, 4)).toThrow(new Refusal(Codes.missing));
  begin(FISH, Jobs.fish);
  // This job costs 40 points, after 10 for the first.
  expect(map().work).toBe(50);
  expect(gold - held(player, 'gold')).toBe(160);
  // Leaving early frees the trade but gives no points back: 50 remain, and the two purchases below
  // add 20 each to make 90.
  expect(end(FISH, Jobs.fish)).toBe('');
  wait(2 * HOUR);
  expect(map().playerWorkMap).toEqual({ 1: expect.objectContaining({ workId: 1, state: 2 }) });
  expect(end(MEDICINE, Jobs.herbs)).toContain(some({ snowLotus: 4 }));
  expect(() => end(MEDICINE, Jobs.herbs)).toThrow(new Refusal(Codes.missing));

  // Players can buy more points. In the morning all points are back.
  client.take('BagChangeEvent');
  client.request('WAR_VIPBUYNUM', { type: Attempts.work, num: 2 });
  expect(client.take('BagChangeEvent').flat()).toContainEqual(expect.objectContaining({ type: 'work', number: 90 }));
  client.request('WAR_VIPBUYNUM', { type: Attempts.energy, num: 1 });
  expect(client.take('BagChangeEvent').flat()).toContainEqual(expect.objectContaining({ type: 'energy' }));
  for (const workId of Jobs.wood) {
    begin(WOOD, workId);
    // Ends the job at once, since the next one in the same trade couldn't begin otherwise.
    end(WOOD, workId);
  }
  expect(() => begin(WOOD, Jobs.wood[2])).toThrow(new Refusal(Codes.noWorkPoints));
  wait(DAY);
  // The points are set to 100, not added to what was left.
  expect(map().work).toBe(100);
});

test('a new happening comes every three hours, even while the player is away, and can be dealt with once', () => {
  const { client, player, map, wait } = start();
  const first = map().eventInfoDtoList;
  expect(first).toHaveLength(3);
  expect(new Set(first.map(({ pos }) => pos)).size).toBe(3);
  // Drops the pushes gathered so far, so that exactly one is expected after the wait.
  client.take('CountryTuiSEvent');
  // The extra second puts the time safely past the moment at which the happening is due.
  wait(3 * HOUR + 1000);
  const come = client.take('CountryTuiSEvent').flat();
  expect(come).toHaveLength(1);
  expect(map().eventInfoDtoList).toContainEqual(come[0]);
  // Some 333 spans of three hours go by, yet happenings don't pile up: between two and four are
  // there at the end.
  wait(1000 * HOUR);
  const later = map().eventInfoDtoList;
  expect(later.length).toBeGreaterThanOrEqual(2);
  expect(later.length).toBeLessThanOrEqual(4);

  // Brings about the happening of that row and returns its place, which the newest push tells.
  // Requests name a happening by place, not by row.
  const happen = (row: number): number => {
    client.request('CONSOLE_REQUEST', { txt: `happen|${row}` });
    return client.take('CountryTuiSEvent').flat().at(-1).pos;
  };
  const deal = (pos: number, param: number) => client.request('WAR_COUNTRY_EVENT', { pos, param });
  const devote = () => held(player, 'devote');
  // The list is worked out from left to right, so `devote()` is read before anything is answered.
  // The answer 4 is right for the first question and wrong for the other.
  const [before, right, wrong] = [devote(), happen(Happenings.fourth), happen(Happenings.second)];
  // Answers go from 1 to 4. A malformed one doesn't use up the happening, as the same question is
  // answered next.
  for (const none of [0, 5]) expect(() => deal(right, none)).toThrow(new Refusal(Codes.malformed));
  deal(right, 4);
  deal(wrong, 4);
  expect(devote() - before).toBe(70);
  expect(() => deal(right, 1)).toThrow(new Refusal(Codes.happeningOver));
  const pages = held(player, 'item', Items.formationPage);
  const [gold, refused, bought] = [held(player, 'gold'), happen(Happenings.merchant), happen(Happenings.scholar)];
  const found = happen(Happenings.found);
  // An offer takes 0 to decline or 1 to accept, and a find can't be declined. The 30 gold and ten
  // pages below come from the accepted offer.
  for (const [pos, neither] of [
    [refused, 2],
    [found, 0],
  ])
    expect(() => deal(pos, neither)).toThrow(new Refusal(Codes.malformed));
  deal(refused, 0);
  deal(bought, 1);
  expect(gold - held(player, 'gold')).toBe(30);
  expect(held(player, 'item', Items.formationPage) - pages).toBe(10);
  // A fight counts as dealt with, whether it is won or not.
  const fight = happen(Happenings.fight);
  deal(fight, 0);
  client.request('WAR_PASS');
  expect(client.take('WarEndEvent')).toEqual([
    expect.objectContaining({ type: 3, rewards: expect.stringContaining('devote') }),
  ]);
  client.request('WAR_EXIT');
  expect(() => deal(fight, 0)).toThrow(new Refusal(Codes.happeningOver));
});

test('a server that was off on Monday pays for last week’s honour on Tuesday', () => {
  const { server, client, wait } = start();
  client.request('CONSOLE_REQUEST', { txt: 'addItem|[honour:-1:999999]' });
  const tuesday = new Date(server.world.now());
  // Hours beyond 24 roll over into later days. On a Wednesday, day 3, this adds six days and gives
  // midnight on Tuesday. `World.tick` makes up for at most seven missed midnights, so Monday's is
  // among these six.
  tuesday.setHours(24 * (9 - tuesday.getDay()), 0, 0, 0);
  wait(tuesday.getTime() - server.world.now());
  expect(client.letters(honourPay)).toHaveLength(1);
});

test('the trial keeps the foes’ wounds, pays each box and chapter once, and begins anew on Mondays', () => {
  const { server, client, player, wait } = start();
  const info = () => client.request('WAR_COUNTRY_TRIAL_INFO');
  // Fights one foe to the end and leaves the battle. The end event is taken each time, so the next
  // call finds only its own.
  const fight = (tid: number) => {
    client.request('WAR_COUNTRY_TRIAL_FIRE', { tid });
    client.request('WAR_PASS');
    const [end] = client.take('WarEndEvent');
    client.request('WAR_EXIT');
    return end as { result: number; rewards: string };
  };
  // Enough for the fights before Monday: 5 in the first chapter, at most 54 from foe 6 to 59, and
  // one more against the foe that held out.
  client.request('CONSOLE_REQUEST', { txt: `addItem|[permission:${Attempts.countryTrial}:60]` });
  // Players begin behind the chapters whose foes they have met in the campaign.
  expect(info()).toMatchObject({ chapter: 9 });
  player.dungeonId = 161;
  expect(info()).toMatchObject({ chapter: 1, bossInfos: { 1: 100, 5: 100 }, bossAward: {}, chapterAward: {} });
  // Foe 6 belongs to the second chapter, which opens only when foes 1 to 5 are beaten.
  expect(() => fight(6)).toThrow(new Refusal(Codes.missing));
  for (const tid of [1, 2, 3, 4, 5]) expect(fight(tid)).toMatchObject({ result: Ends.won });
  expect(info()).toMatchObject({ chapter: 2, bossInfos: { 5: 0, 6: 100 } });
  for (const request of ['WAR_COUNTRY_TRIAL_BOSS_AWARD', 'WAR_COUNTRY_TRIAL_CHAPTER_AWARD'] as const) {
    const gold = held(player, 'gold');
    client.request(request, { tid: 1 });
    expect(held(player, 'gold')).toBeGreaterThan(gold);
    expect(() => client.request(request, { tid: 1 })).toThrow(new Refusal(Codes.claimed));
  }
  expect(() => client.request('WAR_COUNTRY_TRIAL_BOSS_AWARD', { tid: 6 })).toThrow(new Refusal(Codes.missing));

  // The trial goes on until a boss is too strong for one fight.
  let tid = 6;
  // The fight is part of the condition, so `tid` stays at the first foe that isn't beaten.
  while (tid < 60 && fight(tid).result === Ends.won) tid++;
  const left = info().bossInfos[tid];
  expect(left).toBeGreaterThan(0);
  expect(left).toBeLessThan(100);
  fight(tid);
  // `bossInfos` has the health left in percent. It falls further, as the second fight starts from
  // the wounds of the first.
  expect(info().bossInfos[tid]).toBeLessThan(left);

  // Kept from before Monday, since the wounds are gone once the trial begins anew.
  const { bossInfos } = info();
  const monday = new Date(server.world.now());
  // Ten past midnight on a coming Monday, while the trial is still closed. From a Wednesday, that
  // is 24 * 5 hours on. The half hour further below leads to 0:40, when it is open again.
  monday.setHours(24 * (8 - monday.getDay()), 10, 0, 0);
  wait(monday.getTime() - server.world.now());
  expect(() => fight(1)).toThrow(new Refusal(Codes.trialClosed));
  const letters = client.request('WAR_EMAIL').length;
  expect(client.letters(trialPay)).toHaveLength(1);
  // The second letter has the boxes that the player hasn't opened. These are of all beaten foes except the first, and
  // of all chapters except the first.
  const won = trials.rows.filter(({ id }) => id! > 1 && bossInfos[id!] === 0);
  // Only some rows have a `reward_stage`, so a chapter counts once, and only if the foe with its
  // reward is beaten.
  const chapters = won.filter(({ stage, reward_stage }) => reward_stage && stage! > 1);
  const goods = [...won.map(({ reward_box }) => reward_box), ...chapters.map(({ reward_stage }) => reward_stage)];
  expect(client.letters(trialRest)).toMatchObject([{ attach: writeGoods(readGoods(goods.join(';'))) }]);
  wait(HOUR / 2);
  expect(info()).toMatchObject({ chapter: 1, bossInfos: { 1: 100 }, bossAward: {} });
  // Opening the new trial must not pay for the old one a second time.
  expect(client.request('WAR_EMAIL')).toHaveLength(letters);
  expect(fight(1)).toMatchObject({ result: Ends.won });
});

test('the trial is closed until the country opens to the player', () => {
  const { client, player } = start('ann');
  const info = () => client.request('WAR_COUNTRY_TRIAL_INFO');
  expect(info).toThrow(new Refusal(Codes.unknown));
  expect(() => client.request('WAR_COUNTRY_TRIAL_FIRE', { tid: 1 })).toThrow(new Refusal(Codes.unknown));
  // Progress in the campaign alone opens the trial, without a new sign-in.
  player.dungeonId = 161;
  expect(info()).toMatchObject({ chapter: 1 });
});
