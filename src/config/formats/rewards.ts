import { fromFeatures } from '../../core/feature';
import type { IItemDisplay } from '../../core/hooks';
import { DebrisDefinition } from '../tables/DebrisDefinition';
import { DropDefinition, DropVo } from '../tables/DropDefinition';
import { GoodsDefinition } from '../tables/GoodsDefinition';
import { ItemDefinition, ItemVo } from '../tables/ItemDefinition';
import { entriesOf } from './entries';

// Rewards, costs and prices are texts like "[gold:-1:100];[item:106:5]": coding, id and count of each.

interface Reward {
  coding: string;
  id: string;
  count: number;
}

/** Reads a reward string. Entries with the same coding and id become one, at the place of the first. */
function merged(rewards: string | undefined): Reward[] {
  const sums = new Map<string, Reward>();
  for (const [coding, id, count] of entriesOf(rewards)) {
    const key = `${coding}:${id}`;
    const sum = sums.get(key);
    if (sum) sum.count += Number(count);
    else sums.set(key, { coding, id, count: Number(count) });
  }
  return [...sums.values()];
}

/** A reward string with each count multiplied by `times`. Several entries for the same thing become one. */
export const addAllRewards = (rewards: string | undefined, times = 1): string =>
  merged(rewards)
    .map(({ coding, id, count }) => `[${coding}:${id}:${count * times}]`)
    .join(';');

/**
 * The records of a reward string, each with its count in `num`; the class of a record tells its kind.
 * Entries that no table knows are left out.
 */
export const getRewards = (rewards: string | undefined, rate = 1): IItemDisplay[] =>
  merged(rewards).flatMap(({ coding, id, count }) => {
    const record = recordOf(coding, Number(id));
    if (!record) return [];
    if (!(record instanceof DropVo)) record.num = Math.floor(count * rate);
    return [record];
  });

const common: Record<string, (id: number) => IItemDisplay> = {
  item: (id) => ItemDefinition.instance.getVo(id),
  chip: (id) => DebrisDefinition.instance.getVo(id),
  drop: (id) => DropDefinition.instance.getVo(id),
};

/** The record for a reward, whose coding names a table. The caller may change it. */
export const thingOf = (coding: string, id: number): IItemDisplay | undefined =>
  (common[coding] ?? fromFeatures('rewardKinds', coding))?.(id);

function recordOf(coding: string, id: number): IItemDisplay | undefined {
  const goods = GoodsDefinition.instance.find(coding);
  if (!goods) return undefined;
  if (goods.goods_type !== 1) return thingOf(coding, id);
  // Only the currency of the running activity has a row.
  if (coding === 'ploy_res' && !GoodsDefinition.instance.getVo1(coding, id)) return undefined;
  return GoodsDefinition.instance.getVo(coding);
}

/** "金币x100 银两x5 " */
export const getRewardsString = (rewards: string | undefined, rate = 1): string =>
  getRewards(rewards, rate)
    .map(({ name, num }) => `${name}x${num} `)
    .join('');

/**
 * What a box can give: first the certain rewards, then the possible ones of its drops, each with its chance. `reached`
 * is a stage of the secret realm. With it, the certain rewards are only forging materials up to that stage, the highest
 * first.
 */
export function getRewardPreview(rewards: string, reached?: number): IItemDisplay[] {
  const certain: IItemDisplay[] = [];
  const possible: IItemDisplay[] = [];
  for (const entry of rewards.split(';')) {
    if (entry.includes('drop')) {
      const drop = DropDefinition.instance.find(entry.split(':')[1]);
      if (!drop?.pro) continue;
      certain.push(...getRewards(drop.base_reward));
      possible.push(...chances(drop));
    } else if (reached !== undefined) certain.push(...getRewards(entry).slice(0, 1).filter(isWithin(reached)));
    else certain.push(...getRewards(entry));
  }
  if (reached !== undefined) certain.sort(byStage);
  return [...certain, ...possible];
}

function chances({ random_reward, pro }: DropVo): IItemDisplay[] {
  const choices = random_reward
    .split(';')
    .filter(Boolean)
    .map((choice) => {
      const comma = choice.indexOf(',');
      return { reward: choice.slice(0, comma), weight: Number(choice.slice(comma + 1)) };
    });
  const total = choices.reduce((sum, { weight }) => sum + weight, 0);
  return choices.flatMap(({ reward, weight }) =>
    getRewards(reward).map((record) =>
      Object.assign(record, { PromptRenderPro: Math.round((weight / total) * pro * 10) / 10 }),
    ),
  );
}

const stageOf = (record: IItemDisplay): number => (record instanceof ItemVo && record.e_stage) || 0;
const isWithin = (reached: number) => (record: IItemDisplay) => stageOf(record) > 0 && stageOf(record) <= reached;
const byStage = (a: IItemDisplay, b: IItemDisplay): number =>
  stageOf(b) - stageOf(a) || (a as ItemVo).itemId - (b as ItemVo).itemId;

/** The name of a reward, with its count if there are several. */
export const withCount = ({ name, num = 1 }: IItemDisplay): string => (num > 1 ? `${name}x${num}` : `${name}`);
