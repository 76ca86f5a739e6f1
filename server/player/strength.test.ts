/*
 * Checks the computed strength of heroes against the real tables and against what the client's own
 * equipment code shows. It goes from a hero without growth or equipment to a single piece, and
 * then to the bonuses that four pieces give together. The tables have to be set before the first
 * test, since both the inputs and the expected numbers come from them.
 */
import { beforeAll, expect, test } from 'vitest';
import { equipId } from '../../content/tables/equipList';
import type { Values } from '../../src/config/growth';
import { EquipDefinition } from '../../src/player/equip/tables';
import { UnitDefinition } from '../../src/player/hero/tables';
import { setRealTables } from '../../test/tables';
import { fightingOf, valuesOf } from './strength';

beforeAll(setRealTables);

const HERO = 1070;
const bare = { enhanceLv: 0, refiningLv: 0, startLv: 0, jewels: '0;0;0;0;0' };
/**
 * Leaves out values that didn't grow, so the keys alone tell what a piece affects.
 */
const gain = (values: Values, than: Values): Values =>
  Object.fromEntries(
    Object.keys(values).flatMap((key) => (values[key] > than[key] ? [[key, values[key] - than[key]]] : [])),
  );

test('a new hero is as strong as its row says', () => {
  for (const { heroId, fighting } of UnitDefinition.instance.rows) {
    expect(fightingOf(valuesOf({ heroId, level: 1 })), `${heroId}`).toEqual(fighting);
  }
});

test.each([
  [6, 1, 1],
  [6, 2, 3],
  [5, 4, 4],
])('a piece of grade %i, mold %i, slot %i gives what the client shows for it', (quality, mold, slot) => {
  const piece = {
    ...bare,
    itemId: equipId(quality, 3, mold, slot),
    enhanceLv: 40,
    refiningLv: 10,
    jewels: '0;1;2;3;4',
  };
  // The client computes its values from the row with the fields of this piece laid over it.
  const shown = Object.assign(EquipDefinition.instance.getVo(piece.itemId), piece).getAttributes();
  const given = gain(valuesOf({ heroId: HERO, level: 1 }, [piece]), valuesOf({ heroId: HERO, level: 1 }));
  // `wear` rounds every value of a piece down, so small differences are allowed.
  for (const [key, value] of shown) expect(Math.abs(given[key] - value)).toBeLessThan(2);
  expect(Object.keys(given).sort()).toEqual(shown.map(([key]) => key).sort());
});

test('bonuses of sets and resonance need all four pieces', () => {
  const worn = [1, 2, 3, 4].map((slot) => ({ ...bare, itemId: equipId(6, 1, 1, slot) }));
  const att = (pieces: typeof worn) => valuesOf({ heroId: HERO, level: 9 }, pieces).att;
  const plain = att(worn.slice(0, 3));
  // The fourth piece of the set raises attack by 5.5 %. Ten levels of each piece raise it by another 5 %, beside their
  // own values.
  expect(att(worn) / plain).toBeCloseTo(1.055, 2);
  const enhanced = (levels: number[]) => att(worn.map((piece, k) => ({ ...piece, enhanceLv: levels[k] })));
  // The lowest level counts: 9 gives no full ten, so a single missing level costs all four pieces
  // the bonus.
  expect(enhanced([10, 10, 10, 9])).toBeLessThan(enhanced([10, 10, 10, 10]));
});
