/*
 * Plays mines, hunting grounds and the board of destiny from the client's side, with requests
 * against a server that each test builds for itself, so no progress passes from one test to the
 * next. State is read back by asking the server again, while gold, iron and keys are looked up on
 * the player directly, so a reply can be checked against what was really paid or received. Time
 * moves through server.pass, which makes the order of requests and passes part of each case: a
 * request just before or after a deadline has another outcome. Refusals are told apart by their
 * code.
 */
import { expect, test } from 'vitest';
import { letters } from '../../content/tables/email';
import { Ends, Records } from '../../src/battle/records';
import { Attempts } from '../../src/config/attempts';
import { Items } from '../../src/config/items';
import { DAY, HOUR, MINUTE } from '../../src/engine/units';
import { BareServer } from '../../test/bareServer';
import { some } from '../../test/goods';
import { grant, held } from '../core/goods';
import { Codes, Refusal } from '../core/refusal';
import { accountOf, powerOf } from '../people/neighbours';

function start(openid = 'veteran1') {
  const server = new BareServer();
  const { client, player } = server.signIn(openid);
  return { server, client, player };
}
const iron = (player: Parameters<typeof held>[0]) => held(player, 'iron');

test('a mine is found or bought, dug for ten minutes and claimed once', () => {
  const { server, client, player } = start();
  const info = () => client.request('WAR_YEWAI');
  expect(info()).toMatchObject({ currentLayer: 4, type: 0, findDiggings: 0, plunderNum: 5 });
  const gold = held(player, 'gold');
  const found = client.request('WAR_YEWAIKANTAN');
  // Each layer has four types, so dividing by 4 and rounding up gives the layer: 13 to 16 all give
  // 4, the currentLayer above.
  expect(Math.ceil(found / 4)).toBe(4);
  expect(held(player, 'gold')).toBe(gold);
  client.request('WAR_YEWAIKANTAN');
  // The first search was free, as the line before it showed, so these 20 gold are the price of the
  // second alone.
  expect(gold - held(player, 'gold')).toBe(20);
  expect(() => client.request('WAR_YEWAIPICK', { type: 13 })).toThrow(new Refusal(Codes.veinFound));
  // Type 0 takes the vein that the search has found. Naming a type, as with 16 below, buys that
  // mine without a search.
  client.request('WAR_YEWAIPICK', { type: 0 });
  expect(() => client.request('WAR_YEWAIPICK', { type: 13 })).toThrow(new Refusal(Codes.digging));
  expect(() => client.request('WAR_YEWAILINGQU')).toThrow(new Refusal(Codes.missing));
  client.request('WAR_YEWAISUDU');
  // Five minutes are enough only because the digging was sped up. Without that, half of the ten
  // minutes would still be left.
  server.pass(5 * MINUTE);
  const { type, reward } = info();
  expect(type).toBeGreaterThan(0);
  expect(reward).toMatch(/^\[iron:-1:\d+\]/);
  // Iron is counted before the claim, so that the gain can be compared with the amount written in
  // the reward text.
  const before = iron(player);
  client.request('WAR_YEWAILINGQU');
  expect(iron(player) - before).toBe(Number(/iron:-1:(\d+)/.exec(reward)![1]));
  expect(() => client.request('WAR_YEWAILINGQU')).toThrow(new Refusal(Codes.missing));

  client.request('WAR_YEWAIPICK', { type: 16 });
  expect(info().type).toBe(16);
  // Of the gold at the start, 20 went on the second search and 50 on what came before this
  // purchase, which leaves 150 as the price of type 16.
  expect(gold - 20 - 50 - held(player, 'gold')).toBe(150);
  client.request('WAR_YEWAISUDU');
  server.pass(MINUTE);
  // The speed-up leaves five minutes at most and one has passed, so no more than four remain, too
  // few for another speed-up.
  expect(() => client.request('WAR_YEWAISUDU')).toThrow(new Refusal(Codes.soonDone));
});

test('a mine can be plundered three times at most, and its owner loses what the others take', () => {
  const { server, client, player } = start();
  client.request('WAR_YEWAIPICK', { type: 15 });
  const thieves = ['veteran2', 'veteran3', 'veteran4', 'veteran5'].map((openid) => server.signIn(openid));
  const [first] = thieves;
  first.client.request('WAR_YEWAI');
  const [around] = first.client.take('YewaiTuiSEvent');
  expect(around.map(({ roleBaseInfoDto }: any) => roleBaseInfoDto.pid)[0]).toBe(player.pid);
  expect(around).toHaveLength(5);
  // Takes the events that have come so far, so that the count below covers only those of the
  // plunders.
  client.take();
  const results = thieves.slice(0, 3).map(({ client }) => client.request('WAR_YEWAILUEDU', { pid: player.pid }));
  // The fourth thief is refused however the three fights went, as this line doesn't depend on how
  // many of them were won.
  expect(() => thieves[3].client.request('WAR_YEWAILUEDU', { pid: player.pid })).toThrow(
    new Refusal(Codes.minePlundered),
  );
  const won = results.filter(({ battleType }) => battleType === 0);
  // At least one victory is needed, or the checks of events and losses below would prove nothing.
  expect(won).not.toEqual([]);
  expect(client.take('HongDianEvent')).toHaveLength(won.length);
  server.pass(10 * MINUTE);
  // Each victory takes a fifth of the full reward. After two, 600 - 240 = 360 iron and 20 - 8 = 12
  // sandalwood are left.
  expect(client.request('WAR_YEWAI').reward).toBe(
    some({ iron: 600 - won.length * 120, sandalwood: 20 - won.length * 4 }),
  );
  // Neighbours have mines, too. A mine that can't be plundered stays so.
  const neighbour = around.find(({ type }: any) => type % 4 === 0) ?? around[1];
  const { pid } = neighbour.roleBaseInfoDto;
  expect(powerOf(accountOf(server.world, pid)!)).toBe(neighbour.roleBaseInfoDto.fightingScore);
  expect(() => client.request('WAR_YEWAILUEDU', { pid: player.pid })).toThrow(new Refusal(Codes.mineOver));
});

test('neighbours can’t plunder a mine after its digging time is over', () => {
  const { server, client, player } = start();
  // The loop starts 30 mines, so the player gets 40 more attempts first.
  grant(player, `[permission:${Attempts.mines}:40]`);
  for (let k = 0; k < 30; k++) {
    client.request('WAR_YEWAIPICK', { type: 15 });
    client.request('WAR_YEWAISUDU');
    server.pass(5 * MINUTE);
    const { reward } = client.request('WAR_YEWAI');
    // This goes on to the end of the ten minutes that digging takes without a speed-up. A theft in
    // that second half would make the reward differ from the one read when digging ended.
    server.pass(5 * MINUTE);
    expect(client.request('WAR_YEWAI').reward).toBe(reward);
    client.request('WAR_YEWAILINGQU');
  }
});

test('each beast of a hunting ground can be fought once, some are caught, and ten catches bring a prize', () => {
  const { server, client, player } = start();
  const ground = () => client.request('WAR_YEWAISHLCHAX', { type: 1 });
  const { monster, serziMonste, time } = ground();
  expect(monster).toHaveLength(5);
  expect(serziMonste).toEqual([0, 0, 0, 0, 0]);
  expect(time - server.world.now()).toBe(2 * HOUR);
  client.request('WAR_YEWAIYOUERUSE', { id: 1 });
  expect(() => client.request('WAR_YEWAIYOUERUSE', { id: 1 })).toThrow(new Refusal(Codes.baited));
  // Asks for the ground anew at each hunt, since a refresh puts other beasts in the same places.
  // The 90 seconds let the fight run to its end, so the last update holds the result, and the exit
  // leaves the battle before the next hunt.
  const hunt = (index: number) => {
    client.request('WAR_YEWAIREWARDZHDOU', { id: ground().monster[index], type: 1, index });
    server.pass(90_000);
    const end = client.take('WarUpdateEvent').at(-1);
    client.request('WAR_EXIT');
    return end;
  };
  for (let index = 0; index < 5; index++) {
    expect(hunt(index)).toMatchObject({
      type: Records.end,
      result: Ends.won,
      rewards: expect.stringContaining('lord_points'),
    });
  }
  expect(ground().serziMonste).toEqual([1, 1, 1, 1, 1]);
  expect(ground().captureNum).toBeGreaterThan(0);
  expect(() => client.request('WAR_YEWAIREWARDZHDOU', { id: monster[0], type: 1, index: 0 })).toThrow(
    new Refusal(Codes.missing),
  );
  // Five hunts give five catches at most, and this prize needs ten.
  expect(() => client.request('WAR_YEWAIREWARDLQ', { index: 4 })).toThrow(new Refusal(Codes.fewCatches));
  const { monster: others } = client.request('WAR_YEWAIREWARDSHUAX', { type: 1 });
  // The new beast hasn't been fought, so what stops this hunt is that the five before it have used
  // up the attempts.
  expect(() => client.request('WAR_YEWAIREWARDZHDOU', { id: others[0], type: 1, index: 0 })).toThrow(
    new Refusal(Codes.noHunts),
  );
  server.pass(2 * HOUR);
  expect(ground()).toMatchObject({ baitNum: 0, serziMonste: [0, 0, 0, 0, 0] });

  grant(player, `[permission:${Attempts.hunting}:40]`);
  // Only the number of catches ends the loop. Each beast can be fought once, so a refresh comes
  // before every fifth hunt: k = 5 starts again at index 0 with new beasts.
  for (let k = 0; ground().captureNum < 10; k++) {
    if (k % 5 === 0) client.request('WAR_YEWAIREWARDSHUAX', { type: 1 });
    hunt(k % 5);
  }
  // Read after the loop, so that the 100 gold below come from the prize alone.
  const gold = held(player, 'gold');
  expect(client.request('WAR_YEWAIREWARDLQ', { index: 4 })).toMatchObject({ captureNum: 0 });
  expect(held(player, 'gold') - gold).toBe(100);
});

test('a victory takes no beast that came during the fight', () => {
  const { server, client } = start();
  const { monster } = client.request('WAR_YEWAISHLCHAX', { type: 1 });
  client.request('WAR_YEWAIREWARDZHDOU', { id: monster[0], type: 1, index: 0 });
  // The refresh comes while the fight is still running. The victory belongs to a beast that has
  // gone, so the new one in place 0 must stay unmarked.
  expect(client.request('WAR_YEWAIREWARDSHUAX', { type: 1 }).serziMonste).toEqual([0, 0, 0, 0, 0]);
  server.pass(90_000);
  expect(client.take('WarUpdateEvent').at(-1)).toMatchObject({ type: Records.end, result: Ends.won });
  expect(client.request('WAR_YEWAISHLCHAX', { type: 1 }).serziMonste).toEqual([0, 0, 0, 0, 0]);
});

test('a beast that was chosen just before the hunting ground changes can still be fought', () => {
  const { server, client } = start();
  const ground = () => client.request('WAR_YEWAISHLCHAX', { type: 1 });
  const { monster, time } = ground();
  const fight = () => client.request('WAR_YEWAIREWARDZHDOU', { id: monster[0], type: 1, index: 0 });
  // Half a second after the change, a client may still show the old beasts, so the old id must be
  // accepted.
  server.pass(2 * HOUR + 500);
  fight();
  client.request('WAR_EXIT');
  expect(ground().time).toBeGreaterThan(time + HOUR);
  // By chance, the same beast may come again.
  do server.pass(2 * HOUR + 5000);
  while (ground().monster[0] === monster[0]);
  // The loop has made sure that another beast stands in place 0, so the old id can no longer match
  // by chance.
  expect(fight).toThrow(new Refusal(Codes.missing));
});

test('dice lead over the board of destiny, where each cell pays once and chests need enough moves in a week', () => {
  const { server, client, player } = start();
  const board = () => client.request('DESTINY_INFO');
  expect(board()).toMatchObject({ pos: 1, goNum: 0, posStatus: 1 });
  expect(() => client.request('DESTINY_RESULT')).toThrow(new Refusal(Codes.missing));
  // Dice are items, one id for each face: 11901 is a one and 11906 a six. Choosing a step names
  // the item to use.
  for (let face = 1; face <= 6; face++) grant(player, `[item:${11900 + face}:9]`);
  grant(player, some({ copperKey: 1 }));
  const go = (face: number) => client.request('DESTINY_SELECT', { stepNum: 11900 + face });

  go(4); // a chest on cell 5
  const keys = held(player, 'item', Items.copperKey);
  const { eventType, reward } = client.request('DESTINY_RESULT');
  expect(eventType).toBe(4);
  expect(reward).not.toHaveLength(0);
  expect(keys - held(player, 'item', Items.copperKey)).toBe(1);
  expect(() => client.request('DESTINY_RESULT')).toThrow(new Refusal(Codes.missing));
  go(4); // a fight on cell 9, which is done even if it is lost
  client.request('DESTINY_RESULT');
  // Leaves the battle without waiting for its end, and the cell counts as done all the same.
  client.request('WAR_EXIT');
  expect(board()).toMatchObject({ pos: 9, posStatus: 1 });
  go(6);
  go(5); // past a chest to a pedlar on cell 20
  // Reaching the cell isn't enough to trade. The pedlar's shop opens only once the result of the
  // cell has been asked for.
  expect(() => client.request('WAR_SHOPEXCHANGE', { shopId: 191, goodsId: 19101, num: 1 })).toThrow(
    new Refusal(100314 /* 现在没有这件商品 */),
  );
  expect(client.request('DESTINY_RESULT')).toMatchObject({ eventType: 3 });
  client.request('WAR_SHOPEXCHANGE', { shopId: 191, goodsId: 19101, num: 1 });
  expect(board()).toMatchObject({ goNum: 4, shopType: [191] });

  for (let k = 0; k < 10; k++) client.request('DESTINY_RANDOM');
  expect(() => client.request('DESTINY_RANDOM')).toThrow(new Refusal(Codes.noAttempts));
  // Four chosen dice and ten random ones make 14 moves, one too few for the first chest. The next
  // die makes it 15.
  expect(() => client.request('DESTINY_DRAW', { id: 1 })).toThrow(new Refusal(Codes.missing));
  go(1);
  client.request('DESTINY_DRAW', { id: 1 });
  expect(() => client.request('DESTINY_DRAW', { id: 1 })).toThrow(new Refusal(Codes.missing));
  expect(board()).toMatchObject({ goNum: 15, takedBox: [1] });
  server.pass(DAY);
  // A new day closes the pedlar's shop but keeps the moves, which count for the week.
  expect(board()).toMatchObject({ goNum: 15, shopType: [] });
  // The first day is a Wednesday.
  server.pass(4 * DAY);
  expect(board()).toMatchObject({ goNum: 0, takedBox: [] });
});

test('an unopened chest of the board of destiny comes by letter when the week ends', () => {
  const { server, client, player } = start();
  for (let face = 1; face <= 3; face++) grant(player, `[item:${11900 + face}:5]`);
  // Uses five dice of each of three faces, which makes exactly the 15 moves that the first chest
  // needs, and leaves the chest unopened.
  for (let k = 0; k < 15; k++) client.request('DESTINY_SELECT', { stepNum: 11901 + (k % 3) });
  // The first day is a Wednesday.
  server.pass(5 * DAY);
  const [kept] = client.letters(letters.yesterday);
  expect(kept.attach).toContain('[star_point:-1:100]');
  // The new week starts from zero, so the chest can't be opened on the board as well as come by
  // letter.
  expect(client.request('DESTINY_INFO')).toMatchObject({ goNum: 0, takedBox: [] });
});
