import { SHARES } from '../../src/login/share/rules';
import type { ShareRewardVo } from '../../src/login/share/tables';
import { id, text } from '../core/body';
import { type Feature, request, slice } from '../core/feature';
import { grantQuietly } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';
import { isIdentityNumber } from './loginService';

// What players do on their channel, and the thanks for it: 1 sharing, 2 sharing often, 3 following, 4 the small client,
// 5 the real name.

const PAUSE = 30 * 60;

const rewards = rows<Row<typeof ShareRewardVo>>('share');

const share = slice('share', () => ({
  /** Shares that counted. */
  count: 0,
  lastAt: 0,
  /** Rewards that wait, by kind. */
  waiting: { 1: 0, 2: 0, 3: 0, 4: 0, 5: 0 } as Record<number, number>,
  /** Shares that count only once in a lifetime and have been done. */
  done: new Set<number>(),
}));

/** Seconds until another share counts. */
const pauseOf = (player: Player): number => {
  const { count, lastAt } = share(player);
  return count ? Math.max(0, PAUSE - Math.floor((player.world.now() - lastAt) / 1000)) : 0;
};

function stateOf(player: Player) {
  const { count, waiting, done } = share(player);
  const step = (kind: number) => (waiting[kind] ? 1 : done.has(kind) ? 2 : 0);
  return {
    shareNum: count,
    shareCd: pauseOf(player),
    shareCanTakeNum: waiting[1],
    shareExtTakeNum: waiting[2],
    attentionState: step(3),
    microEndState: step(4),
    verifyRealNameState: step(5),
  };
}

export const shareFeature = {
  requests: {
    SHARE_INFO: request({}, stateOf),

    /** The player has done it. What was done before, or too soon, changes nothing. */
    SHARE_UPDATE: request({ type: id }, (player, { type }) => {
      const its = share(player);
      if (type === 1 && its.count < SHARES && pauseOf(player) === 0) {
        its.count++;
        its.lastAt = player.world.now();
        its.waiting[1]++;
        if (its.count === SHARES) its.waiting[2]++;
      } else if (type >= 3 && type <= 5 && !its.done.has(type)) {
        its.done.add(type);
        its.waiting[type]++;
      }
      return stateOf(player);
    }),

    /** Takes a reward that waits. */
    SHARE_DRAW: request({ type: id }, (player, { type }) => {
      const { waiting } = share(player);
      if (!waiting[type]) throw new Refusal(Codes.missing);
      waiting[type]--;
      grantQuietly(player, rewards.find(type)?.reward ?? '');
    }),

    /** Says whether name (1) or identity number (2) can't be, and keeps neither. */
    VERIFIED_NAME: request({ realName: text, idCard: text }, (_player, { realName, idCard }) => ({
      status: !/^[\u4e00-\u9fa5·]{2,20}$/.test(realName) ? 1 : isIdentityNumber(idCard) ? 0 : 2,
    })),
  },
} satisfies Feature;
