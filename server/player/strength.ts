/*
 * Adds up everything that makes a hero strong into one record of values, and weighs these into a
 * single number for power. `valuesOf` begins with the shared values and the hero's row, then adds
 * growth, each worn piece, and what the pieces give together; `raised` comes last and so works on
 * the complete sums. Nothing is stored here, so callers can also pass growth or pieces that a hero
 * doesn't have yet, as `nextSteps` does.
 */
import { add, addSets, type Grown, grow, MAIN, raised, TEAM_SHARE, VALUES, type Values } from '../../src/config/growth';
import type { AttributeVo } from '../../src/config/tables/AttributeDefinition';
import { Tuning } from '../../src/config/tuning';
import { shareOfMold } from '../../src/player/equip/rules';
import type {
  EquipjewelVo,
  EquipReiningVo,
  EquipResonateVo,
  EquipStarVo,
  EquipSuitVo,
  EquipUpVo,
  EquipVo,
} from '../../src/player/equip/tables';
import type { AvancedVo, RefiningVo, SoulVo, StarVo, TalentVo, UpEffectVo } from '../../src/player/hero/tables';
import type { UnitVo } from '../../src/player/hero/UnitVo';
import { type Row, rows, tunedText } from '../core/tables';
import type { Piece } from './pieces';

// What a hero can do, from the hero's row, growth and equipment. The client uses the same rows for its previews.

const heroRows = rows<Row<typeof UnitVo>>('hero_list');
/**
 * The names after a table are its key columns, and `find` takes their values in the same order.
 */
const growthTables = {
  levels: rows<Row<typeof UpEffectVo>>('hero_level_effect'),
  advances: rows<Row<typeof AvancedVo>>('hero_evolve'),
  stars: rows<Row<typeof StarVo>>('hero_star', 'quality'),
  souls: rows<Row<typeof SoulVo>>('hero_soul', 'star_lv', 'quality'),
  talents: rows<Row<typeof TalentVo>>('hero_talent', 'stage_level', 'hero_job', 'quality'),
  training: rows<Row<typeof RefiningVo>>('hero_exe_formula'),
};

const pieceRows = rows<Row<typeof EquipVo>>('equip');
const enhancing = rows<Row<typeof EquipUpVo>>('equip_level', 'type', 'quality');
const refining = rows<Row<typeof EquipReiningVo>>('equip_refine', 'type', 'quality');
const gems = rows<Row<typeof EquipjewelVo>>('equip_gem', 'gem');
const pieceStars = rows<Row<typeof EquipStarVo>>('equip_star', 'type', 'quality', 'stage');
const resonance = rows<Row<typeof EquipResonateVo>>('equip_resonate', 'type');
const suits = rows<Row<typeof EquipSuitVo>>('equip_suit', 'type', 'suit_num');

const weights = rows<Row<typeof AttributeVo>>('fighting', 'effect');

export interface Growth extends Grown {
  heroId: number;
}
/**
 * Only what affects the values, so that changed copies of pieces will do as well.
 */
export type Worn = Pick<Piece, 'itemId' | 'enhanceLv' | 'refiningLv' | 'startLv' | 'jewels'>;

export const shareOf = (sums: Values): Values =>
  Object.fromEntries(Object.entries(sums).map(([key, value]) => [key, value * TEAM_SHARE]));

/** The values of a hero in battle. `shared` is what all heroes get from elsewhere, such as formations. */
export function valuesOf(hero: Growth, worn: readonly Worn[] = [], shared: Values = {}): Values {
  const row = heroRows.find(hero.heroId)!;
  const { quality, hero_job: job, levelup_id, coefficient } = row;
  // A copy, because all further steps add to `sums`, while callers use the same `shared` for
  // several calculations.
  const sums = { ...shared };
  for (const key of VALUES) sums[key] = (sums[key] ?? 0) + (row[key] ?? 0);
  // The row holds the coefficient in ten-thousandths: 12500 means 1.25.
  grow(sums, growthTables, { quality, job, levelup_id, coefficient: coefficient / 10000 }, hero);
  for (const piece of worn) wear(sums, piece);
  if (worn.length) wearTogether(sums, worn);
  return raised(sums);
}

/** The power that the client shows. */
export const fightingOf = (values: Values): number =>
  Math.floor(Object.entries(values).reduce((sum, [key, value]) => sum + value * (weights.find(key)?.fighting ?? 0), 0));

function wear(sums: Values, { itemId, enhanceLv, refiningLv, startLv, jewels }: Worn): void {
  const piece = pieceRows.find(itemId)!;
  const { type, quality, stage, mold } = piece;
  const share = shareOfMold(mold, tunedText(type === 1 ? Tuning.weaponShares : Tuning.armourShares));
  const values: Values = {};
  for (const key of MAIN) values[key] = piece[key] ?? 0;
  // The share of the mold scales levels of enhancing and refining: 40 levels with a share of 0.5
  // count as 20. Stars and gems below count in full.
  add(values, enhancing.find(type, quality)?.effect, enhanceLv * share);
  add(values, refining.find(type, quality)?.effect, refiningLv * share);
  add(values, pieceStars.find(type, quality, stage)?.effect, startLv);
  // Sockets count from 0 here and gems from 1, so the first socket takes the row of gem 1.
  for (const [slot, level] of levelsOf(jewels).entries()) add(values, gems.find(slot + 1)?.effect, level);
  // Rounds down for each piece, not for the total: two pieces with 10.6 each add 20, not 21.
  for (const [key, value] of Object.entries(values)) sums[key] = (sums[key] ?? 0) + Math.floor(value);
}

/**
 * Leaves out the first field: '0;1;2;3;4' becomes 1, 2, 3, 4.
 */
const levelsOf = (jewels: string): number[] => jewels.split(';').slice(1).map(Number);

/** Adds what worn pieces give together: sets, and a bonus for every ten levels that all four pieces have reached. */
function wearTogether(sums: Values, worn: readonly Worn[]): void {
  addSets(
    sums,
    suits,
    worn.map(({ itemId }) => pieceRows.find(itemId)!.suit_id ?? 0),
  );
  if (worn.length < 4) return;
  // The order matters: the position, counted from 1, is the `type` in the resonance table.
  const tracks = [
    worn.map(({ enhanceLv }) => enhanceLv),
    worn.map(({ refiningLv }) => refiningLv),
    worn.flatMap(({ jewels }) => levelsOf(jewels)),
  ];
  tracks.forEach((track, k) => {
    // Levels 12, 10, 25 and 19 have 10 as their lowest, which gives the effect once. It comes
    // twice when all have reached 20.
    add(sums, resonance.find(k + 1)?.effect, Math.floor(Math.min(...track) / 10));
  });
}
