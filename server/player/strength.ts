import { SHARE } from '../../src/config/share';
import type { AttributeVo } from '../../src/config/tables/AttributeDefinition';
import { Tuning } from '../../src/config/tuning';
import type {
  EquipjewelVo,
  EquipReiningVo,
  EquipResonateVo,
  EquipStarVo,
  EquipSuitVo,
  EquipUpVo,
  EquipVo,
} from '../../src/player/equip/tables';
import type { AvancedVo, RefiningVo, SoulVo, StarVo, TalentVo, UpEffectVo, UpVo } from '../../src/player/hero/tables';
import type { UnitVo } from '../../src/player/hero/UnitVo';
import { type Row, rows, tunedText } from '../core/tables';
import type { Piece } from './equipment';

// What a hero can do: its row, all growth, and what it wears, by the same rows that the client previews them with.

const heroes = rows<Row<typeof UnitVo>>('hero_list');
const levels = rows<Row<typeof UpEffectVo>>('hero_level_effect');
const learning = rows<Row<typeof UpVo>>('hero_level_exp', 'level', 'quality');
const advances = rows<Row<typeof AvancedVo>>('hero_evolve');
const stars = rows<Row<typeof StarVo>>('hero_star', 'quality');
const souls = rows<Row<typeof SoulVo>>('hero_soul');
const talents = rows<Row<typeof TalentVo>>('hero_talent');
const training = rows<Row<typeof RefiningVo>>('hero_exe_formula');

const pieces = rows<Row<typeof EquipVo>>('equip');
const enhancing = rows<Row<typeof EquipUpVo>>('equip_level', 'type', 'quality');
const refining = rows<Row<typeof EquipReiningVo>>('equip_refine', 'type', 'quality');
const gems = rows<Row<typeof EquipjewelVo>>('equip_gem', 'gem');
const pieceStars = rows<Row<typeof EquipStarVo>>('equip_star', 'type', 'quality', 'stage');
const resonance = rows<Row<typeof EquipResonateVo>>('equip_resonate', 'type');
const suits = rows<Row<typeof EquipSuitVo>>('equip_suit', 'type', 'suit_num');

const weights = rows<Row<typeof AttributeVo>>('fighting', 'effect');

/** A hero's own growth; what is absent has not begun. */
export interface Growth {
  heroId: number;
  level: number;
  stages?: number;
  star?: number;
  atkLtCnt?: number;
  defLtCnt?: number;
  mdefLtCnt?: number;
  hpLtCnt?: number;
}
export type Worn = Pick<Piece, 'itemId' | 'enhanceLv' | 'refiningLv' | 'startLv' | 'jewels'>;

/** Attributes by their keys in the table "fighting". */
export type Values = Record<string, number>;

const MAIN = ['att', 'def', 'm_def', 'hp'] as const;
const RATES = ['hit', 'miss', 'crt', 'ant', 'att_add', 'att_res', 'skill_add', 'skill_res', 'fury_base'] as const;
const FITS_ALL = 4;

/** Texts like "[att:120];[hp:900]", taken apart. The rows have only so many, and battles need them often. */
const known = new Map<string, [key: string, value: number][]>();
function attributesOf(text: string): [key: string, value: number][] {
  let pairs = known.get(text);
  if (!pairs) {
    pairs = [...text.matchAll(/\[(\w+)[:,](-?\d+)\]/g)].map(([, key, value]) => [key, Number(value)]);
    known.set(text, pairs);
  }
  return pairs;
}

/** Adds attributes to the sums, so many times over. */
export function add(sums: Values, attributes = '', times = 1): void {
  for (const [key, value] of attributesOf(attributes)) sums[key] = (sums[key] ?? 0) + value * times;
}

export function addAll(sums: Values, more: Values): void {
  for (const key in more) sums[key] = (sums[key] ?? 0) + more[key];
}

export const shareOf = (sums: Values): Values =>
  Object.fromEntries(Object.entries(sums).map(([key, value]) => [key, value * SHARE]));

/** What a hero has in battle. `shared` is what all have from elsewhere, such as the line-up's arrays. */
export function valuesOf(hero: Growth, worn: readonly Worn[] = [], shared: Values = {}): Values {
  const row = heroes.find(hero.heroId)!;
  const sums = { ...shared };
  for (const key of [...MAIN, ...RATES]) sums[key] = (sums[key] ?? 0) + (row[key] ?? 0);
  grow(sums, hero, row);
  for (const piece of worn) wear(sums, piece);
  if (worn.length) wearTogether(sums, worn);
  for (const key of MAIN) sums[key] = Math.floor(sums[key] * (1 + (sums[`${key}_percent`] ?? 0) / 10000));
  return Object.fromEntries([...MAIN, ...RATES].map((key) => [key, sums[key]]));
}

/** The power that the client shows. */
export const fightingOf = (values: Values): number =>
  Math.floor(Object.entries(values).reduce((sum, [key, value]) => sum + value * (weights.find(key)?.fighting ?? 0), 0));

function grow(sums: Values, hero: Growth, row: Row<typeof UnitVo>): void {
  const { level, stages = 0, star = 0, atkLtCnt = 0, defLtCnt = 0, mdefLtCnt = 0, hpLtCnt = 0 } = hero;
  const { quality, hero_job, levelup_id, coefficient } = row;
  const factor = coefficient / 10000;
  // Every level adds whole points, as the client foretells them.
  const gain: Values = {};
  add(gain, levels.find(levelup_id)?.effect, factor);
  for (const key of Object.keys(gain)) sums[key] += Math.floor(gain[key]) * (level - 1);
  for (let learnt = 5; learnt <= level; learnt += 5) add(sums, learning.find(learnt, quality)?.effect);
  add(sums, advances.find(levelup_id)?.effect, stages);
  add(sums, stars.find(quality)?.effect, star * factor);
  [atkLtCnt, defLtCnt, mdefLtCnt, hpLtCnt].forEach((count, k) => {
    add(sums, training.find(k + 1)?.effect, count);
  });
  for (const soul of souls.all) if (soul.quality === quality && soul.star_lv <= star) add(sums, soul.effect);
  for (const talent of talents.all) {
    if (talent.quality !== quality || talent.hero_job !== hero_job) continue;
    if (talent.stage_level <= stages) add(sums, talent.effect);
  }
}

function wear(sums: Values, { itemId, enhanceLv, refiningLv, startLv, jewels }: Worn): void {
  const piece = pieces.find(itemId)!;
  const { type, quality, stage, mold } = piece;
  const shares = tunedText(type === 1 ? Tuning.weaponShares : Tuning.armourShares).split(';');
  const share = mold === FITS_ALL ? 1 : Number(shares[mold - 1]) / 100;
  const own: Values = {};
  for (const key of MAIN) own[key] = piece[key] ?? 0;
  add(own, enhancing.find(type, quality)?.effect, enhanceLv * share);
  add(own, refining.find(type, quality)?.effect, refiningLv * share);
  add(own, pieceStars.find(type, quality, stage)?.effect, startLv);
  for (const [slot, level] of levelsOf(jewels).entries()) add(own, gems.find(slot + 1)?.effect, level);
  for (const [key, value] of Object.entries(own)) sums[key] = (sums[key] ?? 0) + Math.floor(value);
}

const levelsOf = (jewels: string): number[] => jewels.split(';').slice(1).map(Number);

/** Sets, and every ten levels that all four pieces have reached. */
function wearTogether(sums: Values, worn: readonly Worn[]): void {
  const counts = new Map<number, number>();
  for (const { itemId } of worn) {
    const suit = pieces.find(itemId)!.suit_id ?? 0;
    counts.set(suit, (counts.get(suit) ?? 0) + 1);
  }
  for (const [suit, count] of counts) {
    for (let number = 2; number <= count; number++) add(sums, suits.find(suit, number)?.effect);
  }
  if (worn.length < 4) return;
  const tracks = [
    worn.map(({ enhanceLv }) => enhanceLv),
    worn.map(({ refiningLv }) => refiningLv),
    worn.flatMap(({ jewels }) => levelsOf(jewels)),
  ];
  tracks.forEach((track, k) => {
    add(sums, resonance.find(k + 1)?.effect, Math.floor(Math.min(...track) / 10));
  });
}
