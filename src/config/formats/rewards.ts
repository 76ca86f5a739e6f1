import { MiJingData } from '../../modes/mijing/MiJingData';
import { DropDefinition, DropVo } from '../tables/DropDefinition';
import { GoodsDefinition } from '../tables/GoodsDefinition';
import { ItemVo } from '../tables/ItemDefinition';
import type { IItemDisplay } from './display';
import { entriesOf } from './entries';
import { rewardKinds } from './rewardKinds';

// Rewards, costs and prices are texts like "[gold:-1:100];[item:106:5]": coding, id and count of each.

interface Reward {
  coding: string;
  id: string;
  count: number;
}

/** Entries of one coding and id are one, where the first of them stands. */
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

export const addAllRewards = (rewards: string | undefined): string =>
  merged(rewards)
    .map(({ coding, id, count }) => `[${coding}:${id}:${count}]`)
    .join(';');

/**
 * The records of a reward string, each with its count in `num`. Which kind it is, its class tells.
 * Entries that no table knows are left out.
 */
export const getRewards = (rewards: string | undefined, rate = 1): IItemDisplay[] =>
  merged(rewards).flatMap(({ coding, id, count }) => {
    const record = recordOf(coding, Number(id));
    if (!record) return [];
    if (!(record instanceof DropVo)) record.num = Math.floor(count * rate);
    return [record];
  });

function recordOf(coding: string, id: number): IItemDisplay | undefined {
  const goods = GoodsDefinition.instance.find(coding);
  if (!goods) return undefined;
  if (goods.goods_type !== 1) return rewardKinds[coding]?.(id);
  // The running activity's currency: of others there is no row.
  if (coding === 'ploy_res' && !GoodsDefinition.instance.getVo1(coding, id)) return undefined;
  return GoodsDefinition.instance.getVo(coding);
}

/** "金币x100 银两x5 " */
export const getRewardsString = (rewards: string | undefined, rate = 1): string =>
  getRewards(rewards, rate)
    .map(({ name, num }) => `${name}x${num} `)
    .join('');

/**
 * What a box can give: first what is certain, then what its drops give by chance, each with the chance.
 * With the filter: only forging materials of the stages that the player has reached, the highest first.
 */
export function getRewardPreview(rewards: string, reachedStages = false): IItemDisplay[] {
  const certain: IItemDisplay[] = [];
  const possible: IItemDisplay[] = [];
  for (const entry of rewards.split(';')) {
    if (entry.includes('drop')) {
      const drop = DropDefinition.instance.find(entry.split(':')[1]);
      if (!drop?.pro) continue;
      certain.push(...getRewards(drop.base_reward));
      possible.push(...chances(drop));
    } else if (reachedStages) certain.push(...getRewards(entry).slice(0, 1).filter(isReached));
    else certain.push(...getRewards(entry));
  }
  if (reachedStages) certain.sort(byStage);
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
const isReached = (record: IItemDisplay): boolean =>
  stageOf(record) > 0 && stageOf(record) <= MiJingData.instance.maxstage;
const byStage = (a: IItemDisplay, b: IItemDisplay): number =>
  stageOf(b) - stageOf(a) || (a as ItemVo).itemId - (b as ItemVo).itemId;
