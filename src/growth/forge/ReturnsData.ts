import { entriesOf, numbersIn } from '../../config/formats/entries';
import { stepsTo, sumTo } from '../../config/growth';
import { GoodsDefinition } from '../../config/tables/GoodsDefinition';
import { ItemDefinition } from '../../config/tables/ItemDefinition';
import type { IItemDisplay } from '../../core/hooks';
import { upTo } from '../../engine/count';
import type { HeldItem } from '../../player/bag/BagData';
import type { Piece } from '../../player/equip/EquipData';
import {
  EquipDefinition,
  EquipjewelDefinition,
  EquipReiningDefinition,
  EquipStarDefinition,
  EquipUpDefinition,
} from '../../player/equip/tables';
import { type HeroVo, newHero } from '../../player/hero/HeroVo';
import {
  AvancedConsumeDefinition,
  RefiningDefinition,
  StarConsumeDefinition,
  UpDefinition,
} from '../../player/hero/tables';
import { STEPS_OF_LAYER } from '../awakening/rules';
import { HeroAwakenDefinition, HeroAwakenSoarDefinition } from '../awakening/tables';
import { LifeStarDefinition, LifeStarLvDefinition, type LifeStarVo } from '../lifeStars/tables';
import type { ShenChongVo } from '../pets/tables';
import { LEVELS_OF_STAGE } from '../treasures/rules';
import { BaoWuDefinition, BaoWuLvDefinition, type BaoWuVo, BaoWuZhLDefinition } from '../treasures/tables';
import { BLUEPRINTS, EQUIPMENT, HEROES, type Kind, PETS, STARS, type Thing, TREASURES } from './ThingsData';
import { LianLuDefinition } from './tables';

// What players get back from the furnace, for them to see before they use it. The server works the goods out itself,
// from the same tables.

const Returns = { goods: 1, item: 2, hero: 3, piece: 4, star: 5, treasure: 6 } as const;
/** Returned goods: their kind, their code or number, and their amount. */
export type LianLuReturn = [kind: (typeof Returns)[keyof typeof Returns], key: string | number, amount: number];

const counted = (record: IItemDisplay, num: number): IItemDisplay => Object.assign(record, { num });

const shownAs: Record<LianLuReturn[0], (key: string | number) => IItemDisplay> = {
  [Returns.goods]: (key) => GoodsDefinition.instance.getVo(key),
  [Returns.item]: (key) => ItemDefinition.instance.getVo(key),
  [Returns.hero]: (key) => newHero(Number(key)),
  [Returns.piece]: (key) => EquipDefinition.instance.getVo(key),
  [Returns.star]: (key) => LifeStarDefinition.instance.getVo(key),
  [Returns.treasure]: (key) => BaoWuDefinition.instance.getVo1(key),
};
/** The returned goods as records that cells can show. */
export const getLianLushuju = (returns: LianLuReturn[] = []): IItemDisplay[] =>
  returns.map(([kind, key, amount]) => counted(shownAs[kind](key), amount));

/** All entries of a price, multiplied. */
const allGoods = (price: string | undefined, times = 1): LianLuReturn[] =>
  entriesOf(price).map(([coding, id, count]) =>
    coding === 'item'
      ? [Returns.item, Number(id), Number(count) * times]
      : [Returns.goods, coding, Number(count) * times],
  );
const firstGoods = (price: string | undefined, times = 1): LianLuReturn[] => allGoods(price, times).slice(0, 1);

const steps = (level: number): number[] => upTo(stepsTo(level));

const ashesOf = (word: string, quality: number): string => LianLuDefinition.instance.getVo(word, quality).reward;

function ofHero(hero: HeroVo): LianLuReturn[] {
  const { heroId, quality, job, awaken, star, useStar, stages, awakenLv, soarLv, level, eat_quality } = hero;
  const { atkLtCnt, defLtCnt, mdefLtCnt, hpLtCnt } = hero;
  const [[, stone] = []] = firstGoods(StarConsumeDefinition.instance.find(Math.max(1, star))?.consume);
  return [
    ...(stone ? ([[Returns.item, stone, useStar]] as LianLuReturn[]) : []),
    ...steps(stages).flatMap((stage) => {
      const { consume, consume_card = 0 } = AvancedConsumeDefinition.instance.find(stage, quality) ?? {};
      // If advances have used up heroes, their souls come back, as many as for heroes of the lowest grade that the
      // advance takes.
      return [...firstGoods(consume), ...(consume_card ? firstGoods(ashesOf('hero', Number(eat_quality[0]))) : [])];
    }),
    ...steps(awakenLv).flatMap((step): LianLuReturn[] => {
      const { level_cost, layer_cost } = HeroAwakenDefinition.instance.getVo(job, step);
      return step % STEPS_OF_LAYER ? firstGoods(level_cost) : [[Returns.item, awaken, layer_cost]];
    }),
    ...[atkLtCnt, defLtCnt, mdefLtCnt, hpLtCnt].flatMap((count, k) =>
      allGoods(RefiningDefinition.instance.find(k + 1)?.consume, count),
    ),
    ...steps(level - 1).map(
      (from): LianLuReturn => [Returns.goods, 'hero_exp', UpDefinition.instance.find(from, quality)?.exp ?? 0],
    ),
    ...steps(soarLv).flatMap((step): LianLuReturn[] => {
      const { cost_hero_awaken, cost_hero } = HeroAwakenSoarDefinition.instance.getVo(quality, step);
      return [
        [Returns.item, awaken, cost_hero_awaken],
        [Returns.hero, heroId, cost_hero],
      ];
    }),
  ];
}

function ofPiece({ type, quality, stage, jewels, enhanceLv, refiningLv, startLv }: Piece): LianLuReturn[] {
  const star = EquipStarDefinition.instance.find(type, quality, stage);
  const [, ...gems] = numbersIn(jewels);
  return [
    ...gems.flatMap((level, k) => firstGoods(EquipjewelDefinition.instance.find(k + 1)?.cost, sumTo(level))),
    ...firstGoods(EquipUpDefinition.instance.find(type, quality)?.cost, sumTo(enhanceLv)),
    ...firstGoods(EquipReiningDefinition.instance.find(type, quality)?.cost, sumTo(refiningLv)),
    ...firstGoods(star?.cost2, sumTo(startLv)),
    ...firstGoods(star?.cost, sumTo(startLv)),
  ];
}

const ofStar = ({ quality, lv }: LifeStarVo): LianLuReturn[] =>
  steps(lv - 1).map((level) => [Returns.goods, 'stardust', LifeStarLvDefinition.instance.gerExp(quality, level) ?? 0]);

/** The first level of each stage has a price of its own. */
function ofTreasure({ quality, enhanceLv, castLv }: BaoWuVo): LianLuReturn[] {
  const { level_cost, stage_cost } = BaoWuLvDefinition.instance.find(quality) ?? {};
  const tens = sumTo(Math.floor(enhanceLv / LEVELS_OF_STAGE));
  return [
    ...allGoods(level_cost, sumTo(enhanceLv) - LEVELS_OF_STAGE * tens),
    ...allGoods(stage_cost, tens),
    ...allGoods(BaoWuZhLDefinition.instance.find(quality)?.cost, sumTo(castLv)),
  ];
}

/** For each kind of thing: what is left of the thing itself, what comes back of its growth, and the new thing. */
const worth: Record<
  Kind,
  { ashes: (thing: any) => LianLuReturn[]; spent?: (thing: any) => LianLuReturn[]; own?: (thing: any) => LianLuReturn }
> = {
  [HEROES]: {
    ashes: ({ quality }: HeroVo) => firstGoods(ashesOf('hero', quality)),
    spent: ofHero,
    own: ({ heroId }: HeroVo) => [Returns.hero, heroId, 1],
  },
  [EQUIPMENT]: {
    ashes: ({ quality, stage }: Piece) => firstGoods(LianLuDefinition.instance.getVo2('equip', quality, stage).reward),
    spent: ofPiece,
    own: ({ itemId }: Piece) => [Returns.piece, itemId, 1],
  },
  [STARS]: {
    ashes: ({ quality }: LifeStarVo) => firstGoods(ashesOf('star', quality)),
    spent: ofStar,
    own: ({ itemId }: LifeStarVo) => [Returns.star, itemId, 1],
  },
  [TREASURES]: {
    ashes: ({ quality }: BaoWuVo) => firstGoods(ashesOf('treasure', quality)),
    spent: ofTreasure,
    own: ({ baowuId }: BaoWuVo) => [Returns.treasure, baowuId, 1],
  },
  [PETS]: { ashes: ({ quality, num }: ShenChongVo) => allGoods(ashesOf('pet', quality), num) },
  [BLUEPRINTS]: {
    ashes: ({ itemId, num }: HeldItem) => allGoods(LianLuDefinition.instance.getVo1('item', itemId).reward, num),
  },
};

/** Adds returned goods to the list. If the list has the same goods already, their amount rises. */
function addAtt(list: LianLuReturn[], [kind, key, amount]: LianLuReturn): LianLuReturn[] {
  const same = list.find((one) => one[0] === kind && one[1] === key);
  if (same) same[2] += amount;
  else list.push([kind, key, amount]);
  return list;
}
const sum = (returns: LianLuReturn[]): LianLuReturn[] =>
  returns.reduce(addAtt, [] as LianLuReturn[]).filter(([, , amount]) => amount > 0);

/** The goods that the player gets for melted things. */
export const meltedInto = (kind: number, things: readonly Thing[]): LianLuReturn[] =>
  sum(things.flatMap((thing) => [...worth[kind as Kind].ashes(thing), ...(worth[kind as Kind].spent?.(thing) ?? [])]));

/**
 * The goods that the player gets for a renewed thing. The thing itself comes first, and then the growth that was added
 * last.
 */
export function renewedInto(kind: number, thing: Thing): LianLuReturn[] {
  const { spent, own } = worth[kind as Kind];
  return own && spent ? sum([...spent(thing), own(thing)]).reverse() : [];
}
