/*
 * Checks the real content tables against one another: sources of goods, contents of boxes, tuned
 * rewards, equipment and chat tips must all lead to rows that exist. Most checks collect the
 * offenders and compare them with an empty list, so a failure shows which rows are wrong.
 */
import { beforeAll, expect, test } from 'vitest';
import { getRewardPreview, getRewards } from '../../src/config/formats/rewards';
import { some } from '../../src/config/items';
import { ConfigDefinition, tuned } from '../../src/config/loading/ConfigDefinition';
import { DebrisDefinition } from '../../src/config/tables/DebrisDefinition';
import { DropVo } from '../../src/config/tables/DropDefinition';
import { FunDefinition } from '../../src/config/tables/FunDefinition';
import { GoodsDefinition } from '../../src/config/tables/GoodsDefinition';
import { ItemDefinition } from '../../src/config/tables/ItemDefinition';
import { RecordDefinition } from '../../src/config/tables/RecordDefinition';
import { Tuning } from '../../src/config/tuning';
import { setFeatures } from '../../src/core/feature';
import { features } from '../../src/features';
import { EquipDefinition, EquipSuitDefinition, type EquipVo } from '../../src/player/equip/tables';
import { setRealTables } from '../../test/tables';

beforeAll(async () => {
  setFeatures(features);
  // Awaited, so that no test starts before the tables are there.
  await setRealTables();
});

/**
 * Functions rather than constants, because the tables are filled only after this module has been
 * read.
 */
const items = () => ItemDefinition.instance.rows;
const chips = () => DebrisDefinition.instance.rows;
const equip = () => EquipDefinition.instance.rows;

test('every function that goods name as their source exists and leads somewhere', () => {
  const goods = [...items(), ...chips(), ...equip(), ...GoodsDefinition.instance.rows];
  // Only the function's number counts here: '36;19,1' gives '36' and '19'. Goods without a source
  // would add an empty string, which the filter drops.
  const named = new Set(
    goods.flatMap(({ guide }) =>
      guide
        .split(';')
        .filter(Boolean)
        .map((part) => part.split(',')[0]),
    ),
  );
  expect([...named].filter((id) => !FunDefinition.instance.find(id)?.guide)).toEqual([]);
});

test('the client can show the contents of every box and fragment', () => {
  const isShown = (reward: string): boolean => {
    const shown = getRewardPreview(reward);
    // `every` is true for an empty list, so a reward that yields nothing needs the check of the
    // length.
    return shown.length > 0 && shown.every(({ name, pic, num }) => name && pic && num > 0);
  };
  const boxes = items().filter(({ reward }) => reward && !reward.includes('permission'));
  // Keeps the next check from passing merely because hardly any boxes were found.
  expect(boxes.length).toBeGreaterThan(100);
  expect([...boxes, ...chips()].filter(({ reward }) => !isShown(reward)).map(({ name }) => name)).toEqual([]);
});

test('rewards among the tuning values name goods that exist, and how many', () => {
  const isWhole = (value: string): boolean => {
    const all = getRewards(value);
    // An entry that is a drop passes by its type alone; others need an amount, a name and a
    // picture.
    return all.length > 0 && all.every((one) => one instanceof DropVo || (one.num > 0 && one.name && one.pic));
  };
  const rewards = ConfigDefinition.instance.rows.filter(({ value }) => value.startsWith('['));
  expect(rewards.filter(({ value }) => !isWhole(value))).toEqual([]);
  // Tests the helper itself, which must refuse both an unknown item and an amount of 0.
  expect(['[item:99999:10]', some({ advancePill: 0 })].some(isWhole), 'what is missing, or none of it').toBe(false);
});

test('each piece of equipment is stronger than all pieces of the stage before in its slot', () => {
  const power = (piece: EquipVo): number => {
    piece.setZdl();
    return piece.getZdl();
  };
  for (let stage = 2; stage <= 10; stage++) {
    for (const slot of [1, 2, 3, 4]) {
      const of = (wanted: number) => equip().filter((piece) => piece.stage === wanted && piece.type === slot);
      // The weakest piece of a stage has to beat the strongest of the one before.
      expect(Math.min(...of(stage).map(power))).toBeGreaterThan(Math.max(...of(stage - 1).map(power)));
    }
  }
});

test('each piece of equipment can be forged into the next stage, and every set is complete', () => {
  for (const piece of equip()) {
    const next = EquipDefinition.instance.find(piece.cast_id);
    expect(piece.cast_max ? !next : next?.stage === piece.stage + 1 && next.type === piece.type).toBe(true);
    if (!piece.suit_id) continue;
    const rows = [2, 3, 4].map((count) => EquipSuitDefinition.instance.getVo(piece.suit_id, count));
    // Split first, so that an id can't match as part of a longer one.
    expect(rows.every((row) => row?.suit_equip.split(';').includes(String(piece.itemId)))).toBe(true);
  }
});

test('the chat has a text for each of its tips', () => {
  const count = tuned(Tuning.chatTips);
  // The texts have consecutive numbers from 200: with five tips, 200 to 204.
  const tips = Array.from({ length: count }, (_, k) => RecordDefinition.instance.getRecordVo(200 + k)?.txt);
  expect(tips.every(Boolean)).toBe(true);
});
