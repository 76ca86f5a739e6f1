/*
 * Checks how growth, equipment and the place in the line-up pass from one hero to a successor,
 * through the request `HERO_SUCCEED`. Each test starts with hero 1001 in the line-up, grown to
 * `GROWN`, and brings in a successor with `newcomer`. Several then run the succession in the other
 * direction, to show that nothing is lost on the way.
 */
import { beforeEach, expect, test } from 'vitest';
import { equipId } from '../../content/tables/equipList';
import { Ledger } from '../../test/ledger';
import { Codes } from '../core/refusal';
import { rows } from '../core/tables';
import { addHero, type Hero, lineUp } from '../player/heroes';
import { addPiece, equipment, wornBy } from '../player/pieces';
import { heroRules } from '../player/training';
import { furnaceReturnsFeature } from './furnaceReturns';

/**
 * Each value here differs from the one in `NEW`, so a field that failed to move would show up.
 */
const GROWN = { level: 55, stages: 16, star: 5, starExp: 3, atkLtCnt: 6, defLtCnt: 5, mdefLtCnt: 5, hpLtCnt: 5 };
const NEW = { level: 1, stages: 0, star: 0, starExp: 0, atkLtCnt: 0, defLtCnt: 0, mdefLtCnt: 0, hpLtCnt: 0 };
const heroRows = rows<{ id: number; quality: number; e_mold: number }>('hero_list');

let ledger: Ledger;
/**
 * The player's own hero, not a copy, so the tests read its state after a succession directly.
 */
let before: Hero;
beforeEach(() => {
  ledger = new Ledger();
  Object.assign(ledger.player, { level: 90, dungeonId: 323 });
  before = lineUp(ledger.player).find(({ heroId }) => heroId === 1001)!;
  Object.assign(before, GROWN);
});

const moldOf = ({ heroId }: Hero) => heroRows.find(heroId)!.e_mold;
/** Adds a hero of that grade, who can wear the same equipment. */
function newcomer(grade: number, mold = moldOf(before)): Hero {
  // Hero 1004 is in the line-up from the start, as the last test relies on, and a second hero of a
  // kind there would be refused.
  const kind = heroRows.all.find(({ id, quality, e_mold }) => id > 1004 && quality === grade && e_mold === mold);
  return addHero(ledger.player, kind!.id);
}
/**
 * `heroPid` is the id of this one hero, not the `heroId` of its kind.
 */
const succeed = ({ id }: Hero, pos: number) => ledger.ask('HERO_SUCCEED', { heroPid: id, pos });

test('a successor takes over the growth of the hero before, and gives it back in the same way', () => {
  const heir = newcomer(7);
  Object.assign(before, { awakenLv: 4 });
  // Read before the succession, which sets the place of the replaced hero to 0.
  const { teamPos } = before;
  // The succession costs nothing, and nothing comes into the bag.
  expect(succeed(heir, teamPos)).toEqual({ answer: undefined });
  // Awakening stays where it was: the heir remains at 0 and the hero before keeps 4.
  expect([heir, before]).toMatchObject([
    { ...GROWN, teamPos, awakenLv: 0 },
    { ...NEW, teamPos: 0, awakenLv: 4 },
  ]);
  expect(succeed(before, teamPos)).toEqual({ answer: undefined });
  expect([heir, before]).toMatchObject([NEW, { ...GROWN, awakenLv: 4 }]);
});

test('a successor keeps each value that is higher than that of the hero before', () => {
  const heir = Object.assign(newcomer(6), { level: 70, stages: 2, star: 5, starExp: 4 });
  succeed(heir, before.teamPos);
  // The heir ends with the higher of each pair, such as level 70 over 55 and stages 16 over 2. The
  // hero before is left with the lower ones.
  expect(heir).toMatchObject({ ...GROWN, level: 70, starExp: 4 });
  expect(before).toMatchObject({ ...NEW, level: 55, stages: 2, star: 5, starExp: 3 });
});

test('a successor takes over only as much training as their grade allows, and the rest is not lost', () => {
  const { teamPos } = before;
  // The first limit is the one for `atkLtCnt`.
  const [low, high] = [3, 7].map((grade) => heroRules.trainingLimits(grade, ledger.player.level)[0]);
  expect(low).toBeLessThan(high);
  const [plain, strong] = [newcomer(3), newcomer(7)];
  succeed(strong, teamPos);
  // Raised to the limit of grade 7, which is more than grade 3 can hold, so the next succession
  // has to split it.
  strong.atkLtCnt = high;
  succeed(plain, teamPos);
  expect(plain.atkLtCnt).toEqual(low);
  // What the plain hero can't take stays with the strong one, and the two parts add up to `high`
  // again when the strong one returns.
  expect(strong.atkLtCnt).toEqual(high - low);
  succeed(strong, teamPos);
  expect(plain.atkLtCnt).toBe(0);
  expect(strong.atkLtCnt).toEqual(high);
});

test('the same growth is worth the same on heroes of all grades', () => {
  const { player } = ledger;
  const spent = [3, 4, 5, 6, 7].map((grade) => {
    const { id } = Object.assign(newcomer(grade), { ...GROWN, level: 160 });
    return furnaceReturnsFeature.melts.hero.worth(player, id, true);
  });
  // Equal worths fall together in the set, so one entry means that all five grades agree.
  expect(new Set(spent).size).toBe(1);
});

test('equipment that was made for another figure is changed to fit the successor, and back again', () => {
  const { player } = ledger;
  // Always another figure from 1 to 3: 1 becomes 2, 2 becomes 3, and 3 becomes 1.
  const otherMold = (moldOf(before) % 3) + 1;
  const [own, others] = [moldOf(before), otherMold].map((mold) => equipId(6, 3, mold, 1));
  const worn = Object.assign(addPiece(player, own), { belongPid: before.id, enhanceLv: 30, jewels: '0;3;0;0;0' });
  // Counted to show that the piece is changed in place: no second piece appears, and none goes
  // missing.
  const { length } = [...equipment(player)];
  const { teamPos } = before;
  const heir = newcomer(6, otherMold);
  succeed(heir, teamPos);
  expect(wornBy(player, heir.id)).toEqual([worn]);
  expect(worn).toMatchObject({ itemId: others, enhanceLv: 30, jewels: '0;3;0;0;0' });
  succeed(before, teamPos);
  expect(worn.itemId).toEqual(own);
  expect(worn.belongPid).toEqual(before.id);
  expect([...equipment(player)].length).toEqual(length);
});

test('the client is told which equipment from the bag a successor wears', () => {
  const { player, client } = ledger;
  const otherMold = (moldOf(before) % 3) + 1;
  const heir = newcomer(6, otherMold);
  const { id } = addPiece(player, equipId(6, 3, otherMold, 1));
  // Clears what adding the hero and the piece has caused, so that the events below come from the
  // succession alone.
  player.world.sendTold();
  client.take();
  succeed(heir, before.teamPos);
  expect(client.take('EquipInfoEvent').flat()).toContainEqual(expect.objectContaining({ id, belongPid: heir.id }));
});

test('no hero succeeds to an empty place, or stands beside another hero of the same kind', () => {
  expect(succeed(newcomer(6), 5)).toEqual({ refused: Codes.missing });
  expect(succeed(addHero(ledger.player, 1004), before.teamPos)).toEqual({ refused: Codes.sameKind });
  // Both refusals come before any growth moves, so the hero before still has all of it.
  expect(before).toMatchObject(GROWN);
});
