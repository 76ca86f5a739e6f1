import { some } from '../../src/config/items';
import type { RowOf } from '../../src/config/loading/table';
import type { EquipVo } from '../../src/player/equip/tables';
import { origins } from './function';
import { upTo } from './heroGrowth';

// All equipment by a formula: ten stages, four slots, five grades. Every hero can wear grades 3 to 5. Grades 6 and 7
// belong to sets for one kind of hero. A piece of a higher stage always beats one of a lower stage, whatever their
// grades.

type Equip = RowOf<typeof EquipVo>;

const STAGES = 10;
export const stages = upTo(STAGES);
export const slots = [1, 2, 3, 4] as const;
export const grades = [3, 4, 5, 6, 7];

/** The material of each stage. */
export const materials = ['青竹', '熟铜', '精铁', '寒钢', '云纹', '流火', '玄霜', '星陨', '龙鳞', '天曜'];
/** The kinds of hero that can wear sets, by mold. */
const wearers = ['猛将', '军师', '统帅'];

/** Names of sets by grade, mold and stage. Sets of grade 7 begin with stage 6. */
const setNames: Record<number, string[][]> = {
  6: [
    ['裂石', '赤霄', '狂澜', '焚野', '断岳', '惊雷', '怒蛟', '陷阵', '吞日', '崩云'],
    ['听雨', '墨竹', '流萤', '鹤影', '观澜', '扶风', '栖霞', '寒星', '照夜', '凌波'],
    ['护山', '长风', '青关', '铁衣', '镇海', '定疆', '承岳', '飞云', '擎天', '御极'],
  ],
  7: [
    ['烈阳', '破穹', '镇狱', '龙吟', '太初'],
    ['月华', '星河', '万象', '凤鸣', '太虚'],
    ['山河', '千秋', '鼎盛', '麟威', '太平'],
  ],
};

export const setNameOf = (quality: number, stage: number, mold: number): string =>
  setNames[quality][mold - 1][quality === 7 ? stage - 6 : stage - 1];

/** Names of pieces by mold and slot. Mold 4 has a name for each of the grades 3 to 5. */
const nouns: Record<number, string[][]> = {
  1: [['战刀'], ['重铠'], ['战盔'], ['战靴']],
  2: [['羽扇'], ['法袍'], ['玉冠'], ['云履']],
  3: [['长枪'], ['鳞甲'], ['将盔'], ['马靴']],
  4: [
    ['短剑', '长剑', '宝剑'],
    ['轻甲', '皮甲', '战甲'],
    ['轻盔', '皮盔', '战盔'],
    ['轻靴', '皮靴', '战靴'],
  ],
};

/** Pictures of the slots, for pieces without a drawing of their own. */
const signs = ['broadsword', 'breastplate', 'closed-barbute', 'boots'];

export const equipId = (quality: number, stage: number, mold: number, slot: number): number =>
  quality * 10000 + stage * 100 + mold * 10 + slot;

/** The molds that have pieces of a grade. */
export const moldsOf = (quality: number): number[] => (quality > 5 ? [1, 2, 3] : [4]);
/** The grades that have pieces of a stage. */
export const gradesOf = (stage: number): number[] => (stage > 5 ? [3, 4, 5, 6, 7] : [3, 4, 5, 6]);

/**
 * A stage multiplies the values by this, which is more than the difference between the lowest and the highest grade.
 */
const STAGE_GAIN = 1.7;
const gradeGain: Record<number, number> = { 3: 1, 4: 1.12, 5: 1.25, 6: 1.42, 7: 1.6 };
/** The main attribute of each slot, and its value at the first stage. */
const main = [
  ['att', 40],
  ['hp', 400],
  ['def', 20],
  ['m_def', 20],
] as const;

export const mainOf = (slot: number): string => main[slot - 1][0];
/** The main attribute that a step of growth adds. `attack` is the value for a weapon of grade 3. */
export const growthOf = (slot: number, quality: number, attack: number): string => {
  const [key, first] = main[slot - 1];
  return `[${key}:${Math.round(((attack * first) / main[0][1]) * gradeGain[quality] ** 4)}]`;
};

/** The name of a piece's picture. Each stage has its own material. */
export const pictureOf = (quality: number, stage: number, mold: number, slot: number) => ({
  name: `equip_${mold}${slot}_${stage}_${quality}`,
  look: signs[slot - 1],
});

function pieceOf(quality: number, stage: number, mold: number, slot: number): Equip {
  const isSet = quality > 5;
  const [key, first] = main[slot - 1];
  const setName = isSet && setNameOf(quality, stage, mold);
  const isLast = stage === STAGES;
  const late = Math.max(0, stage - 4);
  return {
    id: equipId(quality, stage, mold, slot),
    name: isSet ? setName + nouns[mold][slot - 1][0] : materials[stage - 1] + nouns[4][slot - 1][quality - 3],
    title: isSet ? wearers[mold - 1] : '',
    intro: isSet ? `${setName}套装之一，${wearers[mold - 1]}可以穿戴。` : `用${materials[stage - 1]}打造，谁都能穿戴。`,
    pic: pictureOf(quality, stage, mold, slot).name,
    guide: origins(isSet ? '154;31,0' : '20;21;31,0'),
    quality,
    type: slot,
    [key]: Math.round(first * STAGE_GAIN ** (stage - 1) * gradeGain[quality]),
    suit_id: isSet ? quality * 1000 + stage * 10 + mold : 0,
    cast_id: isLast ? 0 : equipId(quality, stage + 1, mold, slot),
    cast_max: isLast ? 1 : 0,
    cast_pro: isLast ? 0 : 100 - stage * 5,
    cast_cost: isLast ? '' : some({ iron: stage * stage * (quality - 2) * 50, copper: stage * stage * 20000 }),
    // Sets come after the other pieces of their stage, each in a group of its own.
    client_group: 10 * stage + (isSet ? 3 * (quality - 6) + mold : 0),
    client_name: isSet ? `${setName}套装` : `${materials[stage - 1]}装备`,
    stage,
    mold,
    level_max: (quality - 2) * 40 + 30 * late,
    refine_max: (quality - 2) * 10 + 5 * late,
    gem_max: (quality - 2) * 20,
    star_max: (quality - 2) * 2,
  };
}

export const allEquip = (): Equip[] =>
  stages.flatMap((stage) =>
    gradesOf(stage).flatMap((quality) =>
      moldsOf(quality).flatMap((mold) => slots.map((slot) => pieceOf(quality, stage, mold, slot))),
    ),
  );

/** All pieces of a stage and grade, as rewards. */
export const piecesOf = (quality: number, stage: number): string[] =>
  moldsOf(quality).flatMap((mold) => slots.map((slot) => `[equip:${equipId(quality, stage, mold, slot)}:1]`));
