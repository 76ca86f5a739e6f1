import { SECOND } from '../../src/engine/units';
import { Favours, SHARES, Steps } from '../../src/login/share/rules';
import type { ShareRewardVo } from '../../src/login/share/tables';
import { id, text } from '../core/body';
import { type Feature, request, slice } from '../core/feature';
import { grantQuietly } from '../core/goods';
import type { Player } from '../core/player';
import { Codes, Refusal } from '../core/refusal';
import { type Row, rows } from '../core/tables';
import { isIdentityNumber } from './loginService';

// What players do on their channel, such as sharing the game, and the rewards for it.

const SHARE_PAUSE = 30 * 60;

const rewards = rows<Row<typeof ShareRewardVo>>('share');

const saved = slice('share', () => ({
  /** Shares that counted. */
  count: 0,
  lastAt: 0,
  /** Rewards that wait to be taken, by kind. */
  waiting: Object.fromEntries(Object.values(Favours).map((kind) => [kind, 0])) as Record<number, number>,
  /** Favours that count only once in a lifetime, and that the player has done. */
  done: new Set<number>(),
}));

/** Seconds until another share counts. */
const pauseOf = (player: Player): number => {
  const { count, lastAt } = saved(player);
  return count ? Math.max(0, SHARE_PAUSE - Math.floor((player.world.now() - lastAt) / SECOND)) : 0;
};

function stateOf(player: Player) {
  const { count, waiting, done } = saved(player);
  const step = (kind: number) => (waiting[kind] ? Steps.due : done.has(kind) ? Steps.over : Steps.toDo);
  return {
    shareNum: count,
    shareCd: pauseOf(player),
    shareCanTakeNum: waiting[Favours.share],
    shareExtTakeNum: waiting[Favours.shareOften],
    attentionState: step(Favours.follow),
    microEndState: step(Favours.smallClient),
    verifyRealNameState: step(Favours.realName),
  };
}

export const shareFeature = {
  requests: {
    SHARE_INFO: request({}, stateOf),

    /** The player has done a favour. It doesn't count if it was done before, or too soon after the last one. */
    SHARE_UPDATE: request({ type: id }, (player, { type }) => {
      const record = saved(player);
      if (type === Favours.share && record.count < SHARES && pauseOf(player) === 0) {
        record.count++;
        record.lastAt = player.world.now();
        record.waiting[Favours.share]++;
        if (record.count === SHARES) record.waiting[Favours.shareOften]++;
      } else if (type >= Favours.follow && type <= Favours.realName && !record.done.has(type)) {
        record.done.add(type);
        record.waiting[type]++;
      }
      return stateOf(player);
    }),

    /** Takes a reward that waits. */
    SHARE_DRAW: request({ type: id }, (player, { type }) => {
      const { waiting } = saved(player);
      if (!waiting[type]) throw new Refusal(Codes.missing);
      waiting[type]--;
      grantQuietly(player, rewards.find(type)?.reward ?? '');
    }),

    /** Checks a name and an identity number: 1 is a bad name, 2 a bad number. Neither is kept. */
    VERIFIED_NAME: request({ realName: text, idCard: text }, (_player, { realName, idCard }) => ({
      status: !/^[\u4e00-\u9fa5·]{2,20}$/.test(realName) ? 1 : isIdentityNumber(idCard) ? 0 : 2,
    })),
  },
} satisfies Feature;
