import { HDRankRewardDefinition, type HDRankRewardVo } from '../../config/tables/HDRankRewardDefinition';
import { Data } from '../../core/mvc/data';
import { single } from '../../engine/single';
import { DAY, SECOND } from '../../engine/units';
import { RoleData } from '../../player/RoleData';
import { HDRankingDefinition, type HDRankingVo } from './tables';

/** A player's place in a ranking. */
export interface RankPloyInfo {
  pid: number | string;
  rank: number;
  name: string;
  value: number;
}

const today = (): number => RoleData.instance.serverDay;
const daysOf = ({ day }: HDRankingVo): number[] => day.split(',').map(Number);

/** The day on which a ranking begins; 0 if it has begun. */
export function opensOn(board: HDRankingVo): number {
  const [first] = daysOf(board);
  return first > 1 && today() < first ? first : 0;
}
export const isOver = (board: HDRankingVo): boolean => today() > daysOf(board)[1];

/**
 * Sorts the rankings. Those that run come first, and then those that are over. A ranking that hasn't begun comes before
 * all that end by tomorrow.
 */
function inOrder(a: HDRankingVo, b: HDRankingVo): number {
  const [isLate, isOtherLate] = [opensOn(a) > 0, opensOn(b) > 0];
  if (isLate !== isOtherLate) {
    const [, end] = daysOf(isLate ? b : a);
    return end <= today() + 1 === isLate ? -1 : 1;
  }
  return (isLate ? 0 : Number(isOver(a)) - Number(isOver(b))) || a.sort - b.sort;
}

/** The rankings of a game server's first days. `update` goes up when the server has sent one. */
export class HDRankingData extends Data.with({ update: 0 }) {
  static get instance(): HDRankingData {
    return single(HDRankingData);
  }

  /** The id of the ranking that the player looks at. */
  chosen = 0;
  /** The places of the chosen ranking as the server has last sent them, and the player's own place; -1 without one. */
  list: RankPloyInfo[] = [];
  myPaiMing = -1;

  /** All rankings, in today's order. */
  panfuan(): HDRankingVo[] {
    return HDRankingDefinition.instance.getListVo().sort(inOrder);
  }

  /** Seconds until a ranking ends; -1 when it doesn't run. */
  getTime(board: HDRankingVo): number {
    return opensOn(board) || isOver(board) ? -1 : (daysOf(board)[1] * DAY) / SECOND - RoleData.instance.getMvcTime();
  }

  /** Whether any ranking hasn't ended yet. */
  get isOn(): boolean {
    const last = Math.max(1, ...HDRankingDefinition.instance.getListVo().map((board) => daysOf(board)[1]));
    return today() <= last;
  }

  getDrist(rank: number): RankPloyInfo | undefined {
    return this.list.find((one) => one.rank === rank);
  }

  /** The reward for a place. */
  getPaiMingReward(board: HDRankingVo, rank: number): string {
    const holds = ({ condition }: HDRankRewardVo) => {
      const [first, last] = condition.split(',').map(Number);
      return first <= rank && rank <= last;
    };
    return HDRankRewardDefinition.instance.getListVo(board.id).find(holds)?.reward ?? '';
  }
}
